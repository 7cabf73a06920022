/** What customers plan or worry about, and what they want to know by it. */
export const plans = `
sign me up, sign up with, become a customer, become your customer, switch to you, change to you, join you, 想加入你们, 转到你们 > 报名 注册 流程
leave you, leaving you, going elsewhere, old provider, old supplier, current provider, tell my old, 原来那家, 换一家 > 取消 流程
when does it start, start next, start on the, start from, begin next, from when, 什么时候开始, 几号开始, 从哪天开始, 几号开课 > 什么时候 多久
everything is dark, no light, lights out, lights went, street is dark, candles out, 全黑了, 灯全灭, 整栋楼没电, 整条街没电 > 停电
cut me off, cut off, disconnect me, switch me off, 断我电, 停我的, 会不会停 > 停电 付不起 余额
coal, nuclear, wind power, solar power, hydro, renewable, renewables, climate, co2, carbon, 煤电, 风电, 清洁能源, 低碳 > 环保
lost my job, lost his job, out of work, cant pay that, cant pay it, behind with, more time to pay, 0 more weeks, 丢了工作, 被裁 > 付不起 分期
owe me, you owe, paid too much, overpaid, money left, credit left, in credit, 多交了, 多付的, 欠我, 还欠我 > 退款 到账
twice as much, so much more, used nothing, hardly used, cant be right, that cant be, 不可能这么多, 哪用了这么多, 翻了一倍 > 价格 扣钱 涨价
enter the numbers, type in, fill it in where, where do i enter, where do i put, in which field, 在哪填, 填哪里, 输在哪 > 说明书 网站
take it with me, take my contract, keep my contract, move my contract, 带着走, 合同还能用 > 搬家 转让 合同
flat is only ready, not ready until, keys a week later, get the keys later, in between flats, 新家还没好, 房子还没好, 中间几天 > 存放 仓库 改期
keep it for a while, somewhere to keep, somewhere to put, leave it with you, hold on to my, 没地方放, 暂时放, 先放你们 > 存放 仓库
clear out, empty the house, empty the flat, house clearance, throw away, throw out, get rid of, rubbish removal, 清空, 全扔了, 清房子 > 垃圾 旧的
take apart, take it apart, dismantle, dismantles, dismantled, take down, disassemble, 拆开装, 拆装, 拆下来, 拆掉, 拆卸, 重装, 重新装 > 安装
hang up, put up a shelf, mount a, lamps up, put up lamps, 挂画, 挂起来, 装灯 > 安装
something to pack, wrap the glasses, pack my books, cartons, crates, 打包用的, 拿什么装, 装书 > 包装
narrow street, no space in front, space in front, reserve a spot, permit, block the road, 停不下, 楼下停不了, 门口没地方 > 停车
can you do it this, is tomorrow possible, possible tomorrow, possible today, how early do i, how soon can you, 来得及做, 排得上吗 > 预约 提前 加急
short notice possible, still possible, do it tomorrow, do it today, today still, 今晚要, 今天晚上要, 明早要, 现成, 现成的, 有现成 > 提前 加急 现货
since the move, since you, after you were, after your visit, after the repair, you were here, 你们走后, 你们来过, 修完又, 弄完之后 > 坏了 赔偿 投诉
grand piano, upright, safe weighs, marble, heavy things, pool table, aquarium, 三角琴, 立式钢琴, 保险箱, 鱼缸搬 > 重物 钢琴
for 0 people, 0个人吃, 两个人吃, 一家人吃, 多大够, 多大合适, 多少够, 够吃吗, feeds how many, big enough for > 几人份 够不够 尺寸
血糖, 控糖, 减糖, 减肥能, 怕胖能, 不能吃甜, 糖友, sugar levels, watching my sugar, cant have sugar > 低糖 糖尿病
walnuts, almonds, hazelnuts, pistachio, sesame, soy, celery, 核桃, 杏仁, 腰果, 榛子, 芝麻, 大豆, 花生酱, 含不含蛋 > 过敏原 坚果
奥特曼, 卡通, 公主款, 迪士尼, 印照片, 印上去, 把照片印, 照着做, 按这张, 按图, cartoon, superhero, princess, with a photo on > 定制 图片
出炉, 几点烤, 什么时候烤, 刚做的, 当天的, 昨天的, 会坏吗, 能放到, still warm, baked when, made when, yesterdays > 新鲜 保质期
茶歇, 下午茶会, 公司活动, 年会用, 一百个, 几百个, 订一百, 订很多, 大批, for 100 guests, office event, for an event > 批发 宴席
finger, fingers, 手指细, 手指粗, 手指, 戴不进, 戴不上, 掉下来, 老掉, 太松了, too loose on, falls off, wont go on > 尺寸 改圈口
镀金, 镀银, 纯金吗, 纯银吗, 足金吗, 合金吗, gold plated, plated, solid gold, sterling, karat > 正品 材质
手工费, 加工费, 工费, 制作费, 设计费多少, making charge, labour cost > 价格 人工
发黑, 没以前亮, 不亮了, 没光泽, 洗澡要摘, 碰水, 碰香水, lost its sparkle, wear it in the shower, wear it swimming > 清洗 防水
耳洞, 打耳洞, 耳夹, 发炎了, 化脓, 流脓, pierce my ears, pierced ears, clip-ons, infected, gets infected > 纹身 首饰 疼
求婚, 准备求婚, 要求婚, 表白, 给她惊喜, 纪念日送, propose to, proposing, pop the question, for our anniversary > 生日 礼物 包场
一万块, 几千块, 预算一万, 0块能买, 0千能买, 0以内的, what do i get for 0, what can i get for 0, for 0 euros > 价格 推荐
不知道她, 不知道他, 她不知道, 偷偷量, 她的尺寸, dont know her size, dont know his size, find out her size > 尺寸 推荐
挂了, 没考过, 考不过, 没通过, 又挂, 再考一次, 重考, flunked, failed again, take it again, second try, third attempt > 考试 补考
多久能拿, 暑假能学完, 学完要, 能学完, 最快几个月, done by summer, finished by, fastest way > 多久 课程
戴眼镜能, 我戴眼镜, 色弱, 色盲, 近视能, 视力不好能, i wear glasses, colour blind, bad eyes, with glasses > 眼睛 规则
外地户口, 外地人, 没有居住证, 不是本地, 外地身份证, not from here, not a resident, non-resident, other nationality > 证件 材料 规则
训练场, 练车场, 场地远, 太远了, 好远, 住得远, 住得有点远, 离得远, far out, live far, quite far, bit far > 地址 附近 接送
去外地, 去外地工作, 调去外地, 要搬走, 离开这个城市, 毕业走, moving away, leaving town, leaving the city, new job in > 取消 转让 退款
周末练, 周末能练, 晚上练, 一天练多久, 平时上班, 只能周末, practise on weekends, evenings only > 周末 晚上 课表
flight lands, land early, landed early, land late, plane lands, arrive earlier, arrive later, 早到了, 提前落地, 晚落地 > 延误 迟到
cant see anyone, nobody here, no one here, no driver, where is the driver, cant find him, 没看到人, 没人接, 司机呢, 司机在哪 > 联系方式 地址 集合
six cases, big cases, many bags, lots of luggage, lots of bags, surfboard, skis, golf clubs, room for a pram, 箱子多, 好多行李 > 行李 容量
trip is off, not flying, not travelling, dont need the ride, ride any more, dont need it any, 不飞了, 不出门了, 不用接了 > 取消 退款
dollars ok, euros ok, pay in dollars, pay in euros, pay the driver, company account, on account, 月结, 挂账, 记公司 > 付款 公司
still in your, in your car, in your taxi, found an umbrella, found a jacket, found my, jacket there, 伞忘拿, 掉了个, 耳环掉, 落车上 > 丢失
0 oclock early enough, early enough, when do i have to leave, when should i leave, be there how early, 几点出发, 几点走, 提前多久到 > 提前 什么时候
is it more at night, more at night, night rate, weekend rate, more on sundays, 晚上贵吗, 夜里加钱, 周末贵吗, 节假日加价 > 价格 涨价 夜间
有座吗, 后排, 后面的位置, 沙发座, 坐一起, 坐一块, 情侣, 中间位置, back seats, love seat, next to my > 座位
学生票, 儿童票多少, 老人票, 哪天便宜, 周几便宜, 半价日, student ticket, student tickets, which day is cheap, cheap days > 优惠 半价
末场, 最后一场, 最晚一场, 还有场次, 半夜能看, last showing, latest show, late show, any later > 夜间 什么时候 节目单
炸鸡, 火锅带, 榴莲, 臭豆腐, 味道大, 带奶茶, 带咖啡, 带外卖, takeaway inside, hot food, pizza inside > 自带 规矩
带俩娃, 三岁要, 0岁要, 几岁开始要, 一米几, 1米几, does a 0 year old, under 0s, do kids, kids pay, do children > 孩子 年龄 半价
round the block, have a ride, sit on it first, quick ride, short ride, have a spin, 骑一圈, 开一圈, 溜一圈 > 试用 试听
range, how far does, how far can, km with it, miles on a, one battery, 能骑多远, 能跑多少, 续航多少 > 电池 里程
squeaks, squeak, squeal, slipping, grinding noise, brakes, gears, makes a noise when, 吱吱叫, 掉链子, 跳齿, 刹不住 > 维修 故障
ready for spring, ready for winter, before summer, before winter, yearly check, once a year, 换季, 入冬前, 夏天前, 检查一下 > 保养 维修 价格
through work, my employer, employer pays, boss pays, company pays, leasing, lease it, salary sacrifice, 公司出, 单位出 > 公司 分期
which lock, what lock, lock it, safe from thieves, theft cover, 防盗, 怎么锁, 什么锁好 > 盗窃 开锁 保险
only for the weekend, just for the weekend, only need one for, just for a day, for a few days, borrow one, 只用一天, 就用两天, 借一个 > 出租 租车
outgrew, grown out of, too small now, growing fast, next size, 长得快, 穿不下了, 骑不了了, 长高了 > 孩子 尺寸 换货
turns 0, turning 0, nearly 0, almost 0, for a 0 year old, 快0岁, 刚满0, 马上0岁 > 孩子 年龄
`
