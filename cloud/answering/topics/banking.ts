/** Banks and their cards. */
export const banking = `
余额 钱包 充值 充钱 | balance, wallet, top up, credit

汇率 外币 美元 欧元 换汇 日元 港币 换外币 换钱 |
  currency, exchange rate, dollars, euros, euro, dollar, yen, pounds, change money, foreign currency

余额 欠费 欠款 停机 逾期 滞纳金 还款 | overdue, owe, outstanding, late fee, debt, unpaid, pay back

开户 银行账户 储蓄 存款 取款 取钱 存钱 atm 提现 |
  open an account, savings, withdraw, cash machine, atm, deposit money

额度 提额 限额 | credit limit, spending limit, daily limit

丢卡 挂失 补卡 卡丢了 冻结卡 卡不见 卡被偷 卡丢 银行卡丢 补办 重办 |
  lost card, stolen card, block my card, new card, replacement card, lost my card, card stolen, card is gone,
  reissue

转账 汇款 跨行 转钱 转过去 转给 转错 | transfer money, wire transfer, sent money, transferred

储蓄卡 借记卡 办卡 办张卡 开卡 新卡 | bank card, get a card, new account, apply for a card

还款 还钱 还信用卡 最低还款 账单日 分期还 少还 |
  repay, repayment, pay off, pay my card, due date, minimum payment

理财 收益 定期 存多久 | savings plan, return on, fixed deposit, fund

股票 基金 炒股 投资 | stock market, shares, invest, investment

贷款 借钱 利息 利率 借 借款 房贷 车贷 按揭 贷多少 借多久 |
  loan, interest, mortgage, borrow, loans, borrowing, lend, mortgages, apr

保险 投保 医保 社保 理赔 | insurance, insured, coverage, health insurance
`
