/** Banks and their cards. */
export const banking = `
余额 钱包 充值 充钱 欠费 欠款 停机 逾期 滞纳金 还款 |
  balance, wallet, top up, credit, overdue, owe, outstanding, late fee, debt, unpaid, pay back

汇率 外币 美元 欧元 换汇 日元 港币 换外币 换钱 |
  currency, exchange rate, dollars, euros, euro, dollar, yen, pounds, change money, foreign currency

开户 银行账户 储蓄 存款 取款 取钱 存钱 atm 提现 开个户 开银行账户 办卡 办张卡 开卡 |
  open an account, savings, withdraw, cash machine, atm, deposit money, open a bank account, open a account,
  new bank account

额度 提额 限额 | credit limit, spending limit, daily limit

丢卡 挂失 补卡 卡丢了 冻结卡 卡不见 卡被偷 卡丢 银行卡丢 补办 重办 |
  lost card, stolen card, block my card, new card, replacement card, lost my card, card stolen, card is gone,
  reissue

转账 汇款 跨行 转钱 转过去 转给 转错 | transfer money, wire transfer, sent money, transferred

储蓄卡 借记卡 办卡 办张卡 开卡 新卡 | bank card, get a card, new account, apply for a card

还款 还钱 还信用卡 最低还款 账单日 分期还 少还 | repay, repayment, pay off, pay my card, due date, minimum payment

理财 收益 定期 存多久 | savings plan, return on, fixed deposit, fund

股票 基金 炒股 投资 | stock market, shares, invest, investment

贷款 借钱 利息 利率 借 借款 房贷 车贷 按揭 贷多少 借多久 首付 月供 房贷利率 还不上 征信 提前还款 |
  loan, interest, mortgage, borrow, loans, borrowing, lend, mortgages, apr, credit score, pay back early,
  early repayment, cant pay back, how much can i borrow, interest rate

保险 投保 医保 社保 理赔 保单 保费 车险 受益人 等待期 续保 意外险 重疾险 寿险 医疗险 买保险 险 被保险人 涨保费 加人
  加保 退保 受保 保什么 保不保 保障范围 等待 全险 自费 自付 报销比例 |
  insurance, insured, coverage, health insurance, insurer, policy, premium, premiums, life insurance, car insurance,
  beneficiary, insure, cover, covers, covered, waiting period, liability, excess, deductible, home insurance,
  travel insurance, add my son to, add my wife to, premium went up, why did my premium, whats covered, am i covered,
  are we covered, does it cover, cancel my policy, covers theft, out of pocket, no claims
`
