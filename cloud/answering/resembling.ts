import { contactsIn } from '@/contract/contacts'
import { inDigits } from './digits'
import { weightOf } from './meaning/learnt'
import { signsIn } from './meaning/signs'
import { smallTalkIn } from './smallTalk'
import { tokensOf } from './tokens'

/** Without names of people, such as April and June. */
const day =
  /(?:周|星期|礼拜)[一二三四五六日天末]|[今明后昨][天晚年]|[年月周]底|下个?(?:月|周|星期|礼拜)|(?<!\p{Script=Han})\d{1,2}[号日]|\d{1,2}月(?:\d{1,2}[号日]?)?|国庆|五一|元旦|春节|过年|情人节|中秋|圣诞|\b(?:(?:mon|tues|wednes|thurs|fri|satur|sun|to)day|mon|tues?|wed|thurs?|fri|sat|to(?:morrow|night)|(?:next|this) (?:week|month|year)|weekend|january|february|march|july|(?:septem|octo|novem|decem)ber|(?:jan(?:uary)?|feb(?:ruary)?|mar(?:ch)?|apr(?:il)?|may|june?|july?|aug(?:ust)?|sept?|oct|nov|dec)\.? \d{1,2}(?:st|nd|rd|th)?|\d{1,2}(?:st|nd|rd|th))\b/u
const hour =
  /[早晚]上|[上中下]午|[\d一二两三四五六七八九十]点|\d:\d\d|\b(?:morning|noon|afternoon|evening|\d{1,2} ?[ap]m)\b/u

const times = new RegExp(`${day.source}|${hour.source}`, 'giu')

/** Whether there is more in a text than a number of something, by which it could be told what that is. */
export const isTold = (text: string): boolean =>
  !isTime(text) && tokensOf(inDigits(text)).filter((token) => /^\p{L}/u.test(token)).length > 1

/** Whether somebody says no more than when. */
export const isTime = (said: string): boolean =>
  !inDigits(said)
    .replace(times, '')
    .replace(/[那就吧]|\b(?:then|please|maybe|ok(?:ay)?)\b/gi, '')
    .trim()

/** Whether a text tells a day or an hour. */
export const tellsTime = (said: string): boolean => said.search(times) >= 0

/** The times in a text alone. */
export const timeIn = (said: string): string => said.match(times)?.join(' ') ?? said

/** Whether a question only asks if a time is fine, and so tells one: "周六可以吗？" */
export const proposesTime = (said: string): boolean =>
  isTime(
    said.replace(
      /那|可以|方便|[行好]|不|[吗嗎呢么?？]|怎[么麼][样樣]|\b(?:is|are|would|will|can|do|does|be|it|we|i|come|how|what|about|on|at|in|the|ok|okay|fine|work|possible|for|you)\b/gi,
      ' ',
    ),
  )

/** A number with a word or two around it. */
const count = /^\P{N}{0,12}\d+(?:\.\d+)?\s*(\p{Script=Han}|\p{L}*)\P{N}{0,12}$/u

/** What is counted, in one form: "层" for "楼" and "层", "day" for "days". */
const unitOf = (word: string) =>
  word
    .toLowerCase()
    .replace(/^(?:now|then|please|of|and|or|in|on|at|is|are|would|will|instead|too|[吧了的])$/, '')
    .replace('楼', '层')
    .replace(/s$/, '')

/** What a question wants to know the number of. */
const askedUnit = (question: string) =>
  unitOf(/(?:多少|[几幾]|how many )\s*(\p{Script=Han}|(?!do |are |of )\p{L}+)/iu.exec(question)?.[1] ?? '')

/** The number of a text that counts what a question asks for, where it holds several: "100平" of "三室一厅，100平". */
export function countedIn(text: string, question: string): string | undefined {
  const numbers = [...inDigits(text).matchAll(/\d+(?:\.\d+)?\s*(\p{Script=Han}|\p{L}+)/gu)]
  const unit = askedUnit(question)
  const asked = numbers.filter(([, counted = '']) => unit && unitOf(counted) === unit)
  return numbers.length > 1 && asked.length === 1 ? asked[0]![0] : undefined
}

/** What an answer tells, as far as its form shows that: a way to reach somebody, a day, an hour, or a number of something. */
function kindsOf(text: string, question = ''): string[] {
  const said = (countedIn(text, question) ?? inDigits(text)).toLowerCase().trim()
  const isContact =
    contactsIn(text).length > 0 || smallTalkIn(text) === 'contact' || /^\D*\d{9,15}\D*$/.test(said)
  if (isContact) return ['contact']
  const when = [...(day.test(said) ? ['day'] : []), ...(hour.test(said) ? ['hour'] : [])]
  const counted = count.exec(said)?.[1]
  return when.length || counted === undefined ? when : [`count ${unitOf(counted) || askedUnit(question)}`]
}

const asked: [kind: string, question: RegExp][] = [
  [
    'contact',
    /[联聯][系繫絡]|[电電][话話]|手[机機](?:[号號]|[是为為])|[号號][码碼]|[账賬帳会會][员員]?[号號]|微信|[邮郵][箱件]|\b(?:(?:reach|contact|call) (?:you|me|us)|number(?! of)|e-?mail|whatsapp)\b/i,
  ],
  [
    'day',
    /哪[一]?天|[几幾][号號]|日期|[时時][间間候]|[周期][几幾]|\bwhen\b|\b(?:what|which) (?:days?|date)\b/i,
  ],
  ['hour', /[几幾][点點]|[上下]午|[时時][间間候]|\bwhen\b|\bwhat time\b|\bmorning\b/i],
]

/** Whether an answer tells just what a question asks for. */
export function isAsked(text: string, question: string): boolean {
  const kinds = kindsOf(text)
  const unit = askedUnit(question)
  return (
    asked.some(([kind, wording]) => kinds.includes(kind) && wording.test(question)) ||
    (unit !== '' && kinds.includes(`count ${unit}`))
  )
}

/** Words with which questions are asked, whatever they ask for. */
const asking = /请问|大概|您的?|需要|方便|希望|可以|\b(?:what|when|which|your|would|like|need)\b/g

/** Whether two texts share a word that tells something, or most of its letters. */
export function haveInCommon(one: string, other: string): boolean {
  const signs = new Set(signsIn(other.toLowerCase().replace(asking, ' ')))
  return signsIn(one).some(
    (sign) => sign.length > 1 && signs.has(sign) && weightOf(sign) > (sign.startsWith('~') ? 0.4 : 0.24),
  )
}

export const resemblance = { none: 0, some: 1, much: 2 } as const

const isCount = (kind: string) => kind.startsWith('count')

/** How much somebody who says something else than they answered to a question must mean just that. */
export function resemble(answer: string, other: string, question = ''): number {
  const kinds = kindsOf(answer, question)
  const otherKinds = kindsOf(other)
  if (!kinds.length && !otherKinds.length)
    return haveInCommon(answer, other) ? resemblance.much : resemblance.some
  // "120" can be so many of anything.
  const isBare =
    [...kinds, ...otherKinds].includes('count ') && kinds.some(isCount) && otherKinds.some(isCount)
  return isBare || kinds.some((kind) => otherKinds.includes(kind)) ? resemblance.much : resemblance.none
}
