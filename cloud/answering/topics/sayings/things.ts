/** What customers say about things they have or want, and what they want to know by it. */
export const things = `
用了没几天, 用了0天, 用了0个月, 没用多久, 才买0, 才用0, 突然坏了, 突然不, 自己坏了, 莫名其妙坏, 又坏了, 又不行了 > 保修 坏了 维修
after 0 weeks, after 0 months, after a month, only 0 months old, just died, gave up, packed up, conked out, broke again > 保修 坏了 维修
broken already, not even 0, still new, stopped after, hasnt worked since, no longer works, on the blink > 保修 坏了 维修
晃, 摇晃, 晃动, 摇摇晃晃, 不稳, 不平, 响, 咯吱响, 吱呀, 吱吱, 塌陷, 塌, 有坑, 凹了, 鼓起来, 裂了, 裂开, 掉漆了, 起皮 > 坏了 维修 保修
wobble, wobbling, creaks, creaking, creaky, sagging, saggy, sags, uneven, not straight, comes off, coming off, fell out > 坏了 维修 保修
came out of, popped out, gone dark, burnt out, bent out of shape, crooked, lopsided, lost a screw, screw loose > 坏了 维修 保修
踩坏, 坐坏, 压断, 坐断, 摔地上, 摔了一下, 被狗咬, 狗咬坏, 猫抓, 猫抓坏, 孩子画, 被孩子 > 坏了 维修 赔偿
trod on, sat on them, dog ate, dog chewed, cat scratched, kid drew, dropped them, ran over > 坏了 维修 赔偿
能修好吗, 值得修, 修一下, 修一修, 修多少钱, 修要多少, 修贵吗, 不如买新, 帮看看, 哪里修, 拿来修, 拿过来修 > 维修 价格
worth repairing, worth fixing, sort it out, put it right, get it going, look at my, straighten it, glue it, solder > 维修
保几年, 几年保, 保多久修, 坏了管吗, 坏了怎么办, 坏了赔吗, 坏了找谁, 管修吗, 免费修吗, 包不包修 > 保修 维修
if it breaks, if it stops, when it breaks, years of guarantee, still covered, covered if, free repair, repair for free > 保修 维修
怎么弄啊, 咋弄啊, 怎么搞, 不知道怎么用, 不会操作, 第一次用, 哪个键, 按哪个, 按哪里, 怎么打开, 怎么开机, 怎么关机, 怎么调节 > 说明书
how do you use, which button, what button, how to turn, how do i open, how do i turn on, how do i switch, how do i set > 说明书
cant figure out, cant work out, dont understand how, step by step, walk me through, explain how, lost the manual > 说明书
说明书丢了, 没有说明书, 没说明书, 说明书没了, 看不懂说明, 图纸, 电子说明书 > 说明书
自己装吗, 自己能装, 自己组装, 谁给装, 给装吗, 管装吗, 包装不包装, 装一下多少, 装不上, 装不好, 手残, 没工具 > 安装
do i build it, build it myself, build it for me, put it up, put it together, come assembled, comes assembled, flat pack > 安装
flatpack, ready assembled, hang it, hang them, help building, tools do i need, drill into, two left hands > 安装
放得进, 放不进, 搬得进, 进得去门, 进门, 进不了门, 过不了门, 上不了楼, 楼道窄, 门窄, 电梯小, 电梯进, 塞得下 > 尺寸 送货 电梯
through the door, through my door, narrow stairs, narrow door, into the lift, fit up the stairs, get it upstairs > 尺寸 送货 电梯
small room, tiny flat, tiny room, small kitchen, small space, corner, how deep, how high, how wide, how long is the > 尺寸 占地方
小户型, 房间小, 屋子小, 地方小, 放得下吗, 多宽多高, 长多少, 宽多少, 高多少, 深度, 量一下 > 尺寸 占地方
多重啊, 几公斤, 能坐多重, 能承多少, 压不压得住, 胖子能, 0斤能, 结不结实, 会不会塌 > 重量 质量
hold my weight, carry how much, hold 0 kilos, hold how much, for heavy people, strong enough, im a big guy > 重量 质量
什么木头, 真木头, 是不是实木, 什么皮, 是不是真皮, 什么布, 什么棉, 里面填, 填充, 什么做, 是塑料吗, 橡木, 松木, 胡桃木 > 材质
real wood, solid wood, solid oak, real leather, genuine leather, whats it made, whats inside, filling, stuffed with, walnut, veneer > 材质
有没有毒, 有毒吗, 有味道, 味道大, 有气味, 刚装好有味, 刺鼻, 油漆味, 宝宝能用, 孕妇能用, 环保吗, 几级环保 > 味道 环保 安全
smells, smells of, strong smell, chemical smell, fumes, harmful for, safe for babies, safe for my baby, safe for kids > 味道 环保 安全
弄脏了, 沾上, 洒了, 洒上, 洒到, 滴上, 酱油, 尿了, 尿床, 猫尿, 画上去, 画花了, 圆珠笔, 口红印, 油点, 怎么去掉, 去不掉 > 污渍 清洗
red wine, spilled wine, wine on, coffee on, juice on, pee, peed, urine, pen marks, crayon, chocolate on, get it out, got dirty > 污渍 清洗
能水洗, 能机洗, 能扔洗衣机, 可拆洗, 拆下来洗, 拆洗, 用什么擦, 用什么洗, 用酒精擦, 多久洗一次, 多久换一次 > 清洗
take the cover off, removable covers, throw it in the wash, in the washing machine, wash it, wash them, wipe it, what do i clean > 清洗
gets dirty, easy to clean, keep it clean, look after it, look after them, care for it, oil it, wax it > 清洗
会掉色, 会褪色, 会缩水, 会变形, 会起球, 会生锈, 会坏吗, 能用几年, 能用多久, 用多长时间, 耐用吗, 耐造 > 质量 多久
last for years, years does it last, years will it last, how long do they last, hold up, durability, well made, cheaply made > 质量 多久
怎么放, 放冰箱吗, 要放冰箱, 常温放, 放车里, 晒太阳, 太阳晒, 放太阳下, 怕热, 怕潮, 受热, 阴凉, 开封后, 打开后能 > 保质期
in the fridge, in the freezer, in a hot car, left in the car, in the sun, once opened, after opening, keep cool, keep dry > 保质期
过期没, 过没过期, 快过期了, 过期了能, 去年的, 日期到, 放了一年, 放了很久, 还能吃吗, 还能用吗, 还能喝吗 > 保质期 过期
still good, still ok to, still safe to, past the, from last year, been lying around, old stock, still use it, too old to > 保质期 过期
别的颜色, 有黑的, 有白的, 有红的, 有没有黑, 有没有白, 颜色全吗, 实物颜色, 颜色深, 颜色浅, 绿的, 蓝的, 灰的, 粉的, 黄的 > 颜色
in black, in white, in red, in blue, in green, in grey, in pink, other colour, which colours, come in, comes in, shade, darker one > 颜色
turquoise, navy, burgundy, cream colour, ivory, orange one, 橙色, 卡其, 藏青, 酒红, 墨绿 > 颜色
配什么, 搭什么, 怎么搭, 搭不搭, 显瘦, 显白, 适合我, 适合圆脸, 脸大, 脸圆, 脸型, 显老, 显年轻 > 推荐 适合
suits me, suit my face, round face, small face, big nose, look good on, look good with, goes with my, what style > 推荐 适合
哪款卖得好, 哪个性价比, 性价比, 选哪款, 哪个值得, 值得买, 两个选哪, 纠结, 选择困难, 不懂怎么选, 不懂, 外行 > 推荐 区别
worth it, worth the money, worth buying, value for money, cant decide, torn between, which do i take, which would suit > 推荐 区别
what do most people, no clue, dont know which, dont know what to, dont know much about, what kind should, best value > 推荐 区别
有便宜点的, 便宜的款, 入门款, 低端, 高端, 最便宜的, 最贵的, 最好的, 顶配 > 价格 推荐 型号
cheapest one, cheapest you have, entry level, high end, top of the range, best you have, something cheaper > 价格 推荐 型号
配得上, 配套吗, 能配吗, 通用, 适配, 接得上, 接上, 插得上, 和我的, 跟我的, 老款能用, 能装我 > 适合 型号
fits my, fit my, work with my, works with my, connect to my, go with my, for my model, for older models > 适合 型号
真的假的, 不会是假, 别是假, 怕买到假, 怕假货, 哪进的货, 进货渠道, 有授权, 是新的吗, 不是二手, 翻新的吧 > 正品
not fake, real deal, real or fake, fakes, is it new, are they new, where do you get them, second-hand ones > 正品
单买一个, 单独卖, 只要一个, 只买一个, 少个螺丝, 螺丝掉了, 丢了一个, 弄丢一个, 再配一个, 补配, 配一个 > 配件 补发
just one of, only the, just the, one screw, lost one, lost a part, lost a piece, need a new one of, get another one > 配件 补发
费电, 费不费电, 一天几度电, 一个月多少电, 耗电吗, 省不省电, 费油, 费水 > 省电
use much power, use a lot of, uses a lot, power hungry, running costs, cost to run, economical > 省电 加油
吵不吵人, 声音大吗, 响不响, 有声音, 晚上用吵, 吵到邻居, 吵到孩子 > 声音
make a noise, makes a noise, make noise, hear it, is it quiet, wake the baby, disturb > 声音
充满要多久, 充一次, 能用几个小时, 能跑多远, 跑多少公里, 一次能跑, 充电口, 带充电器, 配充电器 > 电池
hours on one charge, one charge, on a charge, full charge, charge take, with a charger, run on batteries, flat after > 电池
里面有啥, 有什么东西, 都包括, 包括哪些, 送配件, 带不带, 配不配, 都有哪些 > 包含
whats in the, in the box, do i get a, come with a, comes with a, do you get, is everything included, all included > 包含
`
