/** What furniture shops, repairers, builders, landlords and suppliers tell apart. */
export const dwelling = `
沙发 布艺沙发 皮沙发 沙发床 转角沙发 单人沙发 贵妃 沙发套 坐垫 | sofa, couch, settee, corner sofa, sofa bed, armchair, recliner, cushion covers

床 双人床 单人床 床架 床板 上下铺 高低床 儿童床 排骨架 | bed, bed frame, bunk bed, double bed, single bed, slats, headboard

床垫 软硬 乳胶垫 弹簧 棕垫 睡着腰疼 太软 太硬 | mattress, springs, foam, too soft, too hard, firmness, topper

衣柜 柜子 抽屉 柜门 滑门 推拉门 五斗柜 | wardrobe, cupboard, drawer, drawers, sliding door, cabinet, chest of drawers

餐桌 桌子 书桌 茶几 桌面 桌腿 圆桌 | dining table, desk, coffee table, table top, table leg, round table

椅子 餐椅 办公椅 升降椅 凳子 吧椅 | chair, chairs, office chair, stool, bar stool, dining chairs

甲醛 气味 环保等级 异味 装完多久能住 通风多久 板材环保 e0 | formaldehyde, smell of new furniture, air it out, off-gassing, emissions

旧家具 回收旧 搬走旧 拉走旧 旧沙发 旧床垫 旧的怎么办 | old furniture, old sofa, old mattress, take away the old, remove the old, dispose of the old

样品 展厅 样板间 看样 色卡 布样 寄小样 | showroom, display model, fabric sample, swatch, swatches, colour samples

量房 上门量 量尺寸 出图 设计师上门 效果图 | measure my room, come and measure, design visit, 3d plan, floor plan

冰箱 冷冻室 冷藏室 结霜 结冰 不冷 不制冷 | fridge, freezer, frost, ices up, not cold, fridge is warm

洗衣机 脱水 甩干 不排水 滚筒 不脱水 洗衣机抖 | washing machine, spin, doesnt drain, drum, shakes, full of water

烘干机 干衣机 烘不干 | tumble dryer, dryer, doesnt dry

洗碗机 洗不干净碗 | dishwasher, dishes stay dirty

烤箱 微波炉 灶 燃气灶 打不着火灶 电磁炉 | oven, microwave, hob, stove, cooker, induction

油烟机 抽油烟 吸力 | extractor hood, cooker hood, fan in the kitchen

热水器 不出热水 没热水 水不热 锅炉 壁挂炉 | boiler, water heater, no hot water, water stays cold, pilot light

空调 不凉 不制热 加氟 滴水 空调清洗 外机 | air conditioner, aircon, not cooling, not heating, drips, outdoor unit, refill gas

电视 没信号 没图像 挂墙 挂电视 支架 | tv, television, no picture, hang the tv, wall mount

扫地机器人 吸尘器 吸力小 尘袋 | robot vacuum, vacuum cleaner, hoover, suction, dust bag

咖啡机 榨汁机 电饭煲 电水壶 空气炸锅 | coffee machine, blender, rice cooker, kettle, air fryer, toaster

除垢 水垢 滤网 滤芯 换滤芯 | descale, limescale, filter, change the filter, clean the filter

马桶 马桶堵 马桶漏 冲水 不冲水 | toilet, flush, toilet is blocked, toilet leaks, wont flush

水龙头 滴水 漏水 拧不紧 | tap, faucet, dripping tap, drips

下水道 地漏 堵了 下水慢 反味 | drain, blocked sink, blocked drain, drains slowly, smells from the drain

停电 跳闸 没电 断电 电闸 | power cut, no electricity, fuse, tripped, lights are out, outage

插座 开关 换灯 装灯 布线 | socket, light switch, put up a lamp, wiring, new outlet

电费 水费 燃气费 账单高 怎么这么多电费 度电多少 | electricity bill, water bill, gas bill, bill so high, price per unit, kwh

抄表 电表 水表 读数 报读数 | meter reading, meter, readings, read the meter, submit my reading

过户 搬入 搬出 开户用电 新房通电 | move in, move out, new tenant, connect the electricity, switch supplier, final bill

太阳能板 光伏 充电桩 储能 | solar panels, wallbox, charging point, feed-in, battery storage

刷墙 墙面 补墙 发霉 墙裂 墙皮掉 | painting walls, repaint, damp, mould on the wall, crack in the wall, plaster

瓷砖 地板 木地板 地砖 翘起 踢脚线 | tiles, floor, flooring, laminate, parquet, skirting

门窗 换窗 漏风 窗户关不上 纱窗 | windows, draughty, window wont close, new windows, double glazing, fly screen

换锁 开锁 钥匙断 钥匙丢 配钥匙 指纹锁 | new lock, locked out, key broke, spare key, copy a key, smart lock

日常保洁 深度保洁 擦玻璃 开荒 钟点 几个小时 每周一次打扫 | regular cleaning, deep clean, window cleaning, weekly clean, how many hours, after builders

搬家 几个工人 打包 纸箱 大件 钢琴 拆装 搬家车 | movers, moving van, boxes, pack for us, piano, dismantle, how many men

仓储 迷你仓 存东西 存家具 存多久 仓库温度 | storage unit, store my furniture, self storage, access my unit, unit size

看房 约看 看公寓 带看 | viewing, see the flat, view the apartment, come and see the house

租期 起租 短租 续租 提前退租 转租 | lease, minimum term, short let, renew the lease, end the lease early, sublet

押金 退押金 扣押金 | deposit back, keep the deposit, deductions

邻居 噪音 楼上吵 装修噪音 | neighbours, noise upstairs, noisy neighbour, loud music

草坪 割草 修树 篱笆 打药 | lawn, mow, hedge, tree cut, fence, weeds

浇水 多久浇 水浇多 水浇少 烂根 | watering, how often do i water, overwatered, root rot, too much water

换盆 换土 施肥 肥料 | repot, new soil, fertiliser, plant food

晒太阳 放窗边 阴凉 朝北 没太阳 暗的房间 | sunlight, dark room, window sill, shade, no sun, north facing
`
