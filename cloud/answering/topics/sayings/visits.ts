/** What customers say about when, where and how they come. */
export const visits = `
几点能去, 几点可以来, 几点上班, 几点有人, 几点能进, 现在去行, 现在有人, 有人上班, 有没有人上班, 还有人吗, 晚上有人, 开到多晚 > 营业时间
anyone there now, open at the moment, open this, open late, open on, open at 0, opens at, closes at, till when, still there > 营业时间
after 0 pm, before 0 am, at 0 in the morning, after hours, come after work, come before work, out of hours > 营业时间 夜间
下了班, 下班才, 下班以后, 上班没空, 工作日没空, 只有晚上, 只有周末, 周末才有空, 晚上八点, 晚上九点, 早上七点 > 营业时间 周末 晚上
only at weekends, only on weekends, only have time on, only in the evening, only evenings, work until, work till > 营业时间 周末 晚上
大年, 年三十, 年初, 春节期间, 国庆期间, 清明节, 端午节, 中秋节, 元宵, 劳动节, 圣诞节, 放假吗, 过节, 长假, 小长假 > 节假日 营业时间
over christmas, xmas, over new year, new years eve, new year day, easter monday, national day, holiday monday, half term > 节假日 营业时间
关门以后, 关门了怎么, 下班后还, 半夜还, 凌晨还, 夜里还, 没人的时候还, 太早, 太晚 > 营业时间 夜间
when youre closed, when you are closed, youre closed, after you close, after closing, before you open, in the night > 营业时间 夜间
在啥地方, 哪个位置, 什么路, 哪条街, 几号门, 离我近, 最近的店, 最近的一家, 哪家店, 哪个店, 附近哪有, 有没有分店 > 地址 门店 附近
closest, nearest shop, nearest branch, nearest store, which branch, other branches, branch in, shop in, any in > 地址 门店 附近
where exactly, where abouts, whereabouts, what street, part of town, which part, send me the address, your location > 地址
找不着, 找不到路, 找不到门, 找不到入口, 到了然后, 到了怎么, 导航不到, 迷路, 走哪个门, 从哪进, 哪个门进, 哪个口 > 地址 入口
cant find you, cant find the, got lost, im lost, which entrance, which door, where do i go, where do we go, im here > 地址 入口
where do we meet, where do i find, where to find you, pick me up, meet you, get to the, landed, when i land, arrivals > 地址 机场 集合
从机场, 从火车站, 从车站, 下了飞机, 下了火车, 下飞机, 落地, 出了站, 到机场, 去机场, 机场怎么 > 机场 地铁 地址
from the airport, from the station, to the airport, to the station, off the plane, get from the > 机场 地铁 地址
坐什么车, 坐什么过去, 公交到, 地铁到, 地铁站, 几路车, 骑车去, 骑车过去, 打的, 滴滴, 出租车 > 地铁 地址
by tube, tube station, which line, which stop, which station, by bike, cycle there, uber, cab, public transport, without a car > 地铁 地址
开车去, 开车来, 开车过去, 车放哪, 车停哪, 有地方停, 停得下, 好不好停, 能停车, 停车贵, 停车收费, 电动车停哪 > 停车
driving there, drive there, drive to you, coming in the car, where can i park, put my car, put the car, leave my bike > 停车
parking spot, parking spots, parking spaces, place to park, underground parking, multi-storey, bike rack > 停车
要带什么, 带点什么, 得带什么, 用带, 不用带, 带不带, 要不要带, 需不需要带, 空手来, 要准备, 提前准备 > 材料 准备什么 注意事项
bring with me, take with me, have with me, bring with us, do i have to bring, anything to bring, have to have with > 材料 注意事项
没带身份证, 没带证件, 忘带证, 身份证没带, 身份证丢, 护照丢, 证件过期, 驾照过期, 驾照丢, 电子身份证, 电子证, 照片行 > 证件
forgot my id, dont have my id, no id, without id, without a passport, passport copy, photo of my passport, id on my phone > 证件
licence from, licence valid, foreign licence, international licence, us licence, uk licence, only have a paper > 驾照 证件
穿什么去, 穿啥, 穿什么合适, 穿拖鞋, 穿短裤, 穿牛仔, 要穿正式, 穿得正式, 穿运动鞋 > 着装 衣服
in jeans, in shorts, in trainers, in a suit, in flip flops, dress smart, formal, casual, black tie, how formal, dressed up > 着装 衣服
晚了几分钟, 晚到一会, 迟到几分钟, 迟到了怎么, 路上堵, 堵在路上, 赶不到, 要晚到, 飞机晚点, 火车晚点, 车晚点, 航班晚点 > 迟到 延迟
a bit late, bit late, minutes late, hour late, hours late, running late, im late, well be late, get there late > 迟到 延迟
train is delayed, train was late, flight is late, flight is delayed, flight delayed, plane is late, bus is late > 迟到 延迟
stuck in, traffic jam, traffic is, on my way, wont be on time, not make it by, not make it in time, be there by > 迟到 延迟
已经开始, 开始了还能, 开始后, 开始以后, 开场后, 开演后, 中途进, 半路进, 还让进, 还能进去 > 迟到 延迟
after it started, after the start, already started, has started, once it started, miss the start, missed the start > 迟到 延迟
let me in late, still get in, still come in, still go in, let in after, miss the beginning > 迟到 延迟
中间休息, 有休息, 中场休息, 休息几分钟, 歇多久 > 中场
is there a break, have a break, any breaks, breaks in between, pause in the middle, halfway through > 中场
几点完, 几点散, 几点结束, 什么时候完, 什么时候结束, 多长时间结束, 结束多晚, 结束得晚, 赶末班车 > 中场 多久 什么时候
when is it over, when does it end, when does it finish, how late does it, be over by, be finished by, home by, catch my train > 中场 多久 什么时候
会排队吗, 要排队, 排多久, 排长队, 现在多少人, 人多吗, 人多么, 前面多少人, 还要排 > 排队 等多久
long queue, queue long, long line, is it busy, how busy, packed, get crowded, avoid the crowds, wait outside > 排队 等多久
下雨还开, 下雨还办, 下雨去, 下雨了, 下大雨, 下雨天, 打雷, 下冰雹, 刮大风, 高温, 天太热, 天气差 > 天气
if it snows, thunder, thunderstorm, pouring, heavy rain, bad weather, heatwave, weather forecast, too windy > 天气
吃的能带, 带零食, 带水, 带饮料, 带瓶水, 带奶茶, 能吃东西, 能不能吃东西, 边吃边, 进去能吃 > 自带 午餐 规矩
bring food, bring snacks, bring a drink, bring water, bring a bottle, own snacks, own lunch, packed lunch, sandwiches in > 自带 午餐 规矩
eat inside, eat in there, eat something, something to drink, drinks inside, water bottle, food allowed, drinks allowed > 自带 午餐 饮料
有吃的吗, 有吃的, 有喝的, 里面有吃, 卖吃的, 卖水, 有餐厅, 有小卖部, 有咖啡 > 午餐 饮料
buy food, sell food, get food, get a coffee, get a drink, any food, is there food, place to eat, snack bar, kiosk > 午餐 饮料
拍张照, 拍视频, 录个像, 发朋友圈, 发抖音, 拍抖音, 直播行, 带相机, 能拍吗, 让拍吗, 可以拍吗 > 拍照 规矩
take a photo, take a picture, take some pictures, taking photos, take videos, film it, record it, film in, my camera in > 拍照 规矩
for instagram, for tiktok, post on, selfies, selfie stick, tripod > 拍照 规矩
行李放哪, 箱子放哪, 包放哪, 带着行李, 拖着箱子, 带行李箱, 拉杆箱, 外套放哪, 大衣放哪, 伞放哪, 头盔放哪 > 储物柜 行李
with a suitcase, with my suitcase, with luggage, with our luggage, with big bags, my bags, big bag, my coat, our coats > 储物柜 行李
my jacket, my umbrella, my helmet, my backpack, rucksack, drop my bags, drop our bags, check my coat, hang up > 储物柜 行李
掉你们那, 丢在你们, 落你们, 拉在你们, 忘你们那, 忘拿了, 有没有看到我, 有没有捡到, 有人捡到, 是不是忘在 > 丢失
left at yours, must have left, think i left, might have left, still on my seat, still at your, anybody found, anyone found > 丢失
handed in, someone hand in, find a phone, found a phone, lost a, lost an, dropped my, lost it there > 丢失
坐哪, 坐哪里, 坐前面, 坐后面, 好位置, 位置好, 视线好, 看得清, 挨着坐, 坐在一块, 能选位, 自己选座 > 座位
where do we sit, where do i sit, best seats, good seats, good seat, see well, seats together, next to each, choose my seat > 座位
pick my seat, front seats, balcony seats, stalls, upstairs seats, at the front, at the back, leg room, legroom > 座位
冷不冷里面, 里面冷, 里面热, 有空调吗, 有空调, 有暖气吗, 开空调, 开暖气 > 空调热 空调 暖气
is there air, air con, air conditioned, stuffy, cold inside, warm inside, hot inside > 空调热 空调 暖气
看一眼, 看看实物, 看实物, 摸一摸, 亲眼看, 去店里看, 坐一坐, 躺一躺, 先感受, 能试吗, 试试效果, 可以试吗 > 门店 试用 试听
see it before, see it first, see them first, see it in real, in real life, touch it, feel it, sit in it, lie on it > 门店 试用 试听
come and try, try it at, look at them, on display, see one, view it, have one there, anywhere i can see > 门店 试用 试听
出国用, 去国外, 开到国外, 带出国, 跨境, 过境, 出省, 开到外省, 跨省, 过海关, 国界, 边境 > 国外
crossing the border, cross the border, over the border, across the border, border, other countries, leave the country > 国外
go to france, go to spain, drive to, take it to, with it to, to another country, outside the country, continent > 国外
`
