/** What customers say about what they ordered, booked or bought, and what they want to know by it. */
export const orders = `
不想要, 不要这个了, 后悔了, 想反悔, 不合心意, 看着不喜欢, 不满意能, 家人不喜欢, 不如想象, 没想象的好, 跟想的不一样 > 退货
dont want it, not for me, not what i expected, isnt what i, not what i thought, didnt like it, regret, not keen > 退货
买大了, 买小了, 大了一点, 小了一点, 大了点, 小了点, 尺寸不对, 型号不对, 颜色不喜欢, 穿着紧, 有点大, 有点小 > 换货 退货 尺寸
too large, a bit small, a bit big, bit too, bit tight, wrong model, doesnt go with, doesnt match, should have taken > 换货 退货
拆了还能, 用过了还能, 用过一次, 试过了, 没拆封, 包装没了, 包装扔了, 盒子扔了, 标签剪了, 吊牌 > 退货 包装
already opened, opened it, already used, used it once, threw away the box, without the box, without packaging, tag off > 退货 包装
过了0天, 超过0天, 上个月买的, 买了0天, 买了0个月, 还来得及退 > 退货 保修
bought it 0 weeks ago, bought last month, bought it last, too late to return, how long can i return > 退货 保修
怎么寄回, 寄到哪, 退回地址, 邮费谁出, 运费谁出, 谁付邮费, 退回来的运费, 来拿回去, 上门取退 > 退货 运费
who pays for the return, pay for the return, return label, return slip, where do i send, pick it up again > 退货 运费
发的不对, 不是这个, 我要的不是, 来的不是, 送来的不对, 发成了, 给错了, 颜色发错, 型号发错, 别人的 > 换货 退货 补发
not mine, somebody elses, someone elses, isnt what i ordered, got a different, sent me a, got the other, got a wrong > 换货 退货 补发
收到就是坏的, 收到是碎的, 到手是坏, 一打开就, 打开是坏, 拆开发现, 送来就坏, 运坏了, 路上坏了, 路上碎 > 坏了 退货 换货
arrived broken, arrived damaged, came broken, came damaged, in pieces, broken on arrival, damaged in transit > 坏了 退货 换货
少了东西, 少了一件, 少一件, 少个, 缺个, 里面没有, 漏掉, 没给全, 不全, 只收到一, 只来了 > 没收到 补发 配件
not in the parcel, not in the package, only half, only one came, only one of, forgot one, part is missing, parts missing > 没收到 补发 配件
到现在没, 怎么还不到, 还不到, 还没来, 还没见到, 等到现在, 等了一周, 等好几天, 怎么这么慢, 没动静, 没消息 > 到货 查物流 等多久
still hasnt, hasnt come, hasnt arrived, not come yet, still not here, havent seen, no sign of, should have been here > 到货 查物流 没收到
where are my, wheres my, whats happening with, what happened to my, supposed to come, supposed to arrive, was due > 到货 查物流
能不能快点, 尽量快, 越快越好, 能赶上, 赶得上, 赶得及, 来不来得及, 下周要用, 周末要用, 周末要, 等着穿, 等着吃 > 加急 到货 多久
as fast as, need them for, need it before, before the weekend, before christmas, in time for, for next week, right now > 加急 到货 多久
speed it up, priority, fast track, next-day, overnight delivery, express delivery, same-day > 加急 送货
送吗, 给送吗, 管送吗, 包送吗, 能送吗, 送不送得到, 送得到吗, 送到家, 送到单位, 送到公司, 送到楼上, 送进屋, 送进门 > 送货 服务范围
bring it to my, bring it round, to my door, to my house, to my office, to my flat, up the stairs, into the house > 送货 上门
do you come to, send to, drop it at, deliver out, deliver as far, live in the country, live on an island, on an island > 送货 服务范围
运费多少钱, 送要钱吗, 送要多少, 送货要钱, 满多少, 满0, 免邮, 免运费, 送费, 寄过去多少 > 运费 送货
delivery free, cost to deliver, cost to send, charge for delivery, delivery cost, free delivery, pay for delivery > 运费 送货
什么时候送, 几点送, 能约时间送, 晚上送, 周末送, 指定时间送, 送之前打电话, 提前打电话, 送货前 > 配送方式 送货 不在家
choose a time, which time, call before, ring before, call me before, evening delivery, deliver on saturday > 配送方式 送货
放邻居, 放快递柜, 放楼下, 放门卫, 放物业, 没人收, 没人签收, 让邻居收, 白天没人, 家里没人收, 不在家怎么办 > 不在家 签收
nobody there, im out, im away when, out when you, leave with the neighbour, neighbour took, concierge, porch > 不在家 签收
地址写错, 地址填错, 写错地址, 填错地址, 换个地址, 送到别处, 送别的地方, 改送, 改到公司 > 改地址 修改订单
wrong street, old address, other address, another address, different address, send it somewhere else, put the wrong > 改地址 修改订单
加一个, 再加, 加点东西, 减一个, 少要一个, 多加一个, 改数量, 数量错, 忘了加, 订错日期, 日期错了, 时间错了 > 修改订单
add something, add one more, add another, add to my order, remove one, wrong quantity, forgot to add, change the number > 修改订单
过去拿, 过来拿, 自己来取, 去店里拿, 去拿, 来拿, 朋友来拿, 别人来拿, 什么时候能取, 拿东西 > 自取 签收
come and pick, pick up myself, picking up, pick them up, pick it up from, get it from the shop, collect my, collect from > 自取 签收
还有没, 还有没有货, 还剩, 卖光, 抢完, 抢光, 没有了吗, 补不补货, 什么时候补, 到货通知, 货到了, 进了没 > 有货
got any, any more of, sold out again, have it back, getting more, get more in, next batch, let me know when, still got > 有货
给留, 帮忙留, 先放着, 留到, 留到明天, 保留多久, 能留多久, 占个位 > 预留 有货
hold it till, keep it till, hold it until, save me a, put my name on, keep it back, lay it aside > 预留 有货
现在去有位置, 有位吗, 有位子, 还有位, 今晚有位, 要不要约, 要约吗, 不约能去, 没约, 没预约, 随到随做, 直接到 > 预约 座位
without booking, without appointment, havent booked, didnt book, just walk, do we need to book, need an appointment > 预约
get in this week, soonest you can, first available, next free, any gaps, fit in, see me, a table tonight, squeeze in > 预约
排到什么时候, 最快什么时候, 最早哪天, 这周有空, 周末有空, 周六有空, 这几天有, 下周有空 > 预约 什么时候
订了没, 订上了吗, 订成功, 订到了吗, 没收到短信, 没短信, 约上了吗, 预约成功, 查预约, 查一下我的 > 确认 预约
did my booking, did it go through, did it work, am i booked, is my booking, no email, no confirmation, booking number > 确认 没收到 邮箱
没收到邮件, 没收到确认, 邮件没来, 没邮件, 收不到邮件, 邮件找不到, 票没收到, 没出票 > 没收到 确认 邮箱
didnt get an email, havent got an email, nothing in my inbox, spam folder, email never, no ticket, not in my email > 没收到 确认 邮箱
换个日子, 换一天, 改一天, 换个时间, 改天去, 那天有事, 当天有事, 时间不合适, 临时加班, 要加班, 推后, 往后挪, 提前一天 > 改期 取消
cant do that day, cant do monday, cant do friday, doesnt suit, other date, a day later, a day earlier, a week later > 改期 取消
have to work, need to work, got to work, something has come up, move it a, come a different, swap my > 改期 取消
病了来不了, 生病去不了, 身体不舒服去不了, 孩子病了, 确诊, 阳了, 隔离, 住院了去不了 > 取消 改期 生病
im ill and, got covid, have covid, tested positive, caught a cold, not feeling well, kid is sick, sick and cant > 取消 改期 生病
你们取消了, 你们不开, 活动取消, 停办, 临时取消, 没开成, 不办了怎么 > 取消 退款
if you cancel, you cancelled, was cancelled, is cancelled, gets cancelled, called it off, doesnt take place > 取消 退款
给朋友, 朋友替我, 给别人去, 别人替我, 让我朋友去, 转手, 转卖, 换人去, 换个名字, 改成别人 > 转让 替别人
friend go instead, go instead of me, in my place, someone else go, someone else use, resell, sell my ticket, other name > 转让 替别人
自动续, 不想续, 别续了, 关掉续费, 怎么停, 怎么退出, 停用, 不再用, 想停 > 取消 续费 套餐
stop paying, stop the, stop my, end my, opt out, get out of my, leave the, notice period, cancel any time, tied in > 取消 续费 套餐
放假不来, 一个月不来, 出国几个月, 出差一个月, 停几周, 先停, 休一个月, 受伤了不能来, 骨折了来不了 > 暂停 延迟
away for a month, away all summer, abroad for a month, broke my leg, cant come for, take a month, leave it for > 暂停 延迟
再用几天, 多用0天, 再加0天, 多留0天, 再待0天, 多租0天, 再租0天, 再住0天, 晚0天还, 用到周, 用到下周 > 延迟
0 more days, 0 more hours, 0 extra days, another 0 days, few more days, couple more days, another week, a day more > 延迟
have it longer, have it for longer, keep it for another, need it longer, need it another, need longer, hang on to it > 延迟
印字, 写名字, 加名字, 做个特别, 照着做, 按照片做, 按图做, 照图做, 按我的要求, 我画的图, 自己画的 > 定制
from a photo, like this picture, like in the picture, made like, with our names, own text, own logo, own photo > 定制
旧的收吗, 旧的拿走, 拉走旧的, 搬走旧的, 旧的怎么处理, 旧的不要了, 抵多少, 旧的抵, 老款换新, 换新要补 > 旧的 垃圾
take the old, old one away, my old one, remove the old, pick up the old, part exchange, in exchange for my old > 旧的 垃圾
包得漂亮, 包漂亮, 包成礼物, 送人用的, 当礼物, 别放价格, 不要放小票, 不放价格单 > 包装 礼物 贺卡
wrap it nicely, make it nice, no price in, without the price, as a present, its a present, its a gift > 包装 礼物 贺卡
看不出, 不写名字, 包裹上写, 外面写, 别写, 看得出买, 别人看到, 不让人看见, 快递单上, 不想让别人知道 > 保密 包装 隐私
on the box, on the parcel, see whats inside, see what i bought, plain box, plain packaging, discreet packaging > 保密 包装 隐私
`
