import { contactsIn } from '@/contract/contacts'
import { asksYesOrNo } from './asking'
import { inDigits } from './digits'
import { likeness, meaningOf, weightOf } from '../meaning/learnt'
import { signsIn } from '../meaning/signs'
import { smallTalkIn } from './smallTalk'
import { day, hour, isTime } from './times'
import { tokensOf } from './tokens'

/** Whether there is more in a text than a number of something, by which it could be told what that is. */
export const isTold = (text: string): boolean =>
  !isTime(text) && tokensOf(inDigits(text)).filter((token) => /^\p{L}/u.test(token)).length > 1

/** A number with a word or two around it. */
const count = /^\P{N}{0,12}\d+(?:\.\d+)?\s*(\p{Script=Han}|\p{L}*)\P{N}{0,12}$/u

/** What is counted, in one form: "层" for "楼" and "层", "day" for "days". */
const unitOf = (word: string) =>
  word
    .toLowerCase()
    .replace(/^(?:now|then|please|of|and|or|in|on|at|is|are|would|will|instead|too|[吧了的])$/, '')
    .replace('楼', '层')
    .replace(/^(?:[位名]|people|persons?|guests?|adults?|passengers?)$/, '人')
    .replace(/s$/, '')

/** What a question wants to know the number of. */
const askedUnit = (question: string) =>
  unitOf(/(?:多少|[几幾]|how many )\s*(\p{Script=Han}|(?!do |are |of )\p{L}+)/iu.exec(question)?.[1] ?? '')

const days = /(?:多少|[几幾])[天晚]|how many (?:days|nights)/i
const months = /(?:多少|[几幾])[个個]?月|how many months/i

/** What people count in larger units than a question asks for. */
const larger: [question: RegExp, counted: RegExp, times: number, chinese: string, english: string][] = [
  [
    days,
    /(\d{1,3}) ?(?:[个個]?(?:星期|[礼禮]拜)|[周週](?![一二三四五六日天末])|weeks?\b)/gi,
    7,
    '天',
    ' days',
  ],
  [days, /(\d{1,3}) ?(?:[个個]月|months?\b)/gi, 30, '天', ' days'],
  [months, /(\d{1,3}(?:\.5)?) ?(?:年|years?\b)/gi, 12, '个月', ' months'],
]

/** A text with what it counts in the unit that a question asks for: "two weeks" as days. */
export function inUnitAsked(text: string, question: string): string {
  const counted = inDigits(
    text
      .replace(/\bhalf a (?=year\b)/i, '0.5 ')
      .replace(/半(?=年)/, '0.5')
      .replace(/\ba (?=(?:week|month|year)\b)/i, '1 '),
  )
  for (const [asked, unit, times, chinese, english] of larger) {
    if (!asked.test(question) || counted.search(unit) < 0) continue
    return counted.replace(
      unit,
      (said, count: string) => `${times * Number(count)}${/[a-z]/i.test(said) ? english : chinese}`,
    )
  }
  return text
}

const families = new RegExp(
  [
    String.raw`(\d+)[个個位名]?(?:大人?|成人|老[师師]|男) ?[和,，、]? ?(\d+)[个個位名]?(?:小孩?|孩子|[儿兒]童|[学學]生|女)`,
    String.raw`(\d+) (?:adults?|kids?|child(?:ren)?|boys?|girls?|students?|men|women)(?:,| and|,? \+)? (\d+) (?:adults?|kids?|child(?:ren)?|boys?|girls?|teachers?|parents?|men|women)\b`,
  ].join('|'),
  'i',
)

/**
 * The number of a text that counts what a question asks for, where it holds several: "100平" of "三室一厅，100平", and three people
 * of "两大一小".
 */
export function countedIn(text: string, question: string): string | undefined {
  const family = askedUnit(question) === '人' ? families.exec(inDigits(text)) : undefined
  if (family) {
    const [adults, children] = family.slice(1).filter(Boolean)
    return String(Number(adults) + Number(children))
  }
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

/** Whether a text tells nothing but the number of something: "8位", "12 people". */
export const isCount = (text: string): boolean =>
  /\d/.test(inDigits(text)) && /^count ./.test(kindsOf(text)[0] ?? '')

const asked: [kind: string, question: RegExp][] = [
  [
    'contact',
    /[联聯][系繫絡]|[电電][话話]|手[机機](?:[号號]|[是为為])|[号號][码碼]|[账賬帳会會单單编編][员員]?[号號]|微信|[邮郵][箱件]|\b(?:(?:reach|contact|call) (?:you|me|us)|number(?! of)|e-?mail|whatsapp)\b/i,
  ],
  [
    'day',
    /哪[一]?天|[几幾][号號]|日期|[时時][间間候]|[周期][几幾]|\bwhen\b|\b(?:what|which) (?:days?|date)\b/i,
  ],
  ['hour', /[几幾][点點]|[上下]午|[时時][间間候]|\bwhen\b|\bwhat time\b|\bmorning\b/i],
]

export const asksFor = (kind: 'contact' | 'day' | 'hour', question: string): boolean =>
  asked.some(([one, wording]) => one === kind && wording.test(question))

/** Whether a question wants something that answers show by their form. */
export const asksForKind = (question: string): boolean =>
  asked.some(([, wording]) => wording.test(question)) || askedUnit(question) !== ''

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

const isNumberOf = (kind: string) => kind.startsWith('count')

/** How much somebody who says something else than they answered to a question must mean just that. */
export function resemble(answer: string, other: string, question = ''): number {
  const kinds = kindsOf(answer, question)
  const otherKinds = kindsOf(other)
  if (!kinds.length && !otherKinds.length)
    return haveInCommon(answer, other) ? resemblance.much : resemblance.some
  // "120" can be so many of anything.
  const isBare =
    [...kinds, ...otherKinds].includes('count ') && kinds.some(isNumberOf) && otherKinds.some(isNumberOf)
  return isBare || kinds.some((kind) => otherKinds.includes(kind)) ? resemblance.much : resemblance.none
}

const yesOrNo = /^\s*(?:有|[没沒]|是|不|要|(?:yes|yeah|no)\b)/i

/** So near an answer comes to a question that it tells something about. */
const NEAR = 0.3

/** Whether a text surely tells what a question asks for: "有个两岁宝宝" for "家里有小孩吗？" */
export const suits = (text: string, question: string): boolean =>
  asksForKind(question)
    ? isAsked(text, question)
    : (asksYesOrNo(question) && yesOrNo.test(text)) ||
      likeness(meaningOf(signsIn(text)), meaningOf(signsIn(question))) >= NEAR
