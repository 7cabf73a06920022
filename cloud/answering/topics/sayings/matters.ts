/** What customers ask or tell in places that they visit, of things that they borrow, rent or play, and what they want to know by it. */
export const matters = `
一个钟, 一个钟多少, 加个钟, 一小时多少, 包夜多少, 按次收费, by the minute, per session, price per session > 价格
今晚两个人, 明天两位, 今晚三位, 我们两位, 两位今晚, two of us tonight, two tomorrow, table tonight > 预约 几个人
几号技师, 0号技师, 0号给我, 工号, 手劲, 手法, 力气大, 力度大, 女的按, 男的按, 女技师, 男技师, therapist, masseur, masseuse > 换老师 工作人员
抬不起, 青了, 淤血, 酸痛, 越按越疼, 第二天疼, 肌肉酸, sore after, bruised after, sore muscles, hurts since > 疼 受伤 效果
脖子硬, 脖子僵, 低头看, 肩膀酸, 肩颈, 颈椎, 颈椎病, 腰突, 艾灸, 拔罐, 理疗, stiff neck, tense shoulders, slipped disc > 康复 膝盖 疼
要搬去, 要搬走了, 换城市, 卡里还剩, 卡里还有, 剩的钱, 没用完的, 余额退, unused balance, left on my card > 退款 会员 余额
换洗衣服, 换洗的, 拖鞋要带, 内裤, 一次性, 洗漱用品, spare clothes, change of clothes, own towel, own slippers > 毛巾 材料 着装
a day later, a day earlier, fly later, fly earlier, travel later, earlier train, later flight, 晚一天走, 早一天走, 改签到, 换一班 > 改期 修改订单
brother use, sister use, friend use, use my ticket, on my name, other name on, 用我的票, 名字不是我, 换人用 > 转让 替别人 改错
strike, strikes, stuck at the, stranded, waiting since, since 0 hours, 罢工, 滞留, 等了几个小时, 困在 > 延误 等多久 赔偿
print something, print it, print it out, on my phone enough, show it on, paper ticket, 要打印吗, 打出来, 纸质的, 电子的行 > 打印 入住 门票
when should i be, be there how, how early at, how early do i have, arrive how early, 提前多久, 提前几小时, 早点到 > 提前 什么时候 入住
at the window, by the window, aisle seat, long legs, more room, more space, extra legroom, 靠过道, 腿长, 宽敞点, 位置宽 > 座位
look after him, look after her, take care of him, flies alone, travels alone, on his own, on her own, 一个人坐, 独自坐, 孩子自己 > 孩子 陪
nothing comes, never came out, still in another, at the belt, went to the wrong, 没出来, 还在别处, 转盘, 没跟上 > 没收到 行李 丢失
shampoo, perfume, nail file, scissors, pocket knife, lighter, aerosol, toothpaste, gel, 洗发水, 香水, 指甲刀, 剪刀, 小刀, 打火机, 喷雾, 酒精 > 违禁品 行李 规矩
vegan, vegetarians, i dont eat meat, plant-based, im vegan, im vegetarian, 吃素的, 我吃素, 不吃荤, 斋 > 素食 午餐
sandwiches, own sandwiches, something to eat, anything to eat, snacks, snack, 填肚子, 垫肚子, 饿了怎么办 > 午餐 自带
cannot walk, cant walk, walk far, i am blind, i am deaf, with crutches, on crutches, broken leg, plaster cast, 打石膏, 走不远 > 残疾 电梯
months pregnant, 0th month, th month, rd month, baby due, due in, 预产期, 快生了, 大肚子, 月份大 > 孕妇
中午要做饭, 等着做饭, 等着下锅, 客人要来, 马上开饭, guests are coming, cooking tonight, need it for dinner > 加急 到货 多久
就买一瓶, 只买一个, 就一样, 一点点东西, 起送, 起送价, 凑不够, 不够起送, only one thing, just one item, small order, minimum order > 运费 最少
有味儿, 臭了, 馊了, 酸了, 变味, 长毛, 烂了两个, 压烂, 不好吃, 蔫了吧唧, smells off, tastes off, gone sour, went sour, mushy > 新鲜 坏了 退款
没看见我的, 没见到, 只来, 只来两, 只来一, 少给了, 少了两, 没装, 没放进, cant see my, only two came, only half came > 没收到 补发
送成别人, 送到别人, 拿错了别人, 别人家的, somebody elses order, neighbours order, not my order > 补发 换货 投诉
换了个牌子, 换成别的, 别换, 没有就不要, 代替的, 替代品, substitute, substitutes, replaced it with, instead of what > 有货 换货
啥时候再有, 什么时候再有, 再进货, 下一批, 还会有吗, its always out, always out, always taken, when is it back, back again > 有货 预留
put me on the list, on the list, waiting list, tell me when, let me know, write to me when, 排个队, 登记一下, 到了告诉我, 有了通知 > 预留 通知 有货
报账, 报个账, 走账, 做账用, 财务, 单位食堂, 单位要, for the books, for accounting, claim expenses > 发票
门牌号, 门牌, 楼号, 单元号, 房号, 写成, 写错楼, 老家地址, 填成, house number, flat number, wrong number on > 改地址 修改订单
农药, 打药, 转基因, 激素, 催熟, 辅食, 给宝宝吃, 无公害, pesticides, sprayed, genetically, hormones, free range > 环保 安全 成分
没有手机支付, 不会用手机, 不会手机, 没微信, 没有支付宝, 饭卡, 购物卡行, 老人付, no smartphone, without a smartphone > 付款 微信支付
校园里, 学校里面, 小区里面, 进得去, 进不了小区, 村里送, 镇上送, 哪边送, 那边送, 宿舍, on campus, dorm, gated > 服务范围 送货
id like to look at, look at the one, come and see it, see the place, interested in the, saw your advert, 看中一套, 想看那套, 能去看吗 > 看房 试用 预约
what do you want from me, what do you need from me, self-employed, freelancer, payslips, payslip, proof of income, 没有工资单, 自由职业 > 材料 证件 证明
before i move in, when i move in, first month, up front, moving in costs, 住进去之前, 入住前, 先交几个月, 押几付几 > 押金 付款
found something bigger, found something else, found somewhere, something better, can i leave earlier, get out early, 找到更好的, 提前走, 提前搬 > 取消 退租 合同
heating is cold, heating is off, no heating, heater broken, radiator cold, coming through the ceiling, stuck again, 暖气不热, 暖气坏, 又坏了, 又停了 > 故障 维修 坏了
my own fridge, own furniture, is there a bed, is there a fridge, is there a washing, machine included, kitchen included, 有床吗, 有冰箱吗, 有洗衣机吗, 要自己买 > 家具家电 包含 设施
pay extra for, in total, all together, altogether, on top of the rent, bills on top, 加起来多少, 全部加起来, 另外交, 水电另 > 价格 包含 额外
airbnb, subletting, lodger, live there while, someone live there, friend wants to move in, flat share, 转租, 朋友来住, 二房东, 合住 > 转让 出租 规矩
standing outside, outside my door, in front of the door, cant get inside, second key, another key, one more key, 站在门口, 多配一把, 再要一把 > 开锁
party every night, barks, barks all day, screaming, stamping, jumping upstairs, 楼上跳, 半夜吵, 蹦迪, 狗一直叫, 唱歌到, 搓麻将 > 噪音 邻居 投诉
啥也没有, 什么都没给, 没给我, 没加上, 没到, 冲了, 充了钱, 钻石没, 金币没, 会员没开, 没生效, nothing happened after, didnt get my coins > 充值 到账 没收到
偷偷充, 孩子充, 孩子乱充, 孩子买的, 误充, 误买, 点错了买, kid bought, my son bought, my daughter bought, without asking, bought by accident > 退款 孩子 充值
掉帧, 延迟高, 延迟好高, 跳ping, 卡顿, 卡成狗, 卡得要死, 卡死, 闪退, 发烫卡, fps, drops frames, ping is, stutters, stuttering, laggy > 卡顿 故障 慢
不在一个服, 同一个区, 转区, 换区, 换服, 跨服, 加好友, 怎么加人, 组队, 一起玩, other server, same server, add a friend, play with friends, team up > 朋友 同事 转让
占多大, 占内存, 几个g, 老手机, 手机老, 旧手机能, 带得动, 跑得动, 苹果能下, old phone run, runs on, system requirements, how much space > 内存 型号 适合
开服, 维护, 在维护, 停机维护, 新版本什么, 新赛季, 啥时候出, 新的什么时候, maintenance, server down, servers down, next update, comes out, release date > 更新 什么时候
送人头, 故意送, 挂机, 开挂, 作弊的, 骂人的, 喷我, 喷人, 演员, cheats, uses cheats, griefing, insulted me, swears at > 举报 投诉
防沉迷, 限制孩子, 不让孩子, 控制时间, 管孩子玩, 玩多久, 未成年, 青少年模式, parental control, screen time, limit how long, block it for > 孩子 年龄 规则
bring it back, have to bring it, give it back, when is it due, due back, return it by, 什么时候还, 哪天还, 几号还, 还回去 > 多久 延迟 什么时候
forgot to return, forgot to bring, too late with, was in hospital, couldnt come, could not come, 忘了还, 忘记还, 过期没还, 住院没 > 迟到 延迟 手续费
whats the fine, the fine, fines, late fees, penalty for, 罚多少, 要罚, 罚款多少, 滞纳 > 手续费 罚单 迟到
im not finished, not finished, not done with, still need it, still reading, 没看完, 没用完, 还没用好, 还想用 > 延迟
coffee all over, spilt on, torn page, ate a page, pages missing, fell in the bath, 撕了, 撕破, 弄湿, 缺页, 泼了 > 坏了 赔偿 丢失
kindle, e-reader, audiobook, audiobooks, podcast, listen to, pdf, download it, without coming, from my sofa, 听书, 电子书, 电子版, 不用过去 > 网课 下载 书
quiet place, somewhere quiet, quiet to study, concentrate, get some work, room for our group, group room, study group, 安静的地方, 写作业的地方, 小组讨论 > 办公 座位 声音
donation, donations, give you my old, want to give away, pass them on, 捐给, 捐书, 送给你们, 用不着的给 > 公益 旧的
class visit, school visit, our class, my pupils, our pupils, kindergarten group, 带学生, 带班级, 全班去, 学校组织 > 学生 几个人 预约
something for my 0, 0 year old, ideas for kids, keep him busy, keep her busy, 给0岁, 适合0岁, 小朋友玩什么 > 孩子 儿童区 活动
drop off at night, at night return, return box, after you close, letterbox for, 晚上还, 夜里放, 自助还, 放门口箱 > 营业时间 夜间 自取
`
