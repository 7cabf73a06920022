import { likenessOf } from '@/cloud/language/words/meaning/likenessOf'
import { asksYesOrNo } from '@/cloud/language/words/asking'
import { excuse, lately, mistaken, musing } from '@/cloud/language/words/correcting'
import { asksFor } from '@/cloud/language/words/resembling'
import { anyOf, anyWord, pattern, whole } from '@/cloud/language/words/wording'
import { isQuestion, questionOf, type FlowNode } from './flowNodes'
import type { Told } from './otherAnswer'

/** Who says this before it, or these marks behind it, tells nothing else. */
const opening = String.raw`(?:${anyOf`${excuse}|${musing}|哎呀|等一?下|${anyWord`oops|oh no|wait`}`}[\s,，.!！]*)*`
const only = (wording: string, end = '') => whole(String.raw`${opening}${wording}[\s。.!！${end}~～]*`)

const about = '(?<about>[^,，]{2,20}?)'
const own = '(?:(?:my|the|a) )?'
/** Who wants to change something else, such as a lock, has taken back nothing. */
const detail = `(?<about>${anyOf`
  电话|手机号?|号码|时间|日期|地址|名字|姓名|人数|数量
  (?:phone |mobile )?number|e-?mail|address|date|day|time|name
`})`

/** How people say that something they told is wrong, or is to be another, before they say what. */
const namings = [
  `${lately}(?:的|把)?${about}(?:我|刚才|刚刚|好像|可能){0,3}(?:${mistaken}|错|不对|有误)了?`,
  `(?:我|想|要|能不能|能|可以|帮|需要)*[改换]一?[下个]?${detail}吗?`,
  `(?:(?:that['’]?s|it['’]?s|i (?:gave|typed|wrote|put|entered|sent|left)(?: you)?) )?${own}wrong ${about}`,
  `${own}${about} (?:is|was) (?:wrong|incorrect|not right)`,
  `(?:(?:there['’]?s|i made) )?${own}(?:typo|mistake|error) (?:in|with) ${own}${about}`,
  `(?:(?:can|could|may) i|i (?:need|want|have) to|i['’]?d like to) change ${own}${detail}`,
].map((wording) => only(wording, '?？'))

const unnamed = only(`(?:${lately}${mistaken}了|i made a (?:mistake|typo)|typo)`)

/** No answer to "Which floor?", but to "Is that you?" */
const denial = only(`(?:不对|错了|(?:no,? )?(?:that['’]?s )?wrong)`)

const name = pattern(String.raw`[名姓]|称呼|\bname\b`)
const contact = pattern(anyOf`电话|手机|号码|联系|微信|邮箱|${anyWord`phone|mobile|number|e-?mail`}`)
const time = pattern(anyOf`日期|日子|时间|几点|${anyWord`day|date|time`}`)

/** So near what they call wrong must come to the question. */
const LEAST = 0.2

/** How surely a question is meant by what somebody calls its answer: "地址" for "送到哪里？" */
function fitOf(node: FlowNode, called: string): number {
  const question = questionOf(node)
  if (node.type === 'askname') return name.test(called) ? 1 : 0
  if (contact.test(called)) return node.type === 'askphone' || asksFor('contact', question) ? 1 : 0
  if (time.test(called)) return asksFor('day', question) || asksFor('hour', question) ? 1 : 0
  return likenessOf(called, question)
}

/** Who writes more than that tells something else as well. */
const LONGEST = 40

/** Most messages have none of these, and need no closer look. */
const sign = pattern('[错改换]|不对|有误|wrong|incorrect|not right|typo|mistake|error|change')

/** The question whose answer somebody calls wrong without giving another one: "电话打错了", "wrong number". */
export function takenBackIn({ text, waiting, isRepeated, steps = [], known }: Told): FlowNode | undefined {
  if (!steps.length || !sign.test(text)) return undefined
  const said = text.trim()
  if (said.length > LONGEST || /[你您]|\byour?\b/i.test(said)) return undefined
  const called = namings.map((wording) => wording.exec(said)?.groups?.about).find(Boolean)
  const isOpen = waiting && isQuestion(waiting) && !isRepeated && !asksYesOrNo(questionOf(waiting))
  const isDenied = isOpen && denial.test(said)
  if (!called && !isDenied && !unnamed.test(said)) return undefined
  let best: { node?: FlowNode; fit: number } = { fit: LEAST }
  for (const { id, said: answer } of steps) {
    const node = known.get(id)
    if (!node || answer === undefined || !isQuestion(node)) continue
    const fit = called ? fitOf(node, called) : 1
    if (fit >= best.fit) best = { node, fit }
  }
  return best.node
}
