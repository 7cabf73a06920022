import { contentType } from '@/contract/enums'
import { inDigits } from './words/digits'
import type { Asked } from './known'
import type { Memory } from './memory'
import type { Reply } from './replies'
import { plain, sameText } from './words/tokens'

const PLACES = ['', 'first', 'second', 'third', 'fourth', 'fifth']
const CHINESE = '零一二三四五六七八九十'
const NUMBER = new RegExp(
  `^(?:第|选第?|no\\.?|number|option|the|#)?\\s*(\\d{1,2}|[${CHINESE}]|${PLACES.slice(1).join('|')})` +
    '\\s*(?:个|号|条|项|one|option|choice)?(?:问题|吧)?[.。、)!！]*$',
)

/** The place in a list that somebody names: "2", "第二个", "the second one". */
function placeIn(said: string): number | undefined {
  const number = NUMBER.exec(plain(inDigits(said)).trim())?.[1]
  if (!number) return undefined
  return Number(number) || Math.max(CHINESE.indexOf(number), PLACES.indexOf(number))
}

export const namesPlace = (said: string): boolean => placeIn(said) !== undefined

/** Whether somebody says a number and nothing else. */
export const isNumber = (said: string): boolean => /^\d{1,2}[.。、)!！]*$/.test(inDigits(said).trim())

const numberIn = (name: string) => /\d+/.exec(inDigits(name))?.[0]

/** Whether buttons are told apart by numbers in their names, as "2室" and "3室" are. */
export const areNumbered = (buttons: readonly { name: string }[]): boolean =>
  2 * buttons.filter(({ name }) => numberIn(name)).length > buttons.length

/** The button that somebody names by its number: the one in its name, or else its place, below `above` others. */
export function numbered<Button extends { name: string }>(
  buttons: readonly Button[],
  said: string,
  above = 0,
): Button | undefined {
  if (!isNumber(said) || !areNumbered(buttons)) return buttons[(placeIn(said) ?? 0) - 1 - above]
  const own = buttons.filter(({ name }) => numberIn(name) === numberIn(said))
  return own.length === 1 ? own[0] : undefined
}

type Offered = Pick<Memory, 'offered' | 'offeredids'>

/** The questions of the list that is among replies, if there is one. */
export function offeredIn(replies: readonly Reply[]): Offered | undefined {
  const last = replies.findLast(({ contenttype }) => contenttype === contentType.txtlist)
  if (!last) return undefined
  const { list } = last.content as { list: { id: string; text: string }[] }
  return { offered: list.map(({ text }) => text), offeredids: list.map(({ id }) => Number(id)) }
}

/** Whether somebody says no more than yes. */
export const isYes = (said: string): boolean => /^(?:是|是的|对|对的|yes|yeah|yep)$/.test(sameText(said))

const agreed =
  /^(?:好[的吧啊呀]?|行的?|可以的?|嗯+|[要有]的?|需要|没问题|okay|ok|okey|sure|fine|alright|yesplease)(?:谢谢)?$/
const declined = /^(?:否|不[是对要用行]?|不需要|没有?|no|nope|nah|nothanks|nothankyou)了?(?:谢谢)?$/

/** Whether somebody says yes to what they were just asked, in whatever word. */
export const agrees = (said: string): boolean => isYes(said) || agreed.test(sameText(said))

export const declines = (said: string): boolean => declined.test(sameText(said))

/** The question that somebody means who chooses from the list just offered: by its words, its number, or a yes to the only one. */
export function chosenBy(
  { offered = [], offeredids = [] }: Offered,
  said: string,
): Pick<Asked, 'text' | 'faqid'> | undefined {
  const pressed = offered.findIndex((question) => sameText(question) === sameText(said))
  const isOnly = offered.length === 1 && isYes(said)
  const place = pressed >= 0 ? pressed : isOnly ? 0 : (placeIn(said) ?? 0) - 1
  const [text, id] = [offered[place], offeredids[place]]
  return text === undefined ? undefined : { text, ...(id && { faqid: id }) }
}
