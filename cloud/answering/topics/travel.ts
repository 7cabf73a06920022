/** Staying somewhere, eating and going out. */
export const travel = `
天气 下雨 气温 下雪 下雨怎么办 下雨还 台风 刮风 太热了 雨天 天气不好 |
  weather, rain today, temperature, snow, if it rains, bad weather, rains, raining, storm, weather is bad, windy,
  snowing, rainy, forecast

海边 沙滩 大海 海景 海 | beach, sea, ocean, seaside, sea view

景点 好玩 逛 旅游 游玩 游览 玩的 攻略 | sights, sightseeing, attraction, things to do, tour, visit, tourist

机场 接机 接送 航班 飞机 机票 送机 机场巴士 登机 登机牌 值机 转机 头等舱 经济舱 升舱 |
  airport, flight, shuttle, transfer, plane, flights, boarding pass, boarding, online check-in, terminal, airline,
  business class, economy, upgrade my seat, layover

酒店 宾馆 旅馆 民宿 客栈 旅店 前台 青旅 度假村 旅社 |
  hotel, hostel, inn, guesthouse, hotels, resort, lodge, b&b, bed and breakfast, motel, guest house

入住 办理入住 登记 进房间 住进 住店 到店 晚上到 半夜到 凌晨到 很晚到 提前入住 自助入住 密码锁 |
  check in, check-in, checkin, arrival time, get into the room, late arrival, arrive late, arrive at night,
  arriving late, early check-in, get in late, self check-in, key box, move in

~ 退房 离店 晚点走 最后一天 晚退 延迟退房 |
  check out, check-out, checkout time, leave the room, leaving, late checkout, late check-out, last day, move out

~ 房间 客房 房型 标间 大床房 套房 单人间 双人间 住一间 | room, suite, double room, single room, bedroom, rooms

~ 加床 床型 双床 大床 婴儿床 小床 儿童床 沙发床 榻榻米 折叠床 |
  extra bed, bed, twin beds, beds, cot, crib, sofa bed, folding bed, bunk beds, twin, double bed, queen bed,
  king bed, baby bed

住宿 宿舍 住校 留宿 过夜 公寓 | accommodation, dormitory, stay, lodging, place to stay, stay the night

会议 会议室 开会 会议厅 宴会 场地 | meeting, conference, meeting room, conference room, venue, event, banquet

签证 出国 移民 拒签 出签 递签 签 办签证 |
  visa application, immigration, embassy, visa, visas, visa refused, consulate, entry permit, residence permit,
  work permit, a visa, my visa, get a visa, visa for

浇水 缺水 多少水 | water, watering, thirsty, dry

肥料 施肥 营养液 | fertiliser, fertilizer, plant food, feed, nutrients

换盆 换土 土 泥土 | repot, soil, bigger pot, earth

旅游团 跟团 行程 线路 自由行 旅行 团 一日游 出团 成团 拼团游 私人定制游 报团 出发 集合 集合地点 当地 地接 旅行社
  行程安排 观光 出海 浮潜 |
  tour, trip, itinerary, travel, package tour, group tour, tours, excursion, excursions, boat trip, day trip,
  meeting point, meet, set off, departure, departures, depart, leave from, travel agency, snorkelling, hike, hikes,
  safari

延误 改签 误机 误车 错过了车 错过飞机 晚点了 赶不上车 赶不上飞机 取消航班 没赶上 |
  delayed flight, rebook, missed my flight, delayed, delay, missed my train, missed the bus, missed my connection,
  cancelled flight, rebooked, later train, another train, another flight, miss my flight

空房 满房 客满 还有房 有位子 满了 | free rooms, fully booked, vacancy, vacancies

毛巾 洗漱 拖鞋 吹风机 牙刷 | towel, towels, toiletries, slippers, hairdryer

被子 枕头 床单 | blanket, pillow, sheets

设计 效果图 不会设计 帮设计 帮我设计 排版 做图 模板 设计费 |
  design, drawing, can you design, design it for me, no design, template, layout for me, graphic designer, designer,
  cant design

露营 帐篷 营地 房车 篝火 扎营 生火 |
  camping, campsite, pitch, tent, caravan, campervan, campfire, motorhome, hookup, rv, barbecue area

救生衣 晕船 晕车 恐高 会游泳吗 不会游泳 怕水 |
  life jacket, seasick, sea sick, motion sickness, afraid of heights, cant swim, non-swimmers, swim well

钟点房 休息几个小时 睡个午觉 小时房 | by the hour, few hours, for an afternoon, day room
`
