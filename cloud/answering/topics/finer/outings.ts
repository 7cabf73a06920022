/** What theatres, museums, parks, clubs, hotels, airlines and travel agents tell apart. */
export const outings = `
首映 排期 上映 演什么 今天放什么 有什么片 场次 下一场 末场 几场 | whats on, showtimes, what is playing, next showing, late showing, on tonight, playing tonight

排练 试镜 演员 主演 签名 合影 谁演 见演员 后台 | cast, actors, audition, auditions, autograph, meet the actors, who plays, stage door, backstage

年卡 季票 联票 通票 多次票 次卡 月卡 | season ticket, annual pass, day pass, multi-visit, ten visits, punch card, monthly pass

身高限制 多高能玩 刺激 过山车 害怕项目 心脏不好能玩 | height limit, how tall, rides, roller coaster, scary, tall enough to ride

喂食 动物表演 看动物 大熊猫 喂动物 海豚 企鹅 老虎 | feeding time, feed the animals, see the animals, pandas, penguins, dolphins, lions, petting zoo

讲解员 导览 语音讲解 带讲解 解说 | guided tour, audio guide, tour in english, somebody explains

纪念品店 礼品店 周边 买纪念品 | gift shop, souvenirs, merchandise, postcard

雪板 雪具 租雪具 缆车 雪票 滑雪课 滑雪教练 | ski hire, ski pass, lift pass, ski school, snowboard, ski lessons, slopes open

水上乐园 滑道 浪池 儿童池 泳圈 | slides, wave pool, water park, rubber ring, lifeguard

团课 课表 瑜伽课 动感单车 操课 约课 | group classes, class timetable, spin class, yoga class, book a class

私教 教练 一对一教练 请教练 | personal trainer, coach, trainer, one to one training

停卡 冻结会员 请假停卡 暂停会员 | freeze my membership, pause my membership, put my membership on hold

淋浴 更衣室 换衣服 洗澡 储物柜 毛巾 | showers, changing room, changing rooms, get changed, lockers, towels

场地 包场 租场地 订场 羽毛球场 篮球场 足球场 球场 | court, pitch, book a court, rent a court, hire the hall, football pitch

装备 租装备 球拍 球鞋 头盔 护具 | racket, rent equipment, gear, helmet, equipment hire, own equipment

值机 登机牌 选座 网上值机 登机口 提前多久到机场 | check in online, boarding pass, online check-in, gate, how early at the airport

手提行李 托运行李 行李额 超重 几公斤行李 行李尺寸 加行李 | hand luggage, cabin bag, checked bag, baggage allowance, extra bag, overweight

行李丢 行李没到 行李坏了 行李箱坏 | lost luggage, bag didnt arrive, bag is missing, suitcase damaged, baggage claim

航班取消 航班延误 改航班 改签 退机票 误机 | flight cancelled, flight delayed, change my flight, missed my flight, rebook

婴儿票 无人陪伴 孩子单独飞 婴儿飞 | infant ticket, unaccompanied minor, child flies alone, fly with a baby, bassinet

特殊餐 飞机餐 机上餐 素食餐 | special meal, meal on board, food on the plane, meals on the flight

船票 船舱 甲板 晕船 上船 带车上船 | cabin, deck, on board, seasick, take the car on the ferry, embark

营位 帐篷位 房车位 接电 营地厕所 生火 篝火 | pitch, tent pitch, electric hook-up, motorhome, campfire, caravan

双人间 大床 双床 家庭房 单人间 三人间 加床 连通房 | double room, twin room, family room, single room, extra bed, connecting rooms

打扫房间 换床单 换毛巾 请勿打扰 | clean my room, clean sheets, fresh towels, housekeeping, do not disturb

迷你吧 冰箱 水壶 吹风机 熨斗 保险箱 | minibar, kettle, hairdryer, iron, safe in the room

叫醒 叫早 前台 接机 送机 叫车 | wake-up call, call a taxi, airport transfer, pick us up, shuttle bus, taxi for us

晚到 半夜到 深夜入住 自助入住 | late arrival, arrive at night, after midnight, self check-in

早退房 晚退房 延迟退房 几点退房 | late checkout, check out later, check-out time, leave the room

行程 去哪些地方 几天几夜 自由活动 景点包括 | itinerary, day by day, free time, which sights, what do we see, program

购物团 强制购物 进店 自费项目 | shopping stops, optional extras, forced shopping

签证材料 拒签 办签证 签证多久 免签 | visa documents, visa refused, need a visa, visa-free, how long does the visa

旅行保险 意外险 取消险 | travel insurance, cancellation insurance, insured on the trip

单房差 一个人参团 拼房 | single supplement, travel alone, share a room

成团 最少几人 人不够 不成团 | minimum number, not enough people, does the trip go ahead, trip is cancelled

导游 领队 会说中文的导游 | tour guide, guide speaks, tour leader

集合 集合地点 在哪上车 几点集合 | meeting point, where do we meet, pick-up point, where does the bus leave

包间 大桌 靠窗 露台 卡座 安静的位置 | private room, big table, by the window, terrace, sit outside, quiet table

套餐 双人餐 多人餐 点什么 招牌菜 | set menu, tasting menu, what do you recommend, signature dish, menu for two

儿童餐 宝宝椅 儿童椅 孩子吃什么 | high chair, kids menu, childrens portion, something for the little one

开瓶费 自带酒 自带蛋糕 | corkage, own wine, own cake, bring a cake

唱歌 卡拉ok 包厢 点歌 麦克风 | karaoke, microphone, sing, song list

桌游 剧本 密室 几个人玩 恐怖吗 | escape room, board games, how scary, how many players, clues
`
