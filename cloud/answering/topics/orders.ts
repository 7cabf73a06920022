/** Orders, and how they come to the customer and back. */
export const orders = `
订单 下单 订购 订货 拍下 下的单 | order, ordered

取消 撤销 退订 不要了 不想要了 不去了 不买了 订错 拍错 买错 行程变 退团 退票 去不了 来不了 赶不上 临时有事 改主意
  不想去 不去 不练了 不学了 解约 解除 终止 停止 停掉 不用了 不想用 不续 放弃 撤回 作废 退租 计划有变 计划变了 来不成
  去不成 有事去不了 赶不过来 不需要了 用不上 不租了 不订了 不办了 不做了 不学 学不了 用不着 变卦 没时间去 反悔
  不住了 不来了 不约了 不参加 找到便宜的 找到更便宜 别家便宜 用不着了 车卖了 不用买了 不想 分手了 黄了 吹了 改变主意 |
  cancel, cancellation, call off, unsubscribe, stop, quit, wrong one, by mistake, cant make it, cant come,
  change of plans, changed my plans, something came up, terminate, termination, give up, no longer need, dont need,
  end the contract, not continue, plans changed, plans have changed, not coming, wont make it, cant make it tonight,
  dont need it anymore, dont need the, not needed, no longer want, no longer interested, get out of, back out,
  called off, had to cancel, typed the wrong, wrong date, wrong day, booked the wrong, ordered the wrong,
  ordered twice, found something cheaper, found a cheaper, found another, sold my, no use for, going somewhere else,
  switching to, broke up, called it off, wedding is off, dont want to, rather not

~ 退货 退换 退回去 寄回 退掉 想退 能退 无理由 不喜欢 不满意 不合适 不想要 后悔 退 退卡 改主意 寄回来 退回来 送错
  发错 发错货 货不对板 不喜欢了 不好看 用着不好 跟照片差 图片不一样 和图片不一样 实物不符 描述不符 色差大 穿不了
  用不惯 不习惯 不值 货不对 不是我要的 不是我订的 买多了 剩下的 没用完 多出来 用剩 不合身 不般配 买重了 他不喜欢
  她不喜欢 孩子不喜欢 不喜欢这个 已经有了 用不到 买错了 穿不上 已经有一个 |
  return, send back, sending back, give back, changed my mind, dont like, not satisfied, returned, wrong item,
  take it back, refuse, unhappy with it, disappointed, dont want it, hate it, looks different, not as described,
  different from the picture, not what i ordered, not what i wanted, doesnt suit me, doesnt fit, get used to,
  take back, not happy, not happy with, wrong colour, wrong size, too dark, unopened, send it back, bring back,
  left over, leftover, too many, bought too, surplus, unused, havent used, second thoughts, didnt work for me,
  no longer need it, doesnt like, does not like, didnt like, not like it, already has one, already have one,
  have it already, hates it, no good for, already has it, already has that, already got one, already got it

~ 换货 调换 更换 换一个 换新 换一件 换大 换小 换码 换成 换个 换 换个新的 换别的 可以换 能换 换不换 |
  exchange, swap, replace, replacement, different size, another one, change it for, exchanged, another size,
  another colour

~ 退款 退钱 退费 钱退 退我钱 返钱 退回款 退还 退给我 全额退 还钱 退订金 退 退我 钱款退回 退全款 返还 退多少 能退多少
  要回钱 钱能退 钱还能 把钱退 能退回来吗 退一半 拿回钱 |
  refund, money back, reimburse, get my money, return your money, return the money, return the full amount,
  refunded, refunds, full refund, partial refund, get the money, return my money, get my money back, money returned,
  want my money, lose my money, give me back, refundable, non-refundable

修改订单 改订单 改一下 修改 更改 变更 改成 改个 填错 写错 改期 改错 改时间 换时间 改名字 改电话 写错了 打错 |
  change, modify, edit, correct, amend, alter, wrong address, wrong name, typo, adjust, update my

送货 配送 派送 送到 送来 送达 送上门 送货上门 送上楼 包送 外送 外卖 送不送 送 上门送 送上来 送过来 派件 骑手 骑士
  配送员 送餐 跑腿 |
  delivery, deliver, ship to my, home delivery, bring it, bring them, deliver to, delivered, driver, drop off,
  deliveries

~ 发货 寄出 发出 出货 寄来 寄给 邮寄 寄 发没发 啥时候发 还不发 没发货 没发 出库 |
  ship, shipping, shipped, dispatch, send out, sent, send, leave us, dispatched, not shipped, still not shipped,
  when do you ship

~ 快递 包裹 物流 邮件 顺丰 中通 圆通 韵达 申通 邮政 ems 京东快递 快递公司 货运 送快递 快件 邮包 运输 托运 空运 海运
  拼箱 |
  parcel, package, courier, carrier, mail, dhl, ups, fedex, freight, box, post, postal, delivery company, haulage,
  ship by, shipment, air freight, sea freight, letter

~ 到货 到哪了 什么时候到 几天到 多久到 几天能到 多久能到 何时到 收到货 到货时间 多会儿到 啥时候到 还没到 几号到
  今天能到 明天能到 到了没 到没到 要多久到 等了好久 还没收到 还没送到 没送来 今天能送到 哪天送到 什么时候送到
  几点送到 准时送到 |
  arrive, arrival, delivery time, when will my, on its way, with you, estimated arrival, get here, arrive by,
  still waiting, how soon, come today, expected, eta, still nothing in the mail, come in the mail, be here by,
  get it by, have it by, there by, here by, in time for, arrive before, get it today, there before, how long until

~ 查物流 单号 跟踪 查快递 查询订单 物流信息 订单状态 到哪了 到哪里了 快递到哪 查单 查询进度 进度 到哪儿了 走到哪
  物流不动 不更新 |
  track, tracking, where is my order, where is my package, where is my parcel, order status, tracking number,
  progress, status, where is it, follow my, track my, trace, no update

~ 运费 邮费 包邮 邮资 快递费 配送费 运输费 送货费 |
  postage, shipping cost, delivery fee, shipping fee, free shipping, delivery cost, delivery charge, ship for free,
  how much is shipping

没收到 丢件 丢了 弄丢 丢失 没到 少件 漏发 少了 不见了 找不到 没货 少发 少了一个 漏了 缺了 缺少 没有收到 怎么还没收到
  说送到了 显示送到 显示签收 少一 少了一 少0 缺一 漏装 漏送 没给我 忘了给 没放 |
  lost, missing, not received, never arrived, didnt arrive, not arrived, left behind, disappeared, cant find,
  incomplete, item missing, one short, havent received, didnt receive, did not get, didnt get, not got, never got,
  not here, isnt here, says delivered, stolen, forgot to include, left out, not in the bag, not in the box,
  not all there, one is missing, only got

签收 收货 收件 代收 取件 驿站 快递柜 自提 自取 交给快递 寄件点 网点 送到店 拿货 到店拿 自己取 |
  pick up, pickup, collect, sign for, locker, collection, hand in, drop it off, drop off, drop-off, pick it up,
  collect it, picked up, collection point, come and collect, pick it up myself

有货 库存 缺货 现货 断货 补货 卖完 断码 还有吗 没有了 售罄 到货提醒 没货 有没有货 还卖吗 什么时候有 上架 下架 缺码
  没了 店里没有 没有这本 没有这款 找不到这款 调货 到新货 上新 新货 什么时候到新 有没有这个 |
  in stock, out of stock, available, availability, sold out, restock, back in stock, have any left, still have,
  any left, run out, when will you have, discontinued, do you carry, do you stock, cant find it in, new arrivals,
  new in, in store today, get it in, order it in, is it in, do you still have

预售 预订 预定 预购 | preorder, pre-order

预约 预订 预定 订位 订房 约个时间 挂号 提前订 改期 订个 订一个 订桌 订座 订位子 留位 报个名 排号 取号 要预约吗
  不用预约 直接来 直接去 今天有空吗 明天有空吗 还有号吗 还有位吗 有位置吗 有位子吗 排得上 约不上 约时间 约个 约在
  约明天 改约 直接过去 直接过来 过去就行 现在过去 现在去 直接抱过来 临时去 现在过去能做 下午有空 有空位 空档 今天做
  今天能做 今天能弄 过去能做 有时间吗 |
  appointment, book, booking, reserve, reservation, schedule, reschedule, come in, come by, drop by, appointments,
  make a reservation, book a, slot, free slot, sign me up, fix a date, arrange a visit, walk in, just come,
  without an appointment, free tomorrow, any time free, any openings, fit me in, squeeze me in, have time for me,
  free this week, free today, any slots, earliest slot, next available, just turn up, just show up, turn up,
  drop in, walk-ins, walk-in, book ahead, book in advance, do i have to book, come in today, come today,
  see me today, table for 0, book online, reserve a table, free this afternoon, free on, time on, anything free,
  get an appointment, have an appointment, my appointment, space on, any space, spots left

收货地址 改地址 寄到 收件人 | shipping address, delivery address, recipient

国外 海外 国际 外国 出口 境外 全球 别的国家 美国 加拿大 英国 法国 德国 欧洲 日本 韩国 新加坡 马来西亚 泰国 越南 澳洲
  澳大利亚 香港 台湾 东京 巴黎 伦敦 纽约 罗马 柏林 首尔 曼谷 迪拜 悉尼 意大利 西班牙 俄罗斯 印度 巴西 墨西哥 荷兰
  瑞士 |
  abroad, overseas, international, other country, worldwide, foreign, countries, export, america, usa, canada, uk,
  england, france, germany, europe, eu, japan, korea, singapore, malaysia, thailand, vietnam, australia, hong kong,
  tokyo, paris, london, new york, rome, berlin, seoul, bangkok, dubai, sydney, italy, spain, russia, india, brazil,
  mexico, netherlands, switzerland, austria, poland, sweden, norway, denmark, belgium, greece, turkey, portugal,
  ireland, china, taiwan, indonesia, philippines

外地 外省 偏远 异地 其他城市 全国 我在外地 人在外地 不在本地 不在本市 外省的 老家 寄到老家 寄过来修 寄来修 邮寄维修 |
  other city, remote, nationwide, out of town, not local, another city, different city, another town,
  from out of town, other end of the country, send it in, mail it in, post it to you

加急 尽快 快点 急用 着急 催 催单 尽早 多快 最快 几时能好 赶时间 赶急 等着用 急着 急着用 急着要 急需 明天要 今天要
  后天要 当天能 马上要 等不及 赶着 能快点吗 要用 |
  urgent, express, hurry, as soon as possible, asap, faster, quick, quickly, quick delivery, need it by, rush,
  soonest, need it today, need it tomorrow, need it for, by tomorrow, by saturday, by friday, by monday, by sunday,
  by the weekend, for the weekend, last minute, at short notice, short notice, same day, in a hurry, how soon

包装 打包 盒子 拆封 拆开 包装盒 拆了 打开过 包裹怎么包 纸箱 气泡膜 泡沫 胶带 怎么包 包好 会不会碎 易碎 防震 打包带
  箱子 纸盒 礼盒 包起来 |
  packaging, packed, wrap, wrapped, original box, opened, boxes, bubble wrap, padding, tape, carton, pack it,
  fragile, breakable, break on the way, gift wrap, gift box, wrapped as a gift, wrap it up, pack my things, packing,
  moving boxes, cardboard boxes

定制 订做 定做 刻字 个性化 专门做 按要求做 来图 来样 加logo 印字 印logo 代工 贴牌 特别一点 独一无二 印名字 印个名字
  刻名 刻个字 刻字服务 自己设计 设计一个 画图定做 我有个想法 想做一个 一对 情侣款 |
  custom, customise, customize, personalised, personalized, made to measure, engrave, tailor, made to order,
  bespoke, print our logo, with my name, oem, something special, unique, one of a kind, initials, print a name,
  put a name, engraved, engraving, monogram, own design, my own design, have an idea, my idea, design my,
  design one, make me a, made for me, sketch, custom made

样品 试用装 小样 | sample, tester

旧的 以旧换新 二手 回收 旧机 收旧 旧 老的 旧机器 废旧 能卖多少 卖给你们 卖掉 想卖 收不收 值多少 折旧 能换多少钱
  什么价收 能值多少钱 奶奶留下的 不戴了 |
  trade in, second hand, recycle, old one, take back, old, want to sell, sell my, sell you my, give me for my,
  buy it from me, buy my old, trade it in, still worth, what are they worth, whats it worth, how much is it worth,
  to sell, sell them to you, buy my, inherited, what do you pay for

转让 送人 转给 过户 转卡 给别人用 借朋友 借别人 |
  transfer to, pass on, change owner, give it to, somebody else use, lend it to, lend, borrowed by, let someone use,
  let my friend

暂停 冻结 停卡 先停 停一段 回老家 出国一段 长期不在 停一下 停一停 先不用 一段时间不 停一个月 停0个月 这周不用来
  这周不要 跳过 下周不来 |
  pause, freeze my, suspend, put on hold, take a break, away for 0, on vacation for, skip a month, skip a week,
  skip this, stop for a while, skip this week, skip next, not this week, dont come next

最少 起订 起购 最多 限购 上限 | quantity, minimum, maximum, limit, at least, at most

补发 重发 再发 重新 再送一次 再送 重新送 送错了 送错 发错 拿错 给错 装错 |
  resend, send again, once more, try again, deliver again, second attempt, redeliver, redelivery,
  delivered the wrong, sent the wrong, wrong one came, gave me the wrong

确认 成功了吗 下单成功 | confirm, confirmation, go through

违禁品 禁止 不能寄 不能带 不允许 罚钱 会罚吗 浪费罚 |
  prohibited, forbidden, not allowed, banned items, must not, do i get fined

订单合并 合并发货 一起发 分开发 拆单 | combine orders, one shipment, ship together, separately, split order

配送方式 送货时间段 指定时间 | delivery options, time slot, choose the day, delivery window

预留 留一件 帮我留 先留着 给我留 留货 |
  put it aside, hold one, reserve one, save one for me, keep one for me, set one aside

名额 还有位置吗 还能加人吗 满员 满了吗 满班 |
  full already, is it full, any places, places free, still places, spots free, waitlist, waiting list,
  room for one more
`
