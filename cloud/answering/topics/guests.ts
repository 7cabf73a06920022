/** Staying somewhere, eating and going out. */
export const guests = `
酒店 宾馆 旅馆 民宿 客栈 旅店 | hotel, hostel, inn, guesthouse

入住 办理入住 登记 进房间 住进 住店 | check in, check-in, checkin, arrival time, get into the room

~ 退房 离店 晚点走 | check out, check-out, checkout time, leave the room, leaving

~ 房间 客房 房型 标间 大床房 套房 单人间 双人间 住一间 | room, suite, double room, single room, bedroom, rooms

~ 加床 床型 双床 大床 | extra bed, bed, twin beds, beds

住宿 宿舍 住校 留宿 过夜 公寓 | accommodation, dormitory, stay, lodging, place to stay, stay the night

行李 寄存 存包 箱子 | luggage, baggage, suitcase, bags, leave my bag, bag

抽烟 吸烟 禁烟 无烟 吸烟房 | smoke, smoking, non-smoking, cigarette

会议 会议室 开会 会议厅 宴会 场地 | meeting, conference, meeting room, conference room, venue, event, banquet

天气 下雨 气温 下雪 | weather, rain today, temperature, snow

签证 出国 移民 | visa application, immigration, embassy

浇水 缺水 多少水 | water, watering, thirsty, dry

肥料 施肥 营养液 | fertiliser, fertilizer, plant food, feed, nutrients

换盆 换土 土 泥土 | repot, soil, bigger pot, earth

旅游团 跟团 行程 线路 自由行 旅行 团 一日游 | tour, trip, itinerary, travel, package tour, group tour

延误 改签 误机 | delayed flight, rebook, missed my flight

空房 满房 客满 还有房 有位子 满了 | free rooms, fully booked, vacancy, vacancies

毛巾 洗漱 拖鞋 吹风机 牙刷 | towel, towels, toiletries, slippers, hairdryer

被子 枕头 床单 | blanket, pillow, sheets

出差 外出 不在家 | away, business trip, travelling, not at home

设计 效果图 | design, drawing

测量 量尺寸 | measure, measuring, survey

设施 配套 设备齐全 有哪些服务 | facilities, amenities, equipment, services
`
