const question =
  /[?？吗嗎]|多[久少]|怎[么麼样樣]|什[么麼]|[几幾][点點个個天]|哪[里裡个個些]|^(?:how|what|when|where|why|which)\b/i

/** What is said of prices, in questions and what asks for them. */
export const price = /多少[钱錢]|[价價]|[费費]|\b(?:how much|prices?|costs?|fees?|charges?)\b/i

/** Whether somebody asks something, as far as single words tell. */
export const asksSomething = (said: string): boolean => question.test(said)

/** "几点都行" asks nothing. */
const whatever =
  /^(?!.*[吗嗎?？]).*(?:(?:什[么麼]|哪.?|[谁誰]|怎[么麼]|[几幾].?|多少).*都|[随隨]便|[无無]所[谓謂]|[没沒]什[么麼]|\bany(?:thing|where| ?(?:day|time|one|colou?r|morning|afternoon|evening|week))\b)/i
const what =
  /多[久少大长長远遠高]|怎[么麼样樣]|什[么麼]|[几幾]|哪|[谁誰咋啥]|[为為]何|^\W*(?:how|what|when|where|why|which|who)\b/i

/** Whether somebody asks for more than a yes or a no. */
export const asksWhat = (said: string): boolean => what.test(said)

const proposal =
  /.(?:可以|行|[好成有])[吗嗎嘛么][?？\s]*$|^有(?:[没沒]有)?.{1,8}的[吗嗎]?[?？\s]*$|^\W*(?:how about|(?:can|could|may) (?:i|we) (?:have|get|take)|(?:could|would|can) it be)\b|^\W*(?:is|are|would) .+ (?:ok(?:ay)?|fine|possible|all ?right)\W*$/i

/** Whether somebody only asks if their answer will do: "红色可以吗？", "could I have the blue one?" */
export const proposes = (said: string): boolean => proposal.test(said)

/** "在吗，我想约保洁" asks nothing. */
const opening = /^(?:(?:and|but|so|ok|hi|hello|hey|sorry|wait|[你您]好|在[吗嗎么不])[\s,，.。!！?？]+)+/i
const perhaps =
  /^(?:do|does|did|is|are|can|could|will|would|should|have|any|whats|hows)\b|\b(?:do|does|did|are|can|could|will|would|should|have) (?:you|we|i|they)\b|([^时動动])[不没]\1|[不没呢]$|[谁誰咋啥几幾]|[能要]不[能要]/i

/** Whether it may be a question, where there is an answer to just that. */
export function mayAsk(text: string): boolean {
  const said = text.trim().replace(opening, '')
  return (asksSomething(said) || perhaps.test(said)) && !whatever.test(said)
}

/** Whether a company's question can be answered by a yes or a no. */
export const asksYesOrNo = (markup: string): boolean =>
  /[吗嗎]|是否|[是对對有要][不没沒]|(?:^|[>.,!]\s*)(?:is|are|do|does|did|have|has|was|were|will|would|can)\b/i.test(
    markup,
  )

/** Whether a company's question wants a number for its answer. */
export const asksNumber = (markup: string): boolean =>
  /[几幾多]|[数數量]|\bhow (?:many|much|long|old|big|far)\b|\bnumber\b/i.test(markup)
