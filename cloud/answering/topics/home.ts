/** Houses, what stands in them and who works there. */
export const home = `
家具 沙发 床 桌子 椅子 柜子 床垫 衣柜 书架 茶几 餐桌 书桌 鞋柜 电视柜 转椅 |
  furniture, sofa, couch, table, chair, cupboard, mattress, wardrobe, sofas, tables, chairs, armchair, wardrobes,
  bookcase, shelf, shelves, desk chair, cabinet, dining table, drawers

空调 冷气 制冷 几匹 匹 0匹 空调不凉 加氟 移机 挂机 柜机 省电 变频 |
  air conditioner, air conditioning, aircon, ac, ac unit, btu, cooling, cool a room

暖气 供暖 取暖 热水 冷不冷 冷 屋里冷 暖和 冬天能 |
  heating, heater, warm, hot water, cold in the flat, flat is cold, apartment is cold, freezing at home, warm enough

冰箱 冷柜 冷冻 | fridge, refrigerator, freezer

电视 投影 | tv, television, projector

洗衣机 烘干机 滚筒 | washing machine, dryer, washer

灯 灯泡 照明 台灯 吊灯 吸顶灯 壁灯 灯管 |
  lamp, light bulb, lighting, lamps, bulbs, chandelier, led, spotlight, lampshade, candles

装修 油漆 瓷砖 地板 翻新 改造 施工 敲墙 装修队 硬装 软装 工人 吊顶 水电改造 贴砖 |
  paint, renovation, tiles, flooring, renovate, remodel, refurbish, construction, builder, builders, knock down,
  extension built, tiling, tiler

保洁 打扫 家政 钟点工 深度清洁 擦玻璃 阿姨 保姆 月嫂 开荒 大扫除 清洁工 自带工具 清洁剂 擦窗 洗油烟机 家电清洗
  一次几小时 固定阿姨 同一个阿姨 |
  cleaner, housekeeping, cleaning service, cleaners, cleaning lady, deep clean, maid, nanny, babysitter,
  spring clean, window cleaning, end of tenancy, cleaning, cleaning products, same cleaner, same person every,
  oven cleaning, clean the oven, windows cleaned, vacuum, mop, bring your own products, tidy

出租 租赁 租用 租房 租金 房租 合租 整租 租一套 短租 长租 起租 月租 租 |
  rent, hire, lease, rental, renting, tenancy, tenant, monthly rent, sublet, short term, long term, landlord

房东 租客 邻居 物业 退租 涨房租 赶我走 不退押金 房东不退 漏水不修 |
  landlord, tenant, neighbour, roommate, evicted, eviction, notice to leave, keeps the deposit, keep my deposit,
  rent increase, raise my rent, wont repair, tenants

房子 公寓 租房 买房 住宅 | house, flat, apartment, rent, estate

阳台 花园 院子 | balcony, garden, yard, terrace

光线 阳光 采光 阴暗 黑暗 朝南 | light, sun, sunlight, dark, shade, sunny

客厅 卧室 书房 厨房 餐厅里 | living room, bedroom, kitchen, study

水管 漏水 马桶 下水道 堵了 水龙头 热水器 堵 渗水 地漏 爆管 滴水 水槽 洗手池 反水 下水 疏通 管道 通下水 水压 |
  plumber, pipe, leak, leaking, toilet blocked, drain, tap, boiler, plumbing, pipes, leaky, leaks, drip, dripping,
  drains, sink, clogged, blocked, blockage, overflow, overflows, overflowing, burst pipe, water coming through,
  faucet, toilet, water pressure, wont empty, wont drain, flood, flooded

电工 跳闸 停电 插座 电线 断电 开关 电路 漏电 短路 没电了 保险丝 断水 停水 没水 水停了 |
  electrician, power cut, socket, fuse, blackout, electrics, electrical, wiring, outlet, outlets, breaker, no power,
  fuse box, sockets, power outage, lights went out, no electricity, light switch, tripped, no water, water is off,
  water outage, water cut off

开锁 换锁 钥匙 门锁 忘带钥匙 锁坏 配钥匙 进不了门 反锁 指纹锁 放钥匙 留钥匙 给钥匙 密码开门 打不开了 开不了 打不开门
  盖子打不开 怎么进门 开门进去 有钥匙 没人开门 门打不开 开不了门 进不去门 进不了房间 房卡找不到 房卡失效 |
  locksmith, lock, key, keys, locked out of, locked out, locked myself out, new lock, spare key, key cut,
  door wont open, keys cut, key copy, duplicate key, copy of a key, key under, leave the key, give you the key,
  hand over the key, let themselves in, wont unlock, cant open it, cant open my, wont open anymore,
  how do you get in, how will you get in, get into my flat, let yourself in, door wont, cant get into my room,
  key card doesnt, key doesnt work, room key

物业费 水费 电费 燃气费 管理费 物业 |
  service charge, water bill, electricity bill, utilities, gas bill, maintenance fee, hoa, management fee,
  ground rent

看房 户型 面积 几室 首付 二手房 带看 实地看房 约看 |
  viewing, square feet, floor plan, bedrooms, buy a house, viewings, see the flat, see the house, see the apartment,
  open house, look at the flat

窗帘 地毯 床垫 枕头 百叶 地毯清洗 量窗户 |
  curtain, curtains, carpet, mattress, blinds, rug, carpets, rugs, carpet cleaning, measure my windows, curtain rail

甲醛 通风 空气 | air quality, ventilation, fumes

电费 电费高 电费太高 水电费 电费怎么 抄表 用电 阶梯电价 欠电费 |
  electricity bill, energy bill, bill too high, bill so high, why is my bill, smart meter, meter readings,
  electricity, green energy, direct debit, gas bill, kilowatt

家电 烤箱 微波炉 洗碗机 油烟机 电饭煲 吸尘器 热水壶 烘干机 扫地机 |
  dishwasher, oven, stove, microwave, tumble dryer, vacuum cleaner, hoover, toaster, cooker, kettle,
  household appliance, appliances, coffee machine, robot vacuum

厨房 橱柜 台面 灶台 整体厨房 油烟 油腻 厨房很油 灶具 |
  kitchen, kitchens, worktop, countertop, fitted kitchen, cabinets, kitchen planning, greasy, kitchen is dirty,
  extractor, cooker hood

花园 浇花 草 苔藓 杂草 施肥 修枝 剪树枝 花坛 菜园 种菜 |
  garden, moss, weed, weeding, flower bed, hedge trimming, lawn care, patio, compost, vegetable patch, seeds grow,
  plant out

清洁剂 清洁工具 拖把 扫把 抹布 洗洁精 洗衣液 消毒液 |
  detergent, mop, broom, cleaning supplies, cleaning products, bleach, sponge, supplies, washing powder

化学 无化学 天然成分 无添加 环保清洁 无毒无害 |
  chemicals, chemical, no chemicals, green products, eco-friendly, biodegradable, natural products,
  without chemicals
`
