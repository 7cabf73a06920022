/** What customers say about money, and what they want to know by it. */
export const money = `
啥价, 咋收, 几钱, 多少啊, 要多少, 怎么个收法, 一趟多少, 一次多少, 起步价, 报价多少, 费用大概, 大概费用, 人工费 > 价格
whats it cost, does it cost, cost me, set me back, run me, price per, price range, starting from, from how much > 价格
what would i pay, what am i looking at, how many euros, how many dollars, how much money, figure for, price tag > 价格
贵死了, 这么贵, 有点贵, 太贵了吧, 超预算, 预算不够, 预算有限, 预算不多, 没多少钱, 穷学生 > 优惠 价格 分期
too expensive, tight budget, on a budget, small budget, cant spend much, short of money, broke this month > 优惠 价格 分期
别家便宜, 别人家才, 网上更便宜, 隔壁更便宜, 能不能按那个价, 同款更便宜 > 差价 优惠
cheaper elsewhere, cheaper online, saw it cheaper, cheaper somewhere, competitor, beat that price, match the price > 差价 优惠
刚买就降价, 买完就降价, 昨天买今天降, 前几天买的现在, 降了0, 便宜了0 > 差价
just bought it and, price dropped, price went down, cheaper now, now its cheaper, now on sale, dropped after > 差价
退休, 退休了, 老年证, 敬老, 老人家, 老年卡, 0岁以上, 六十多, 七十多, 八十多, 爷爷辈 > 优惠 老人 半价
pensioner, pensioners, oap, retired, over 60, over 65, senior citizen, senior citizens, old age, retiree, 65 plus > 优惠 老人 半价
在校生, 研究生, 读大学, 上大学, 高中生, 中学生, 留学生, 学生党, 还在读书, 还在上学 > 学生 优惠 半价
im studying, at uni, at university, college, undergraduate, phd, still at school, student card, student id > 学生 优惠 半价
军人, 退伍, 军官证, 教师证, 医护, 消防员, 残疾证, 低保, 失业, 没工作 > 优惠 半价
veteran, military, army, nurses, firefighter, teachers get, unemployed, jobseeker, on benefits, low income > 优惠 半价
disabled person, disability card, carer, carers, blue badge, companion ticket > 残疾 优惠 半价
组团, 一大帮人, 一大家子, 人多有, 几十个人, 十几个人, 全班, 整个班, 集体, 团体票 > 批发 优惠 几个人
big group, large group, whole class, school trip, school class, class of 0, coach party, bunch of us, lots of us > 批发 优惠 几个人
our company, for the company, our employees, for employees, staff outing, team event, team building, 团建, 员工福利 > 公司 批发 优惠
一起买, 买两个, 买两件, 买三件, 多买几个, 第二个, 凑单, 两个一起, 全买了 > 优惠 批发
buy two, buy three, if i buy, second one, more than one, both together, take two, take both, get several > 优惠 批发
首次, 第一次下单, 新用户, 新会员, 开业优惠 > 优惠 第一次
黑五, 双十二, 年底活动, 清仓, 大促, 打完折, 折后, 活动还有吗, 活动什么时候, 活动到几号, 下次活动 > 优惠
clearance, january sales, next sale, promo, any promotion, special price, special deals, offer still, on offer > 优惠
券用不了, 券不能用, 券过期, 优惠码无效, 优惠码不能用, 用不了券, 码不对, 忘了用券, 没减, 没打折 > 优惠券
code doesnt work, code not working, code invalid, forgot the code, enter the code, enter a code, where do i put the code > 优惠券
扣了两次, 付了两次, 付重了, 重复付款, 多付了, 多扣了, 收了两次, 账不对, 金额不对, 算错了, 多收 > 扣钱 退款
paid twice, charged again, charged too much, wrong amount, amount is wrong, bill is wrong, bill is too high > 扣钱 退款
钱扣了, 扣了钱, 付了钱没, 付款了但, 钱付了, 付完没反应, 付了没, 钱没了, 钱出去了 > 付款 没收到 扣钱 确认
paid but, paid and, money gone, money is gone, money left my account, took the money, took my money, taken the money > 付款 没收到 扣钱 确认
付不出去, 付不了, 付款不成功, 付不上, 支付不了, 支付不成功, 刷不了, 刷不出来, 卡刷不了, 被银行拒, 银行拒绝 > 付款
cant check out, wont take my card, card wont, card was refused, card refused, card rejected, payment rejected > 付款
payment doesnt go, payment didnt go, payment wont go, bank says no, declines my card > 付款
刷卡吗, 能刷卡, 收卡吗, 收不收卡, 扫码吗, 扫码付款, 用现金, 带现金, 只有现金, 身上没钱, 没带现金, 用支票 > 微信支付 付款
only have cash, only cash, cash only, pay cash, without a card, no credit card, dont have a card, by cheque, check > 微信支付 付款
my card, which cards, card payment, card machine, google wallet, phone pay, pay with my phone, bank transfer ok > 微信支付 付款
bitcoin, crypto, cryptocurrency, western union, venmo, zelle, bizum, sepa, iban > 微信支付 付款
慢慢付, 一个月一个月付, 下个月付, 发工资再付, 晚点付, 过几天付, 赊, 分开付, 分批付, 先付一半, 付一半 > 分期 付款
pay next month, pay half now, half now, after payday, when i get paid, by the month, month by month, pay it off > 分期 付款
small payments, pay a bit, split it into, installments, interest free > 分期
各付各的, aa制, 分开结账, 分开算, 分开买单 > 付款 发票
split the bill, separate bills, pay separately, each pay > 付款 发票
冻结多少, 冻结信用卡, 预授权, 押身份证, 押金什么时候, 押金多久, 押金能退, 押金不退, 没退押金, 压多少钱, 信用免押 > 押金
block on my card, blocked on my card, money blocked, hold on my card, hold my money, pre-authorisation, preauthorisation > 押金
get the deposit, deposit returned, return the deposit, when is the deposit, leave money, leave a card, security payment > 押金
先交多少, 先给多少, 先付多少, 交多少定金, 订金能退, 定金能退, 定金不退 > 押金 退款
报公司账, 公司报, 公司出钱, 能报销, 要报销, 单位报销, 财务要, 老板要票, 抬头写错, 开错抬头, 发票丢了, 发票没收到 > 发票
my boss needs, for my boss, for the accountant, claim it back, expense it, expenses, need a bill, need the bill > 发票
company name on, vat number, tax id, put the company, with vat, copy of the bill, copy of the receipt, need proof i paid > 发票
另外收钱, 还要加钱, 还要钱, 要另付, 有没有其他费用, 其他费用, 杂费, 附加, 服务费, 要不要服务费, 全包 > 额外 涨价 价格
anything on top, anything extra, extra fees, other costs, other fees, service fee, all in, final price, total price > 额外 涨价 价格
价格变了, 怎么涨了, 比上次贵, 上次才, 跟上次不一样, 涨了, 又涨 > 涨价 价格
more than last time, more than last year, used to be cheaper, why so much, why is it so > 涨价 价格
不来了要扣, 取消要钱, 取消扣钱, 取消收费, 取消罚, 取消费, 没去扣钱, 没去要付钱, 没来要付 > 取消 手续费 退款
cost to cancel, cancellation fee, cancel for free, free cancellation, pay if i cancel, pay if i dont come, no-show fee > 取消 手续费 退款
钱呢, 钱还没, 钱没到, 退款没到, 还没退, 没退给我, 退款呢, 退的钱, 钱退到哪, 退到哪, 几天退钱 > 退款 到账
wheres my money, where is my money, still no refund, refund not, waiting for my refund, waiting for my money > 退款 到账
when is the refund, how do i get the money, get the money back, see my money again, money back yet > 退款 到账
白买了, 亏了, 浪费钱, 不值这个钱, 物无所值, 坑钱 > 退款 投诉
waste of money, not worth, rip off, ripoff, want compensation, some money off for > 退款 投诉 赔偿
礼券, 代金卡, 送张卡, 送卡, 送礼卡, 卡里还有, 卡还能用, 卡过期, 券过期 > 礼品卡
gift cards, gift vouchers, vouchers, voucher for, voucher expired, use my voucher, balance on my card, gift code > 礼品卡
攒够, 换东西, 换礼品, 积了多少, 积分没了, 积分呢, 集点 > 积分
how many points, points gone, spend my points, use my points, stamp, loyalty points, loyalty scheme, reward > 积分 会员
怎么入会, 入会多少, 会员有什么, 会员好处, 办会员, 当会员, 会员划算, 开会员, 办年卡 > 会员 优惠
perks, benefits of, member benefits, members get, worth becoming, join the club, loyalty programme > 会员 优惠
小费要给, 要不要给小费 > 小费
能赚多少, 工资多少, 一个月工资, 底薪, 招人吗, 缺人吗, 要人吗, 还招吗, 找工作, 想来上班, 暑假工, 实习, 实习生 > 招聘
any jobs, summer job, part-time job, internship, intern, trainee, apprenticeship, work there, work with you, send my cv > 招聘
open positions, job openings, looking for work, looking for a job, looking for staff, need staff, recruiting, salary > 招聘
赞助, 捐款, 捐赠, 捐, 义卖 > 公益
donate, donation, donations, sponsorship, raise money, fundraiser, good cause > 公益
想合作, 谈合作, 做推广, 投广告, 供货给你们, 我们是供应商 > 合作
work together with you, our products in your, supply you, partner with you, affiliate, influencer, collab > 合作
`
