/** Houses, what stands in them and who works there. */
export const home = `
家具 沙发 床 桌子 椅子 柜子 床垫 | furniture, sofa, couch, table, chair, cupboard, mattress, wardrobe

空调 冷气 制冷 | air conditioner, air conditioning, aircon, ac

暖气 供暖 取暖 热水 冷不冷 | heating, heater, warm, hot water

冰箱 冷柜 冷冻 | fridge, refrigerator, freezer

电视 投影 | tv, television, projector

洗衣机 烘干机 滚筒 | washing machine, dryer, washer

灯 灯泡 照明 | lamp, light bulb, lighting

装修 油漆 瓷砖 地板 | paint, renovation, tiles, flooring

搬家 搬运 搬 搬到 换地方 新家 移机 迁移 | moving house, movers, move house, moving, moved, new home, relocate

保洁 打扫 家政 | cleaner, housekeeping, cleaning service

出租 租赁 租用 | rent, hire, lease, rental

房东 租客 邻居 物业 | landlord, tenant, neighbour, roommate

家里 上门 到家 我家 在家 | at home, my home, my house, my place, come to me

房子 公寓 租房 买房 住宅 | house, flat, apartment, rent, estate

阳台 花园 院子 | balcony, garden, yard, terrace

光线 阳光 采光 阴暗 黑暗 朝南 | light, sun, sunlight, dark, shade, sunny

客厅 卧室 书房 厨房 餐厅里 | living room, bedroom, kitchen, study

水管 漏水 马桶 下水道 堵了 水龙头 热水器 | plumber, pipe, leak, leaking, toilet blocked, drain, tap, boiler

电工 跳闸 停电 插座 电线 | electrician, power cut, socket, fuse, blackout

开锁 换锁 钥匙 门锁 忘带钥匙 | locksmith, lock, key, keys, locked out of

物业费 水费 电费 燃气费 | service charge, water bill, electricity bill, utilities, gas bill

看房 户型 面积 几室 首付 二手房 | viewing, square feet, floor plan, bedrooms, buy a house

窗帘 地毯 床垫 枕头 | curtain, curtains, carpet, mattress, blinds, rug

甲醛 通风 空气 | air quality, ventilation, fumes
`
