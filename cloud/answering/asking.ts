const question =
  /[?？吗嗎]|多[久少]|怎[么麼样樣]|什[么麼]|[几幾][点點个個天]|哪[里裡个個些]|^(?:how|what|when|where|why|which)\b/i

/** Whether somebody asks something, as far as single words tell. */
export const asksSomething = (said: string): boolean => question.test(said)
