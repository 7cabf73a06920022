import { anyOf, anyWord, pattern } from './wording'

const questionWord = anyWord`how|what|when|where|why|which`

const question = pattern(anyOf`
  [?？吗]|多[久少]|怎[么样]|什么|几[点个天]|哪[里个些]
  ^${questionWord}
`)

/** Whether somebody asks something, as far as single words tell. */
export const asksSomething = (said: string): boolean => question.test(said)

const what = pattern(anyOf`
  多[久少大长远高]|怎[么样]|什么|[几哪谁咋啥]|为何
  ^\W*(?:${questionWord}|who\b)
`)

/** Whether somebody asks for more than a yes or a no. */
export const asksWhat = (said: string): boolean => what.test(said)

/** "红色可以吗？", "有红色的吗", "could I have the blue one?", "is the blue one fine?" */
const proposal = pattern(anyOf`
  .(?:可以|行|[好成有])[吗嘛么][?？\s]*$
  ^有(?:没有)?.{1,8}的吗?[?？\s]*$
  ^\W*${anyWord`how about|(?:can|could|may) (?:i|we) (?:have|get|take)|(?:could|would|can) it be`}
  ^\W*(?:is|are|would) .+ (?:ok(?:ay)?|fine|possible|all ?right)\W*$
`)

/** Whether somebody only asks if their answer will do. */
export const proposes = (said: string): boolean => proposal.test(said)

/** "在吗，我想约保洁" asks nothing. */
const opening = pattern(
  String.raw`^(?:(?:and|but|so|ok|hi|hello|hey|sorry|wait|[你您]好|在[吗么不])[\s,，.。!！?？]+)+`,
)

const auxiliary = 'do|does|did|are|can|could|will|would|should|have'
const perhaps = pattern(anyOf`
  ([^时动])[不没]\1|[不没呢]$|[谁咋啥几]|[能要]不[能要]
  ^${anyWord`${auxiliary}|is|any|whats|hows`}
  ${anyWord`(?:${auxiliary}) (?:you|we|i|they)`}
`)

/** "几点都行" asks nothing, "几点都行吗" does. */
const whatever = pattern(anyOf`
  (?:什么|哪|谁|怎么|几|多少).{0,20}都
  随便|无所谓|没什么
  ${anyWord`any(?:thing|where| ?(?:day|time|one|colou?r|morning|afternoon|evening|week))`}
`)

/** Whether it may be a question, where there is an answer to just that. */
export function mayAsk(text: string): boolean {
  const said = text.trim().replace(opening, '')
  return (asksSomething(said) || perhaps.test(said)) && (/[吗嗎?？]/.test(said) || !whatever.test(said))
}

/** What is said of prices, in questions and what asks for them. */
export const price = pattern(anyOf`
  多少钱|几多钱|怎么卖|价[格目位钱]?[表单]?|收?费(?:标准)?
  ${anyWord`how much|prices?(?: lists?)?|costs?|fees?|charges?`}
  ${anyWord`bao nhi[êe]u|(?:b[ảa]ng |(?<!đánh ))gi[áa]`}
`)

const yesOrNo = pattern(anyOf`
  吗|是否|[是对有要][不没]
  (?:^|[>.,!]\s*)${anyWord`is|are|do|does|did|have|has|was|were|will|would|can`}
`)

/** Whether a company's question can be answered by a yes or a no. */
export const asksYesOrNo = (markup: string): boolean => yesOrNo.test(markup)

const number = pattern(anyOf`
  [几多数量]
  ${anyWord`how (?:many|much|long|old|big|far)|number`}
`)

/** Whether a company's question wants a number for its answer. */
export const asksNumber = (markup: string): boolean => number.test(markup)
