import { inDigits } from './digits'
import { plain } from './tokens'

const CHINESE = '零一二三四五六七八九十'
const ENGLISH = ['', 'first', 'second', 'third', 'fourth', 'fifth']
const place = new RegExp(
  String.raw`^(?:第|选第?|no\.?|number|option|the|#)?\s*(\d{1,2}|[${CHINESE}]|${ENGLISH.slice(1).join('|')})\s*` +
    String.raw`(?:个|号|条|项|one|option|choice)?(?:问题|吧)?[.。、)!！]*$`,
)

/** The place in a list that somebody names: "2", "第二个", "the second one". */
export function placeIn(said: string): number | undefined {
  const named = place.exec(plain(inDigits(said)).trim())?.[1]
  if (!named) return undefined
  return Number(named) || Math.max(CHINESE.indexOf(named), ENGLISH.indexOf(named))
}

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
