import { contactsIn } from '@/contract/contacts'
import { weightOf } from './meaning/learnt'
import { likenessOf } from './meaning/likenessOf'
import { signsIn } from './meaning/signs'
import { asksYesOrNo } from './asking'
import { countedIn, unitAsked, unitOf } from './counting'
import { inDigits } from './digits'
import { smallTalkIn } from './smallTalk'
import { isTime, tellsDay, tellsHour } from './times'
import { tokensOf } from './tokens'
import { anyOf, anyWord, pattern } from './wording'

/** Whether there is more in a text than a number of something, by which it could be told what that is. */
export const isTold = (text: string): boolean =>
  !isTime(text) && tokensOf(inDigits(text)).filter((token) => /^\p{L}/u.test(token)).length > 1

/** A number with a word or two around it. */
const count = /^\P{N}{0,12}\d{1,9}(?:\.\d{1,6})?\s*(\p{Script=Han}|\p{L}*)\P{N}{0,12}$/u

/** What an answer tells, as far as its form shows that: a way to reach somebody, a day, an hour, or a number of something. */
function kindsOf(text: string, question = ''): string[] {
  const said = (countedIn(text, question) ?? inDigits(text)).toLowerCase().trim()
  const isContact =
    contactsIn(text).length > 0 || smallTalkIn(text) === 'contact' || /^\D*\d{9,15}\D*$/.test(said)
  if (isContact) return ['contact']
  const when = [...(tellsDay(said) ? ['day'] : []), ...(tellsHour(said) ? ['hour'] : [])]
  const counted = count.exec(said)?.[1]
  return when.length || counted === undefined ? when : [`count ${unitOf(counted) || unitAsked(question)}`]
}

/** Whether a text tells nothing but the number of something: "8位", "12 people". */
export const isCount = (text: string): boolean =>
  /\d/.test(inDigits(text)) && /^count ./.test(kindsOf(text)[0] ?? '')

/** Questions that want something of a kind. */
const wanting = {
  contact: pattern(anyOf`
    联[系络]|电话|手机(?:号|[是为])|号码|[账帐会单编]员?号|微信|邮[箱件]
    ${anyWord`(?:reach|contact|call) (?:you|me|us)|number(?! of)|e-?mail|whatsapp`}
  `),
  day: pattern(anyOf`
    哪一?天|几号|日期|时[间候]|[周期]几
    ${anyWord`when|(?:what|which) (?:days?|date)`}
  `),
  hour: pattern(anyOf`
    几点|[上下]午|时[间候]
    ${anyWord`when|what time|morning`}
  `),
}
type Kind = keyof typeof wanting
const kinds = Object.keys(wanting) as Kind[]

export const asksFor = (kind: Kind, question: string): boolean => wanting[kind].test(question)

/** Whether a question wants something that answers show by their form. */
export const asksForKind = (question: string): boolean =>
  kinds.some((kind) => asksFor(kind, question)) || unitAsked(question) !== ''

/** Whether an answer tells just what a question asks for. */
export function isAsked(text: string, question: string): boolean {
  const told = kindsOf(text)
  const unit = unitAsked(question)
  return (
    kinds.some((kind) => told.includes(kind) && asksFor(kind, question)) ||
    (unit !== '' && told.includes(`count ${unit}`))
  )
}

/** Words with which questions are asked, whatever they ask for. */
const asking = pattern(
  anyOf`
    请问|大概|您的?|需要|方便|希望|可以
    ${anyWord`what|when|which|your|would|like|need`}
  `,
  'g',
)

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

const yesOrNo = pattern(String.raw`^\s*(?:有|没|是|不|要|(?:yes|yeah|no)\b)`)

/** So near an answer comes to a question that it tells something about. */
const NEAR = 0.3

/** Whether a text surely tells what a question asks for: "有个两岁宝宝" for "家里有小孩吗？" */
export const suits = (text: string, question: string): boolean =>
  asksForKind(question)
    ? isAsked(text, question)
    : (asksYesOrNo(question) && yesOrNo.test(text)) || likenessOf(text, question) >= NEAR
