import { smallTalkIn, tellsName } from './smallTalk'
import { asksForPerson } from './wishes'

const LONGEST = 50

const question =
  /[?？吗嗎]|多[久少]|怎[么麼样樣]|什[么麼]|[几幾][点點个個天]|哪[里裡个個些]|^(?:how|what|when|where|why|which)\b/i

/** What people put around their name. */
const before =
  /^(?:(?:你好|您好|hi|hello|hey)[,，。.!！\s]+)?(?:(?:我的)?(?:名字|姓名)(?:是|叫)?|我叫做?|我是|叫我|(?:my name(?: is|[’']s)|i am|i[’']m|this is|call me)\s)?[:：\s]*/i
const behind = /[吧。！!~～\s]+$/

/** Whether somebody who was asked something asks in turn, greets or wants a person, and tells nothing. */
export const isAside = (said: string): boolean =>
  question.test(said) || smallTalkIn(said) !== undefined || asksForPerson(said)

/** The name in an answer to who asks for it. */
export function nameIn(said: string): string | undefined {
  if (said.length > LONGEST || (isAside(said) && !tellsName(said))) return undefined
  return said.replace(before, '').replace(behind, '') || undefined
}
