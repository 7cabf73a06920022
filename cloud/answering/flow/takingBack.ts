import { asksYesOrNo } from '../words/asking'
import { isQuestion, questionOf, type FlowNode } from './flowNodes'
import { likeness, meaningOf } from '../meaning/learnt'
import { signsIn } from '../meaning/signs'
import type { Told } from './otherAnswer'
import { asksFor } from '../words/resembling'
import { simplified } from '../words/simplified'

const excuse = String.raw`(?:(?:不好意思|抱歉|对不起|哎呀|[啊哦噢]|等一?下|(?:sorry|oops|oh no|oh|wait)(?!\p{L}))[\s,，.!！]*)*`
const about = '(?<about>.{2,20}?)'
const own = '(?:(?:my|the|a) )?'
/** Who wants to change something else, such as a lock, has taken back nothing. */
const detail =
  '(?<about>(?:电话|手机号?|号码|时间|日期|地址|名字|姓名|人数|数量)|(?:phone |mobile )?number|e-?mail|address|date|day|time|name)'

/** How people say that something they told is wrong, or is to be another, before they say what. */
const namings = [
  String.raw`(?:我|刚才|刚刚)*(?:的|把)?${about}(?:我|刚才|刚刚|好像|可能)*(?:[打写说讲输填选记弄搞给留]?错|不对|有误)了?`,
  String.raw`(?:我|想|要|能不能|能|可以|帮|需要)*[改换]一?[下个]?${detail}吗?`,
  String.raw`(?:(?:that['’]?s|it['’]?s|i (?:gave|typed|wrote|put|entered|sent|left)(?: you)?) )?${own}wrong ${about}`,
  String.raw`${own}${about} (?:is|was) (?:wrong|incorrect|not right)`,
  String.raw`(?:(?:there['’]?s|i made) )?${own}(?:typo|mistake|error) (?:in|with) ${own}${about}`,
  String.raw`(?:(?:can|could|may) i|i (?:need|want|have) to|i['’]?d like to) change ${own}${detail}`,
].map((wording) => new RegExp(String.raw`^${excuse}${wording}[\s。.!！?？~～]*$`, 'iu'))

const unnamed = new RegExp(
  String.raw`^${excuse}(?:(?:我|刚才|刚刚)*[打写说讲输填选]错了|i made a (?:mistake|typo)|typo)[\s。.!！~～]*$`,
  'iu',
)

/** No answer to "Which floor?", but to "Is that you?" */
const denial = new RegExp(
  String.raw`^${excuse}(?:不对|错了|(?:no,? )?(?:that['’]?s )?wrong)[\s。.!！~～]*$`,
  'iu',
)

const contact = /电话|手机|号码|联系|微信|邮箱|\b(?:phone|mobile|number|e-?mail)\b/i
const time = /日期|日子|时间|几点|\b(?:day|date|time)\b/i

/** So near what they call wrong must come to the question. */
const LEAST = 0.2

/** How surely a question is meant by what somebody calls its answer: "地址" for "送到哪里？" */
function fitOf(node: FlowNode, name: string): number {
  const question = questionOf(node)
  if (node.type === 'askname') return /[名姓]|称呼|\bname\b/i.test(name) ? 1 : 0
  if (contact.test(name)) return node.type === 'askphone' || asksFor('contact', question) ? 1 : 0
  if (time.test(name)) return asksFor('day', question) || asksFor('hour', question) ? 1 : 0
  return likeness(meaningOf(signsIn(name)), meaningOf(signsIn(question)))
}

/** Who writes more than that tells something else as well. */
const LONGEST = 40

/** Most messages have none of these, and need no closer look. */
const sign = /[错錯改换換]|不[对對]|有[误誤]|wrong|incorrect|not right|typo|mistake|error|change/i

/** The question whose answer somebody calls wrong without giving another one: "电话打错了", "wrong number". */
export function takenBackIn({ text, waiting, isRepeated, steps = [], known }: Told): FlowNode | undefined {
  if (!steps.length || !sign.test(text)) return undefined
  const said = simplified(text.trim())
  if (said.length > LONGEST || /[你您]|\byour?\b/i.test(said)) return undefined
  const name = namings.map((wording) => wording.exec(said)?.groups?.about).find(Boolean)
  const isOpen = waiting && isQuestion(waiting) && !isRepeated && !asksYesOrNo(questionOf(waiting))
  const isDenied = isOpen && denial.test(said)
  if (!name && !isDenied && !unnamed.test(said)) return undefined
  let best: { node?: FlowNode; fit: number } = { fit: LEAST }
  for (const { id, said: answer } of steps) {
    const node = known.get(id)
    if (!node || answer === undefined || !isQuestion(node)) continue
    const fit = name ? fitOf(node, name) : 1
    if (fit >= best.fit) best = { node, fit }
  }
  return best.node
}
