/** What people ask lawyers, accountants, insurers and offices about. */
export const advice = `
注册公司 工商 开公司 营业执照 执照 公司注册 注册地址 个体户 注销公司 |
  register a company, start a company, incorporate, company formation, business registration, start a business, llc,
  set up a company, sole trader

商标 专利 版权 知识产权 | trademark, trademarks, patent, copyright, intellectual property

咨询 咨询费 顾问 初次咨询 问问 面谈 |
  consultation, consult, consultant, advisor, adviser, first meeting, initial consultation, advice

公证 认证 盖章 签字 授权书 委托书 代办 委托 |
  notary, notarised, notarized, power of attorney, stamp, signature, authorise, on my behalf

翻译 笔译 口译 翻译件 盖章翻译 | translation, translate, translator, interpreter, translated, sworn translation
`
