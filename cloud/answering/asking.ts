const question =
  /[?？吗嗎]|多[久少]|怎[么麼样樣]|什[么麼]|[几幾][点點个個天]|哪[里裡个個些]|^(?:how|what|when|where|why|which)\b/i

/** What is said of prices, in questions and what asks for them. */
export const price = /多少[钱錢]|[价價]|[费費]|\b(?:how much|prices?|costs?|fees?|charges?)\b/i

/** Whether somebody asks something, as far as single words tell. */
export const asksSomething = (said: string): boolean => question.test(said)

/** "在吗，我想约保洁" asks nothing. */
const opening = /^(?:(?:and|but|so|ok|hi|hello|hey|sorry|wait|[你您]好|在[吗嗎么不])[\s,，.。!！?？]+)+/i
const perhaps =
  /^(?:do|does|did|is|are|can|could|will|would|should|have|any|whats|hows)\b|\b(?:do|does|did|are|can|could|will|would|should|have) (?:you|we|i|they)\b|([^时動动])[不没]\1|[不没呢]$|[谁誰咋啥几幾]|[能要]不[能要]/i

/** Whether it may be a question, where there is an answer to just that. */
export function mayAsk(text: string): boolean {
  const said = text.trim().replace(opening, '')
  return asksSomething(said) || perhaps.test(said)
}

/** Whether a company's question can be answered by a yes or a no. */
export const asksYesOrNo = (markup: string): boolean =>
  /[吗嗎]|是否|[是对對有要][不没沒]|(?:^|[>.,!]\s*)(?:is|are|do|does|did|have|has|was|were|will|would|can)\b/i.test(
    markup,
  )

/** Whether a company's question wants a number for its answer. */
export const asksNumber = (markup: string): boolean =>
  /[几幾多]|[数數量]|\bhow (?:many|much|long|old|big|far)\b|\bnumber\b/i.test(markup)
