const refusal =
  /^(?:非常|很|十分)?(?:抱歉|对不起)|作为(?:一[个名])?(?:AI|人工智能|语言模型)|^我(?:无法|不能)(?:改写|提供|回答|协助|生成|满足)|^(?:i'm |i am )?sorry\b|^i (?:can(?:'t|not)|am unable to|won't) (?:help|assist|provide|rewrite|do that)\b|\bas an ai\b/i

/** What no person says to a customer. */
const sureRefusal =
  /作为(?:一[个名])?(?:AI|人工智能|语言模型)|(?:无法|不能)(?:协助|翻译|处理|满足)[^，。]{0,4}(?:请求|内容|要求)|\bas an ai\b|\b(?:can't|cannot|can not|unable to) (?:help|assist|comply|translate)(?: you)?(?: with)? (?:that|this)\b/i

const plainly = (said: string) => said.trim().replaceAll('’', "'")

/** Whether a model says that it won't do what it was told. */
export const refuses = (said: string): boolean => refusal.test(plainly(said))

/** The same where the text that it works on may be an apology itself. */
export const surelyRefuses = (said: string): boolean => sureRefusal.test(plainly(said))
