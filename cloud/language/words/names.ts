import { contactsIn } from '@/contract/contacts'
import { asksSomething } from './asking'
import { smallTalkIn } from './smallTalk'
import { isTime } from './times'
import { asksForPerson } from './wishes'
import { anyOf, pattern, whole } from './wording'

const LONGEST = 50

/** Whether somebody who was asked something asks in turn, greets or wants a person, and tells nothing. */
export const isAside = (said: string): boolean =>
  asksSomething(said) || smallTalkIn(said) !== undefined || asksForPerson(said)

/** "Call me later" tells no name. */
const noLater = '(?! (?:on|at|by|back|later|when|now|today|tomorrow|tonight|after|before)(?!\\p{L}))'
const vietnameseI = '(?:tôi|mình|em|anh|chị)'

/** What people put before their name. */
const before = pattern(
  `^${anyOf`
  (?:我的?|本人)?(?:名字|姓名)[是叫]?|我?叫做?我?|我是|(?:免贵|我|本人)?姓(?!名)
  (?:(?:hi|hello|hey) )?(?:my name(?: is|[’']s)|i am|i[’']?m|this is|it[’']?s|call me${noLater}|name)(?!\p{L})
  (?:${vietnameseI} (?:tên )?là|tên (?:${vietnameseI} )?là)(?!\p{L})
`}[:：\\s]*`,
)

const behind = pattern(String.raw`(?:(?:就(?:好|行|可以))?了?吧?|,? (?:please|here))\.?$`)

/** What stands between a name and the next thing that they say. */
const between = pattern(anyOf`
  [,，。、;；!！?？~～\n]+
  (?<=\p{Script=Han})\s+|\s+(?=\p{Script=Han}|[+(]?\d)
  \s(?:and|from|but)\s
`)

/** Names have none of these: they are a wish, a refusal or the beginning of a sentence. */
const noName = pattern(anyOf`
  [我你您他她们不没别了的吧呢错]|价|客户|便宜
  ^(?:想|要|请|可以|有|先(?!生)|再|算|等[下等一]|跳过|快点|干[嘛吗啥]|无$|随便|保密|匿名)
  ^(?:下单|看|问|咨|预约|租|买|订|退|换|修|电话|手机|微信)
  (?<!\p{L})(?:i|you|we|my|me|the|to|for|is|are|not|no|none|never|nobody|want|need|would|like|looking|just|rather)(?!\p{L})
  (?<!\p{L})(?:prices?|phone|number|later|sorry|please|secret|skip|wait|actually|better|không)(?!\p{L})
  n[’']t\b
`)

/** Two to four Chinese characters, longer names with a point between, or some words of any other writing. */
const form = whole(anyOf`
  \p{Script=Han}{1,4}
  \p{Script=Han}{1,3}(?:先生|女士|小姐|老师|经理)
  \p{Script=Han}+(?:[·•・]\p{Script=Han}+)+
  (?=.*[^\p{Script=Han}])[\p{L}\p{M}'’.-]+(?: [\p{L}\p{M}'’.-]+){0,4}
`)

const titled = pattern(String.raw`\p{Script=Han}(?:先生|女士|小姐|老师)$`)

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
    const longer = names.find(({ name }) => name !== told && name.startsWith(told))?.name
    return { name: longer ?? told, isTold: true }
  }
  const [first] = isAside(said) ? [] : names
  return first && { name: first.name, isTold: titled.test(first.name) }
}

/** How people introduce themselves whatever the talk is about. Behind "I'm" could stand anything. */
const introduced = pattern(
  `^${anyOf`
  我叫|我的?名字[是叫]|姓名[:：是]
  (?:(?:hi|hello|hey) )?my name(?: is|[’']s)(?!\p{L})
  (?:${vietnameseI} tên|tên ${vietnameseI}) là(?!\p{L})
`}`,
)

/** 我叫 also stands before those whom somebody sends for, and a name may be the very thing that is wrong. */
const noOwnName = pattern(anyOf`
  我叫.*(?:[来去取送车人货]|快递|外卖|物流|师傅|朋友|同事|客服|经理|老[公婆板])
  wrong|spel[lt]|correct
`)

/** The name by which somebody introduces themselves unasked. */
export function ownNameIn(said: string): string | undefined {
  const clauses = said.split(between).map((clause) => clause.trim().replace(/^[你您]好/, ''))
  const own = clauses.find((clause) => introduced.test(clause) && !noOwnName.test(clause))
  return own && nameIn(own)?.name
}
