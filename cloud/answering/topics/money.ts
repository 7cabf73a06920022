/** Prices, payments and what comes back. */
export const money = `
银行 流水 账单 明细 对账 账单明细 消费记录 交易记录 查账 交易明细 流水单 |
  bank, statement, bank account, transactions, bank details, account statement, billing, payment history,
  transaction list, bank statements

~ 扣钱 扣款 多扣 重复扣费 乱扣费 扣费 多收了 扣了 怎么扣 乱扣 莫名扣费 自动扣费 自动续费 被扣 |
  charged twice, overcharged, double charge, deducted, charged me, charged, unexpected charge, wrong charge,
  unknown payment, billed twice, auto renew, automatic payment, taken from my

价格 价钱 多少钱 什么价 怎么卖 售价 报价 单价 价位 收费 费用 多少费用 几块钱 多少元 要钱 收钱 花钱 资费 收多少
  付多少 花费 贵 啥价 多钱 咋卖 咋收费 怎么收费 收费标准 价目表 报个价 一共多少 总价 几块 多少米 要多少 每小时多少
  每次多少 钱 元 费 0元 0块 0块钱 0万 贵不贵 贵吗 太贵 怎么这么贵 大概多少 多少一个 多少一次 多少一天 什么价格
  什么价位 啥价位 算钱 怎么算 怎么算钱 谁出 收不收 要花多少 0左右 预算 0以内 0以下 便宜的有吗 什么价位的 |
  price, pricing, cost, how much, fee, charge, rate, expensive, quote, prices, costs, charges, price list,
  how much is, how much do you charge, whats the price, total, estimate, for how much, fees, per hour, $, €, £, ¥,
  rates, price for, 0 dollars, 0 euros, 0 bucks, 0 pounds each, what do you charge, call out fee, callout fee,
  pricey, how expensive, what would it cost, what does it cost, what will it cost, ballpark, quotes, a quote,
  rate card, hourly rate, day rate, price for two, what do i pay, how much would, budget, for under 0,
  around 0 dollars, something small, not too expensive, less than 0, up to 0 dollars, affordable

~ 免费 不要钱 不收费 不收钱 白送 赠送 要钱 收费 收钱 免不免费 收不收费 要不要钱 要交钱吗 用不用钱 不用钱 |
  free, no charge, free of charge, complimentary, for nothing, do i have to pay, without paying, costs nothing,
  does it cost, gratis

~ 优惠 折扣 打折 几折 便宜 划算 降价 促销 特价 活动 实惠 减价 让利 打个折 少点 便宜点 能便宜 再便宜 最低价 最低多少
  砍价 讲价 打几折 有折 搞活动 双十一 618 返现 秒杀 福利 0折 学生优惠 学生有优惠 老客户优惠 第二件 买多 拼团 团购
  团购券 叠加 划算吗 有没有活动 有活动吗 最划算 新人 首单 再少 能少吗 少一点 少点钱 还能少 便宜些 便宜一些 抹零
  学生便宜 常来 |
  discount, cheaper, cheap, sale, special offer, deal, promotion, reduced, reduction, bargain, lower price,
  discounts, cheapest, best price, any deals, black friday, cashback, save money, negotiate, knock off,
  0 percent off, 0 off, any offers, student deal, student discounts, cheap day, family ticket, group rate,
  concessions, early bird, first order, new customer, any specials, sale on, seniors discount, voucher code,
  happy hour, any cheaper, cheaper every, come often, regulars, price lower, lower the price, do me a deal,
  cost less, save some, less expensive

~ 优惠券 代金券 抵用券 红包 券 满减 折扣码 优惠码 兑换码 | coupon, promo code, discount code, redeem

~ 涨价 加价 加钱 额外收费 另外收费 另算 另计 附加费 补钱 超出 加片 加套 多加 加钱吗 加多少 另外加 超出部分 |
  extra charge, surcharge, additional cost, extra cost, hidden fee, extra fee, price increase, more expensive,
  went up, pay more for, pay extra, cost more, extra for, more for that, upgrade for

~ 套餐 方案 包月 包年 年费 月费 订阅 续费 续订 续报 一个月多少 一年多少 按月 按年 包季 升级套餐 换套餐 版本价格
  基础版 专业版 企业版 旗舰版 |
  plan, subscription, subscribe, package, tariff, monthly fee, yearly, renew, renewal, per month, a month, plans,
  monthly, annual, per year, a year, basic plan, pro plan, pro, enterprise plan, upgrade my plan, tier

礼品卡 购物卡 储值卡 充值卡 礼券 | gift card, gift voucher, voucher, gift certificate

差价 价保 保价 补差 买贵了 降价 退差 |
  price match, price protection, price drop, difference in price, became cheaper

到账 入账 到帐 打款 原路退回 退回 什么时候打款 多久打款 什么时候给钱 钱什么时候到 款什么时候 还没打 |
  credited, arrive on my account, back on my card, until you pay, when do you pay, no payment, no payment yet,
  get paid, when do i get my money, money arrive, money is not there, when will the money

发票 开票 专票 普票 税号 抬头 增值税 报销 票据 收据 小票 开个票 要票 能开票 开发票 电子票 纸质发票 票开 补开 换票 |
  invoice, receipt, bill, tax number, expense, vat, invoices, tax invoice, get a bill, proof of payment,
  company bill, for my taxes

付款 支付 付钱 结账 买单 给钱 交钱 交费 缴费 怎么付 转账 付 交 怎么交钱 付不了 付款失败 支付失败 付过了 已付 给你钱
  收款 打钱 汇款 转给你 先付 先交钱 后付 上门付 做完付 到付 一次付清 一次付不起 付不起 在哪交 在哪交费 怎么交 |
  pay, payment, checkout, transfer, paid, payments, pay for, payment failed, cant pay, declined, already paid,
  send the money, pay with, pay in, pay you, upfront, up front, pay upfront, pay in advance, pay afterwards,
  pay on the day, pay later on, pay at the, send me the bill, settle, how do i pay, no cash on me, contactless,
  pay online

~ 微信支付 支付宝 花呗 银联 信用卡 银行卡 刷卡 现金 支付方式 付款方式 货到付款 支付宝付 微信付 扫码付 刷信用卡
  对公转账 公对公 现付 收现金 银行转账 换银行卡 改银行卡 换卡扣款 |
  credit card, debit card, visa, mastercard, paypal, cash, bank transfer, apple pay, payment method, pay by card,
  wechat pay, alipay, cards, amex, american express, maestro, google pay, klarna, stripe, by card, in cash, debit,
  wire, bank transfers, change my bank, new bank details, other bank account, change payment, change my card,
  new credit card

~ 分期 花呗分期 月供 几期 分次付 每月付 一个月付 免息 按月付 分几次 先用后付 花唄 赊账 首付 没那么多钱 钱不够 手头紧
  现钱 付不起 一次付不起 一次付清吗 都要一次付 |
  instalment, installment, monthly payment, pay later, in parts, pay monthly, instalments, spread the cost,
  pay over, in three payments, credit plan, on credit, financing, down payment, cant afford, not enough money,
  cant pay it all, pay it all at once, bit by bit, split the payment, all at once, everything at once,
  pay everything, in one go, pay the whole

~ 押金 保证金 定金 订金 预付 预付款 要交押金 押多少 退押金 留个定金 先付定金 押一付三 押二付一 拿回押金 退不退押金
  押金退 先付钱吗 |
  deposit, prepayment, down payment, advance payment, security deposit, caution money, deposits, put down a deposit,
  hold with a deposit, how much deposit, deposit back, get my deposit, my deposit, have to pay in advance,
  do i have to pay in advance, pay something before

会员 会员卡 vip 贵宾 办卡 老客户 老顾客 老学员 办会员 会员价 会员等级 金卡 银卡 白金 会员费 入会 怎么办卡 |
  member, membership, loyalty, vip, regular customer, members, become a member, club, membership card, loyalty card,
  premium, get a card

积分 兑换 抵现 清零 分有什么用 攒分 分数换 |
  points, bonus points, rewards, expire points, my points, collect points, stamps, stamp card, what are points

赠品 礼物 礼品 送什么 小礼物 送不送 有送 买一送一 送东西 赠不赠 伴手礼 有礼 免费送 送一个 附送 送人 送朋友 送长辈
  送礼 送女友 送男友 送老师 送客户 送爸妈 送老公 送老婆 送男朋友 送女朋友 送妈妈 送爸爸 送孩子 送同事 拿得出手 |
  gift, present, freebie, free gift, goodies, gifts, gift with, extras, for free with, bonus, presents, comes with,
  thrown in, as a gift, gift for, present for, something for my mum, something for my dad, for my girlfriend,
  for my boyfriend, birthday present, christmas present, gift idea, gift ideas, gift for my, something for my,
  surprise my

税 关税 交税 含税 | tax, customs, duty, duties, taxes

工资 薪资 待遇 | salary, wage, wages

赔偿 赔付 赔 补偿 索赔 谁赔 谁负责 谁的责任 弄坏 洗坏 搞坏 赔多少 怎么赔 弄丢了 损失 |
  compensation, compensate, claim, who pays, if you break, if something breaks, you broke, you ruined, damaged my,
  you damaged, you lost my, reimbursed, liable, responsible for

批发 团购 大量 批量 代理 加盟 经销商 起批 多买 量大 多买便宜 采购量 进货 拿货 成本价 出厂价 企业采购 公司买 0杯 0份
  0箱 0套 0件 0盒 0斤以上 多要点 要得多 量多 要很多 公司订 单位订 几十份 |
  wholesale, bulk, large order, reseller, franchise, dealer, quantity discount, bulk order, large quantity,
  many pieces, distributor, resell, trade price, buy many, volume, 0 pieces, 0 copies, 0 boxes, 0 bags, 0 units,
  0 bottles, 0 cups, for the whole team, for my whole, lots of, for the office, for our staff, in bulk

报价单 合同 对公 采购 签合同 绑定多久 合约期 最低合约 不签约 |
  contract, purchase order, quotation, agreement, sign a contract, tied in, minimum term, minimum contract,
  no contract, commitment, how long am i bound

手续费 违约金 罚款 扣多少 | penalty, fine, handling fee, cancellation fee

半价 儿童票 学生价 老人票 | half price, concession, student discount

消费 最低消费 强制消费 | spend, minimum spend

补贴 政府补贴 | subsidy, grant, funding

营业执照 资质 许可证 | business licence

会计 记账 报税 代账 税务 做账 审计 个税 退税 年报 汇算清缴 |
  accountant, bookkeeping, tax return, accounting, taxes, payroll, audit, tax refund, file my taxes, self employed,
  annual accounts

贵重 价值 值多少钱 值钱 估价 钱包放哪 手机放哪 安全吗东西 偷东西 |
  valuable, value, worth, valuables, valuation, is it safe to leave, valuables safe, safe in the room, safe deposit,
  keep my phone

审核 审核中 处理中 待处理 批下来 通过了吗 | pending, under review, approval, approved, being processed, processing

理赔 报案 出险 保单 保额 报保险 赔不赔 拒赔 赔多少 谁赔 谁负责 责任 赔钱 怎么赔 水淹 被淹 冰雹 台风损坏 出事故
  出了车祸 车祸 理赔报案 |
  file a claim, insurance claim, policy number, insured for, sum insured, claim, claims, make a claim, pay out,
  payout, who pays, liable, responsible, denied, compensated, pay for damage, flooded, flood damage, hail,
  storm damage, had an accident, report damage, report an accident, crashed into me, caught fire

收据 小票丢了 没小票 没有小票 没发票 小票没了 |
  without receipt, no receipt, without a receipt, lost the receipt, lost my receipt, threw away the receipt,
  proof of purchase

人工 工时 工时费 上门费 检测费 材料费 出工费 |
  labour, labor, per visit, parts included, materials included, inspection fee, diagnostic, assessment fee

估价 先看看再报价 先报价 估个价 免费报价 |
  free estimate, free quote, send you a picture, estimate first, come and look at, have a look at it,
  take a look at it

中介费 佣金 介绍费 服务费多少 手续费多少 |
  commission, agent fee, agency fee, brokerage, service fee, booking fee, finders fee
`
