import { contentType } from '@/contract/enums'
import type { Asked } from './lookup/known'
import type { Memory } from './memory'
import type { Reply } from './replies'
import { isYes } from '@/cloud/language/words/agreeing'
import { placeIn } from '@/cloud/language/words/places'
import { saysWord } from '@/cloud/language/words/tokens'

type Offered = Pick<Memory, 'offered' | 'offeredids'>

/** The questions of the list that is among replies, if there is one. */
export function offeredIn(replies: readonly Reply[]): Offered | undefined {
  const last = replies.findLast(({ contenttype }) => contenttype === contentType.txtlist)
  if (!last) return undefined
  const { list } = last.content as { list: { id: string; text: string }[] }
  return { offered: list.map(({ text }) => text), offeredids: list.map(({ id }) => Number(id)) }
}

/** The question that somebody means who chooses from the list just offered: by its words, its number, or a yes to the only one. */
export function chosenBy(
  { offered = [], offeredids = [] }: Offered,
  said: string,
): Pick<Asked, 'text' | 'faqid'> | undefined {
  const pressed = offered.findIndex((question) => saysWord(said, question, true))
  const isOnly = offered.length === 1 && isYes(said)
  const place = pressed >= 0 ? pressed : isOnly ? 0 : (placeIn(said) ?? 0) - 1
  const [text, id] = [offered[place], offeredids[place]]
  return text === undefined ? undefined : { text, ...(id && { faqid: id }) }
}
