import { inDigits } from './digits'
import { anyOf, anyWord, pattern } from './wording'

/** Behind "周": "周五". */
export const weekday = '[一二三四五六日天末]'

/** Without names of people, such as April and June. */
const day = anyOf`
  (?:周|星期|礼拜)${weekday}|[今明后昨][天晚年]|[年月周]底|下个?(?:月|周|星期|礼拜)
  (?<!\p{Script=Han})\d{1,2}[号日]|\d{1,2}月(?:\d{1,2}[号日]?)?
  国庆|五一|元旦|春节|过年|情人节|中秋|圣诞
  ${anyWord`
    (?:mon|tues|wednes|thurs|fri|satur|sun|to)day|mon|tues?|wed|thurs?|fri|sat
    to(?:morrow|night)|(?:next|this) (?:week|month|year)|weekend
    january|february|march|july|(?:septem|octo|novem|decem)ber
    (?:jan(?:uary)?|feb(?:ruary)?|mar(?:ch)?|apr(?:il)?|may|june?|july?|aug(?:ust)?|sept?|oct|nov|dec)\.? \d{1,2}(?:st|nd|rd|th)?
    \d{1,2}(?:st|nd|rd|th)
  `}
`
const hour = anyOf`
  [早晚]上|[上中下]午|[\d一二两三四五六七八九十]点|\d:\d\d
  ${anyWord`morning|noon|afternoon|evening|\d{1,2} ?[ap]m`}
`
const [someDay, someHour, times] = [pattern(day), pattern(hour), pattern(`${day}|${hour}`, 'g')]

export const tellsDay = (said: string): boolean => someDay.test(said)

export const tellsHour = (said: string): boolean => someHour.test(said)

/** Whether a text tells a day or an hour. */
export const tellsTime = (said: string): boolean => said.search(times) >= 0

const besideTime = pattern(anyOf`[那就吧]|${anyWord`then|please|maybe|ok(?:ay)?`}`, 'g')

/** Whether somebody says no more than when. */
export const isTime = (said: string): boolean =>
  !inDigits(said).replace(times, '').replace(besideTime, '').trim()

/** What of a text tells when. */
export function timeIn(said: string): string {
  const found = [...said.matchAll(times)]
  const last = found.at(-1)
  return last ? said.slice(found[0]!.index, last.index + last[0].length) : said
}

const proposal = pattern(
  anyOf`
    那|可以|方便|[行好]|不|[吗呢么?？]|怎么样
    ${anyWord`is|are|would|will|can|do|does|be|it|we|i|come|how|what|about|on|at|in|the|ok|okay|fine|work|possible|for|you`}
  `,
  'g',
)

/** Whether a question only asks if a time is fine, and so tells one: "周六可以吗？" */
export const proposesTime = (said: string): boolean => isTime(said.replace(proposal, ' '))
