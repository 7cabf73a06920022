import { contactsIn } from '@/contract/contacts'
import { inDigits } from './digits'
import { weightOf } from './meaning/learnt'
import { signsIn } from './meaning/signs'
import { smallTalkIn } from './smallTalk'

const chineseTime =
  /(?:周|星期|礼拜)[\d日天末]|[今明后昨][天晚年]|[早晚]上|[上中下]午|[年月周]底|下个?(?:月|周|星期|礼拜)|(?<!\p{Script=Han})\d{1,2}[号日]|\d{1,2}[点月]|\d:\d\d|国庆|五一|元旦|春节|过年/u
const englishTime =
  /\b(?:(?:mon|tues|wednes|thurs|fri|satur|sun|to)day|to(?:morrow|night)|morning|noon|afternoon|evening|(?:next|this) (?:week|month|year)|weekend|january|february|march|april|june|july|august|(?:septem|octo|novem|decem)ber|\d{1,2}(?:st|nd|rd|th)|\d{1,2} ?[ap]m)\b/

/** A number with a word or two around it. */
const count = /^\P{N}{0,12}\d+(?:\.\d+)?\s*(\p{Script=Han}|\p{L}*)\P{N}{0,12}$/u

/** What is counted, in one form: "层" for "楼" and "层", "day" for "days". */
const unitOf = (word: string) => word.toLowerCase().replace('楼', '层').replace(/s$/, '')

/** What a question wants to know the number of. */
const askedUnit = (question: string) =>
  unitOf(/(?:多少|[几幾]|how many )\s*(\p{Script=Han}|(?!do |are |of )\p{L}+)/iu.exec(question)?.[1] ?? '')

/** What kind of thing an answer to a question tells, as far as its form shows that: for numbers with what they count. */
function kindOf(text: string, question = ''): string {
  const said = (countedIn(text, question) ?? inDigits(text)).toLowerCase().trim()
  if (contactsIn(text).length || smallTalkIn(text) === 'contact') return 'contact'
  if (chineseTime.test(said) || englishTime.test(said)) return 'time'
  const counted = count.exec(said)?.[1]
  return counted === undefined ? 'words' : `count ${unitOf(counted) || askedUnit(question)}`.trim()
}

/** The number of a text that counts what a question asks for, where it holds several: "100平" of "三室一厅，100平". */
export function countedIn(text: string, question: string): string | undefined {
  const numbers = [...inDigits(text).matchAll(/\d+(?:\.\d+)?\s*(\p{Script=Han}|\p{L}+)/gu)]
  const unit = askedUnit(question)
  const asked = numbers.filter(([, counted = '']) => unit && unitOf(counted) === unit)
  return numbers.length > 1 && asked.length === 1 ? asked[0]![0] : undefined
}

/** Whether two texts share a word that tells something, or most of its letters. */
export function haveInCommon(one: string, other: string): boolean {
  const signs = new Set(signsIn(other))
  return signsIn(one).some((sign) => sign.length > 1 && signs.has(sign) && weightOf(sign) > 0.4)
}

export const resemblance = { none: 0, some: 1, much: 2 } as const

/** How much somebody who says something else than they answered to a question must mean just that. */
export function resemble(answer: string, other: string, question: string): number {
  const [kind, otherKind] = [kindOf(answer, question), kindOf(other)]
  if (kind === 'words' && otherKind === 'words')
    return haveInCommon(answer, other) ? resemblance.much : resemblance.some
  const isCount = kind.startsWith('count') && otherKind.startsWith('count')
  // "120" can be so many of anything.
  const isSame = kind === otherKind || (isCount && (kind === 'count' || otherKind === 'count'))
  return isSame ? resemblance.much : resemblance.none
}
