/** Where things are and how one gets there. */
export const places = `
地址 位置 在哪 在哪里 哪里 在什么地方 哪条路 怎么走 怎么去 几号楼 哪儿 坐标 定位 路线 怎么过去 怎么过来 怎么找到
  找你们 哪个地方 怎么到 具体位置 导航 在哪个区 在哪座城市 地图 哪栋 哪层 哪里找 你们在 你们那 贵司 |
  address, where, location, located, directions, get there, find you, how to get to, get to you, reach you,
  come to you, how to find, map, street, where are you, where is your, which street, find us, directions to, based,
  situated, postcode

~ 门店 实体店 线下 店里 店铺 分店 专卖店 到店 商场 专柜 线下店 体验店 旗舰店 展厅 到店里 店在哪 有店吗 有没有店
  能去看 现场看 实地 参观 看一看 先看看 来看看 考察 来玩 过来玩 来逛逛 过来看 去看看 |
  shop, store, branch, showroom, in person, offline store, outlet, shops, stores, see it in, look at it,
  come and see, physical store, visit your, high street, look around, visit you, take a tour, come by and see,
  come and look, have a look

~ 附近 周边 旁边 离得近 周围 远吗 多远 距离 几公里 走路多久 走过去 步行 走路 走多久 上班方便 交通方便 交通 出行
  去市区 进城 市中心 离市中心 |
  nearby, near, close to, around, how far, distance, far, next to, walk, walking distance, minutes from, kilometres,
  miles, on foot, commute, commuting, into town, city centre, downtown, centre of town, close by, far from,
  long way, minutes away

~ 地铁 公交 公交车 班车 坐车 火车 火车站 高铁 车站 路车 打车 怎么坐车 坐几路 哪站下 几号线 最近的站 轻轨 摆渡车 校车
  班车站 动车 大巴 长途车 轮渡 船 渡轮 邮轮 站台 车次 末班车 首班车 卧铺 硬座 直达 中转 换乘 |
  subway, metro, underground, bus, train, station, public transport, taxi, nearest station, which bus, by bus,
  by train, tram, stop, school bus, trains, buses, coach, ferry, ferries, boat, ship leaves, cruise, platform,
  last train, last bus, first bus, sleeper, direct train, connection to, change trains, timetable of trains,
  tram line, ride

停车 停车场 车位 泊车 停车费 开车 停哪 能停车吗 停车位 停车免费 停车费用 车停 好停车吗 停车方便吗 开车方便 能停几辆
  自驾过来 |
  parking, park, car park, garage, parking lot, parked, where to park, leave the car, leave my car, parking space,
  space for my car, parking fee, space to park, coming by car, by car, park nearby, street parking, valet parking,
  disabled parking

电梯 楼梯 几楼 楼层 上楼 0楼 0层 没电梯 没有电梯 有电梯吗 爬楼 |
  lift, elevator, stairs, floor, 0 floor, 0th floor, 0nd floor, 0rd floor, floor 0, no lift, no elevator, walk up

厕所 卫生间 洗手间 浴室 淋浴 洗澡 | toilet, bathroom, restroom, shower, bath

城市 北京 上海 广州 深圳 杭州 成都 南京 武汉 西安 重庆 天津 苏州 青岛 | city, town, towns, village, villages

办公室 写字楼 公司地址 | office, headquarters

座位 选座 靠窗 位子 坐一起 包厢 包间 前排 后排 中间的位子 连座 挨着坐 坐在一起 坐着 能坐 有座位吗 有地方坐 坐下 |
  seat, seats, window seat, table for, private room, sit together, back row, front row, aisle, sit next to, row,
  somewhere to sit, sit down, place to sit, seating

排队 人多 人少 拥挤 等位 高峰 等多久 要等吗 人多不多 挤不挤 忙不忙 人少的时候 加载 排队人数 前面几个人 |
  queue, busy, crowded, stand in line, peak hours, wait long, waiting, crowd, quiet time, less busy,
  when is it quiet, people ahead, ahead of me, my turn, number in line

储物柜 柜子 放哪 放东西 放在哪 保管 寄存东西 放包 存包 存东西 存衣服 存大衣 衣帽间 放外套 存行李 寄存柜 放手机
  放东西的地方 放哪里 |
  locker, storage, store my things, keep my things, lockers, keep my bag, leave my things, cloakroom, coat check,
  leave my coat, leave our coats, hang my coat, somewhere for my bag, store our bags, leave luggage, where do i put,
  where can i put, where do i leave, leave my stuff, my stuff, put my things

入口 出口 大门 前台 | entrance, exit, reception, front desk, gate

户外 室内 露天 | outdoor, indoor, outside, inside

风景 视野 窗户 朝向 海景 山景 江景 朝海 看日出 |
  view, window, scenery, sea view, ocean view, mountain view, balcony with, overlooking, facing the sea, nice view,
  sunrise, sunset

公交卡 月票 交通卡 老年卡 学生卡 一卡通 |
  travel card, railcard, monthly pass, monthly ticket, bus pass, season pass, student card
`
