/** What people ask lawyers, accountants, insurers and offices about. */
export const advice = `
律师 法律 打官司 离婚 起诉 官司 仲裁 遗产 纠纷 律师函 诉讼 抚养权 被告 告他 法院 开庭 劳动仲裁 胜算 |
  lawyer, legal, attorney, divorce, court, lawyers, sue, suing, sued, lawsuit, inheritance, custody, legal advice,
  dispute, solicitor, my case, trial date, testament, last will, judge

劳动 被辞退 被开除 欠薪 拖欠工资 没签合同 裁员 工伤 加班费 |
  fired, got fired, laid off, dismissed, unpaid wages, my boss, employment law, overtime pay, wrongful, redundancy,
  severance

诉讼 赢 官司多久 要不要上法庭 上法庭 结案 |
  win my case, go to court, court hearing, out of court, chances, case take, settled, mediation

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
