import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import type { Memory } from './memory'
import type { Reply } from './replies'
import { plain, sameText } from './tokens'

const CHINESE = '零一二三四五六七八九十'
const ENGLISH = ['', 'first', 'second', 'third', 'fourth', 'fifth']
const NUMBER = new RegExp(
  `^(?:第|选第?|no\\.?|number|option|the|#)?\\s*(\\d{1,2}|[${CHINESE}]|${ENGLISH.slice(1).join('|')})` +
    '\\s*(?:个|号|条|项|one)?(?:问题|吧)?[.。、)!！]*$',
)

const valueOf = (number: string) =>
  Number(number) || Math.max(CHINESE.indexOf(number), ENGLISH.indexOf(number))

/** The questions of the list that replies end with. */
export function offeredIn(replies: readonly Reply[]): string[] | undefined {
  const last = replies.at(-1)
  if (last?.contenttype !== contentType.txtlist) return undefined
  return (last.content as MessageContents['txtlist']).list.map(({ text }) => text)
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
export function chosenBy({ offered }: Memory, said: string): string | undefined {
  if (!offered) return undefined
  const pressed = offered.find((question) => sameText(question) === sameText(said))
  if (pressed) return pressed
  if (offered.length === 1 && isYes(said)) return offered[0]
  const number = NUMBER.exec(plain(said).trim())?.[1]
  return number ? offered[valueOf(number) - 1] : undefined
}
