/** What customers say about feasts, children, work, food and the body, and what they want to know by it. */
export const occasions = `
吞下去, 会不会吞, 往嘴里放, 放嘴里, 啃, 咬, 小零件, 夹手, 划手, 边角, 尖角, swallow it, in his mouth, in her mouth, small parts, sharp edges > 安全 年龄
上小学, 上初中, 上幼儿园, 读几年级, 一年级, 侄子上, in first grade, starts school, at primary school, goes to school > 孩子 年龄
不会动, 不动弹, 不走, 不走了, 不跑了, 不响了, 胳膊掉, 腿掉, 轮子掉, 头掉了, doesnt move, wont move, arm fell, leg fell, wheel fell > 坏了 维修 电池
差一块, 差一个, 缺一块, 没找着, 找不着一个, 一块没有, piece missing, one piece, pieces missing, piece short > 没收到 配件 补发
不爱玩, 不爱吃, 不爱穿, 玩不来, 家里有了, 家里已经有, 重复了, has one already, never plays, doesnt play, lost interest in > 退货
直接寄给, 直接送给, 寄给朋友, 寄给他, 寄给她, 寄给我妈, send it straight to, send it directly, direct to my friend > 礼物 改地址 贺卡
给学校买, 给单位买, 买一批, 要一批, 采购, 我们园, 我们学校, 我们公司要, for our school, for our nursery, for the nursery, a batch > 批发 公司 优惠
referral, referred, sick note, gp, from my gp, paper from, doctors paper, without seeing a doctor, 转诊, 转诊单, 医生证明, 开单 > 处方药 证件 医生
out by 0, be out by, take off work, off work for, time off, 请多久假, 要请假吗, 耽误多久, 多久出来 > 多久
sports stuff, sports clothes, comfortable clothes, gym clothes, pictures from the hospital, 片子, 拍的片, 病历带, 穿宽松 > 材料 着装
is once enough, once enough, how many visits, until its better, every day, twice a week, 一次够, 几次见效, 做几次, 来几趟 > 多少次 下次 效果
what do i pay myself, pay myself, privately insured, private patient, publicly insured, 自己付多少, 自己要出, 能不能报 > 保险 价格
overslept, slept in, forgot my, forgot the appointment, forgot about, missed my appointment, 睡过头, 睡过了, 忘了去, 忘记去, 错过预约 > 请假 取消 手续费
pay anyway, still have to pay, charge me anyway, pay even if, 还要付钱吗, 没去也要, 不去也要, 照样收 > 手续费 取消 价格
cant leave the house, cant leave my bed, is in bed, bedridden, housebound, cant get out, 下不了床, 出不了门, 卧床, 瘫痪 > 上门 残疾
all tight, tense, relax, unwind, de-stress, stressed, knots in my, 放松一下, 太累了, 全身紧, 好紧 > 按摩
again please, want her again, want him again, rather have a man, rather have a woman, always someone different, 老换人, 每次不一样 > 换老师
something for steak, goes with fish, goes with, with cheese, serve with, having salmon, 配牛排, 配鱼, 配海鲜, 配什么菜, 下酒 > 推荐 适合
vineyard, wine tasting, tasting, tastings, brewery tour, factory tour, visit the factory, 品酒, 试喝, 参观工厂, 酒庄 > 试吃 门店 参观
go bad, goes bad, gone bad, still ok, opened on, opened last, found one from, from 20, 放坏, 打开了几天, 开了瓶, 几几年的 > 保质期
only want two, only want one, just two, just one, just want one, a single one, 只要两瓶, 只要一件, 就要一个, 单瓶 > 最少 运费 批发
glass everywhere, box is wet, box was wet, parcel is wet, all wet, in shards, leaking out, 盒子湿, 箱子湿, 全是玻璃, 流出来 > 坏了 补发
animal stuff, animal products, gelatine, sulphites, sulfites, additives in, lactose in, 动物成分, 明胶, 含硫, 有没有添加 > 成分 素食 过敏原
have to drive, im driving, driving later, driving home, designated driver, 要开车, 开车来的喝, 开了车, 不喝酒, 不能喝酒 > 饮料 无酒精
im expecting, im pregnant, while pregnant, 怀着, 怀着孕, 要当妈, 坐月子 > 孕妇
im 17, im 16, im 15, im 0, nearly 18, under 18s, still 17, 差几个月成年, 没满十八, 未满十八 > 年龄 证件
for my boss, for a colleague, for my teacher, for my neighbour, for a wedding, for their wedding, 送领导, 送邻居, 送医生, 送同学 > 礼物
tastes horrible, tastes awful, tastes strange, tastes funny, tastes like, smells like, like a wet dog, 味道怪, 怪味, 口感不对, 喝着不对 > 味道 投诉 退货
滑一天, 玩一天, 玩一次, 只玩一小时, 只滑两小时, 只用两小时, 两小时票, 半天票, 不玩也要, 陪同要, 不滑的, 只看不玩, just watching, only watching > 门票 价格
找个人教, 有人教, 谁来教, 教不教, 带教, 学会要几天, 怕摔, 怕学不会, 胆小学, somebody to teach, someone teach me, afraid to fall > 老师 零基础 害怕
自己的板子, 自己的装备, 自己有, 我自己有, 用自己的, 手套, 护膝, 护具, 雪镜, 头盔, own skis, own board, own equipment, own gear, goggles, knee pads > 自带 设施 出租
没车咋去, 没车怎么, 不开车怎么, 从市里, 从市区, 防滑链, 山路, 路好走吗, no car, without a car, snow chains, is the road > 地址 地铁 停车
专门的地方, 小孩专区, 放那儿, 放你们那儿玩, 自己去玩, 家长可以走, drop the kids, leave the kids, leave my son, leave my daughter > 儿童区 孩子
摔了谁管, 摔伤, 出事谁, 有人救, 救护, 医务室, 有医生吗, who helps if, first aider, is there a doctor, somebody falls > 受伤 紧急 保险
雪太大, 风太大, 缆车停, 停运, 停开, 关闭吗, 封路, 不开放, 天气关, lift closed, lifts closed, closed because, too much snow > 天气 取消 营业时间
带泡面, 泡面, 方便面, 热水有, 有热水, 开水, 接热水, 微波炉热, 加热饭, hot water for, heat up my, instant noodles > 午餐 自带 设施
想玩两天, 玩两天, 不想赶回, 太晚回不, 住一晚, 过个夜, 住哪, 住的地方, 朋友住哪, 外地来的, stay over, stay the night, where can we sleep, sleep there > 住宿 房间 酒店
泡温泉, 温泉, 汗蒸, 汤池, hot spring, hot tub, thermal bath > 按摩 设施
what shall i send, what should i send, shall i send, threw away my bills, threw away, rent contract, bank statements, 发什么给你, 要发什么, 单据丢了, 没留单据 > 材料 收据
am i too late, too late for, until when, last day, last date, forgot the last, by what date, 来不来得及, 过期了还能办, 截止到, 最晚哪天, 还赶得上 > 报名 什么时候 延迟
do i get anything, anything back, get something back, what will i get, how much back, 能退多少, 能拿多少, 能拿回 > 退款 价格
nothing on my account, nothing yet on, nothing came, havent been paid, 账上没有, 卡里没收到, 还没打给我 > 到账 退款
got a letter, this letter, dont understand this letter, letter says, they want 0, want 0 from me, 收到一封信, 收到通知, 催我交, 让我交 > 通知 付款 说明书
come to your office, have to come in, come in person, in person, do i have to come, live abroad, from abroad, 要本人去, 亲自去, 本人到场, 人在国外, 不在国内 > 网课 线上 替别人
starting a business, started a business, own business, my own shop, freelance, payroll, we have 0 people, employees, 刚开公司, 开了个店, 给员工发 > 公司 会计 注册公司
who reads my, who sees my, tell my boss, tell my wife, tell my parents, show it to, 别告诉我, 告诉我老板, 谁会看, 给谁看 > 隐私 保密
just divorced, got divorced, had a baby, got married, newly married, just married, widowed, 刚离婚, 刚结婚, 刚生了, 生了二胎, 结了婚 > 婚礼 修改订单
两百来人, 几十个人, 几十号人, 0来人, 0多号人, 亲戚几十, 坐得下, 坐不坐得下, 0桌, 二十桌, 多少桌, how many tables, 0 tables > 几个人 容量 场地
现场瞧瞧, 瞧瞧, 瞅瞅, 过去瞅, 去瞧瞧, 我俩过去, 我们过去看, 有视频没, 有照片看, have a look round, pictures of the room, photos of the > 看房 参观 预约
留住日子, 占日子, 定日子, 改日子, 换日子, 日子定了, 订日期, hold the date, keep the date, save the date, reserve the date > 押金 预约 改期
喜糖, 喜烟, 自己买的白酒, 自己准备, 自备, 自己带的, 自己找, 自己请, 外面请, own dj, own band, own caterer, bring our own > 自带 规矩
花是真, 真花假花, 灯光, 背景板, 舞台, 想要粉色, 主题, 婚庆公司, real flowers, colour theme, stage, backdrop, lights for the > 布置 鲜花
菜好不好, 先尝尝, 尝菜, 换两个菜, 换个菜, 加个菜, 菜单能改, change the menu, swap a dish, taste the menu, try the food > 试吃 菜单
在哪换衣服, 换衣服的地方, 补妆, 几点能进场, 几点进场, 提前进场, 早点进去布置, get changed, somewhere to change, get in to set up > 化妆 入住 设施
有没有棚, 棚子, 遮雨, 遮阳, 雨棚, 室内备用, if it rains, under cover, covered area, marquee, tent for > 天气 户外
大巴停哪, 大巴, 都开车来, 好多车, 十几辆车, coaches, several cars, everybody drives, guests drive > 停车
只送到楼下, 送到楼下, 给送上去, 搬上去, 扛上去, 抬上去, 送进门, only to the kerb, to the front door, carry it up to > 送货 电梯 重物
晚几天再送, 晚点再送, 先别送, 过几天送, 推迟送, 早点送, deliver later, later delivery, dont deliver yet, not deliver it yet > 修改订单 改期 送货
跟图片差, 和图片差, 差好多, 差太多, 跟想象, 颜色差, 实物差, nothing like the, not like the picture, differs from > 退货 颜色
做到顶, 到顶, 做满, 贴墙, 嵌入, 量身做, 按我家, up to the ceiling, wall to wall, built-in, fits the wall > 定制 尺寸
套子能拆, 能拆吗, 拆不拆, 能拆下来, 外套能洗, covers off, cover come off, covers come off, take the covers > 清洗
老往下滑, 往下滑, 老滑, 夹得疼, 夹耳朵, 压鼻子, 勒, 磨脚, 硌, slides down, sliding down, pinches, rubs, presses on > 尺寸 维修 眼镜腿
掉了一颗, 掉了一个, 掉颗螺丝, 螺丝掉, 螺丝松, 螺丝没, lost a screw, screw fell, screw came > 维修 坏了 配件
看着歪, 看着晕, 戴着晕, 戴着疼, 不适应, 穿着疼, 不舒服, feel dizzy, makes me dizzy, gives me headaches, uncomfortable > 适合 重做 投诉
`
