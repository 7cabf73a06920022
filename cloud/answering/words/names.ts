import { contactsIn } from '@/contract/contacts'
import { asksSomething } from './asking'
import { smallTalkIn } from './smallTalk'
import { isTime } from './times'
import { asksForPerson } from './wishes'

const LONGEST = 50

/** Whether somebody who was asked something asks in turn, greets or wants a person, and tells nothing. */
export const isAside = (said: string): boolean =>
  asksSomething(said) || smallTalkIn(said) !== undefined || asksForPerson(said)

/** What people put before their name, and what between it and the next thing that they say. */
const before =
  /^(?:(?:我的?|本人)?(?:名字|姓名)[是叫]?|我?叫做?我?|我是|(?:免[贵貴]|我|本人)?姓(?!名)|(?:(?:hi|hello|hey) )?(?:my name(?: is|[’']s)|i am|i[’']?m|this is|it[’']?s|call me(?! (?:on|at|by|back|later|when|now|today|tomorrow|tonight|after|before)(?!\p{L}))|name|(?:tôi|mình|em|anh|chị) (?:tên )?là|tên (?:(?:tôi|mình|em|anh|chị) )?là)(?![\p{L}]))[:：\s]*/iu
const behind = /(?:(?:就(?:好|行|可以))?了?吧?|,? (?:please|here))\.?$/i
const between =
  /[,，。、;；!！?？~～\n]+|(?<=\p{Script=Han})\s+|\s+(?=\p{Script=Han}|[+(]?\d)|\s(?:and|from|but)\s/u

/** Names have none of these: they are a wish, a refusal or the beginning of a sentence. */
const noName =
  /[我你您他她们們不没沒别別了的吧呢错錯]|^(?:想|要|[请請]|可以|有|先(?!生)|再|算|等[下等一]|跳[过過]|快[点點]|干[嘛吗啥]|[无無]$|下[单單]|[随隨]便|保密|匿名|看|[问問]|咨|[预預][约約]|租|[买買]|[订訂]|退|[换換]|修|[电電][话話]|手[机機]|微信)|[价價]|客[户戶]|便宜|(?<!\p{L})(?:i|you|we|my|me|the|to|for|is|are|not|no|none|never|nobody|want|need|would|like|looking|just|rather|prices?|phone|number|later|sorry|please|secret|skip|wait|actually|better|không)(?!\p{L})|n[’']t\b/iu

/** Two to four Chinese characters, longer names with a point between, or some words of any other writing. */
const form =
  /^(?:[\p{Script=Han}]{1,4}|[\p{Script=Han}]{1,3}(?:先生|女士|小姐|老[师師]|[经經]理)|\p{Script=Han}+(?:[·•・]\p{Script=Han}+)+|(?=.*[^\p{Script=Han}])[\p{L}\p{M}'’.-]+(?: [\p{L}\p{M}'’.-]+){0,4})$/u

const titled = /\p{Script=Han}(?:先生|女士|小姐|老[师師])$/u

/** Whether a text is written as first and last names are: "Megan Price" asks for no price. */
export const isFullName = (said: string): boolean =>
  /^\p{Lu}\p{Ll}+(?: \p{Lu}[\p{L}'’.-]*){1,3}$/u.test(said.trim())

/** The name in an answer to who asks for it; `isTold` where they call it theirs or put a title behind it. */
export function nameIn(said: string): { name: string; isTold: boolean } | undefined {
  if (said.length > LONGEST) return undefined
  const letters = said.split('')
  for (const { from, to } of contactsIn(said)) letters.fill(' ', from, to)
  const clauses = letters.join('').split(between)
  const names = clauses.flatMap((clause) => {
    const name = clause.trim().replace(before, '').replace(behind, '')
    return form.test(name) && (!noName.test(name) || isFullName(name)) && !isTime(name)
      ? [{ name, isTold: before.test(clause.trim()) }]
      : []
  })
  // "My name is Li, Li Hui": the whole one follows the family's.
  const told = names.find(({ isTold }) => isTold)?.name
  if (told) {
    const whole = names.find(({ name }) => name !== told && name.startsWith(told))?.name
    return { name: whole ?? told, isTold: true }
  }
  const [first] = isAside(said) ? [] : names
  return first && { name: first.name, isTold: titled.test(first.name) }
}
