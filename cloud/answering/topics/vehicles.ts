/** Cars and whatever else moves. */
export const vehicles = `
车 汽车 轿车 车子 电动车 自行车 单车 车辆 汽车维修 修车 |
  car, vehicle, bike, bicycle, scooter, cars, vehicles, automobile, van, truck, motorbike, wheels

轮胎 机油 换机油 换胎 补胎 冬季胎 雪地胎 爆胎 扎胎 胎压 扎钉子 车胎 没气 换轮胎 四轮定位 动平衡 刹车 刹车片 雨刷
  火花塞 |
  tyre, tire, oil change, brakes, tyres, tires, winter tyres, wheel, got a flat, flat tyre, flat tire, puncture,
  puncture repair, wheels, wheel alignment, rim, nail in my, brake, brake pads, wipers

租车 包车 日租 异地还车 还车 取车 提车 自驾 租一辆 代驾 不回来了 开到 别的城市还 单程 |
  car rental, rent a car, hire a car, car hire, rental car, one way, drop the car, return the car, pick up the car,
  leave it in, different drop off, bring the car back, bring it back, give the car back, one-way, drive it to,
  leave the car in, return it in another, not coming back

抛锚 拖车 半路坏了 打不着火 救援 搭电 车坏了 车坏在 车启动不了 发动不了 电瓶没电 没油了 |
  broke down, breakdown, tow, tow truck, roadside, wont start, flat battery, jump start, got a flat, towed,
  battery dead, dead battery, car wont start, engine light, warning light, stranded, recovery

年检 年审 验车 上牌 过户车 检车 |
  inspection, mot, number plate, registration, roadworthy, vehicle inspection, emissions test, roadworthiness,
  registration papers

驾照 学车 驾校 科目二 科二 科三 科一 科目三 练车 约车 拿本 拿证 驾驶证 本子 路考 模拟考 教练车 训练场 扣分 |
  driving test, driving school, learn to drive, driving licence, driving license, drivers license, drivers licence,
  driver license, licence, license, theory test, driving instructor, driving lessons, learner, provisional,
  points on my licence

加油 充电桩 油耗 油费 满油 油箱 汽油 柴油 加满 要加满吗 没加油 还车加油 满油还车 |
  petrol, gas station, fuel, charging station, mileage, diesel, gas, gasoline, full tank, tank, fill it up, fill up,
  refuel, fuel policy, fill the tank, without fuel, empty tank, forgot to fill, petrol included, refill the car

电动 新能源 混动 电瓶车 特斯拉 比亚迪 | electric, electric car, hybrid, ev, tesla

奔驰 宝马 奥迪 丰田 本田 大众 福特 | mercedes, bmw, audi, toyota, honda, volkswagen, vw, ford

撞了 追尾 事故 剐蹭 凹陷 刮花 保险杠 刮了 蹭了 钣金 喷漆 补漆 车门 出了事故 出车祸 撞车 刮了一下 蹭了一下 碰了 擦碰
  被追尾 |
  crash, collision, hit my, dent, dented, bumper, accident, scratches, dents, crashed, crash it, bodywork, respray,
  scraped, scratched, rear ended, fender, had a crash, small accident, bumped into, fender bender, scrape,
  accident with the

代步车 备用车 | courtesy car, loan car, replacement car

高速 堵车 违章 罚单 | highway, motorway, traffic, parking ticket, speeding

自动挡 手动挡 手动 自动 变速箱 c1 c2 |
  automatic, automatics, gearbox, stick, stick shift, gear, gears, transmission, clutch, manual car, manual gearbox

里程 公里数 不限里程 跑了多少公里 超里程 |
  mileage, unlimited miles, kilometres, kilometers, miles, unlimited, road trip, long drive, odometer

儿童座椅 安全座椅 增高垫 | child seat, child seats, booster, car seat, baby seat, isofix

另一个司机 副驾 换人开 两个人开 |
  additional driver, second driver, somebody else drive, someone else drive, wants to drive, my wife drive,
  my husband drive, share the driving

洗车 打蜡 镀膜 精洗 内饰清洗 贴车膜 抛光 |
  car wash, detailing, valet, wax, interior cleaning, ceramic coating, hand wash my car

保养 小保养 大保养 首保 换机油 机油 空调滤芯 检测 常规保养 |
  car service, servicing, service my car, oil change, oil, yearly check, check up, tune up, interim service,
  full service, service interval

大众 奔驰 宝马 奥迪 丰田 本田 福特 特斯拉 比亚迪 日产 沃尔沃 保时捷 国产车 |
  vw, volkswagen, golf, mercedes, bmw, audi, toyota, honda, ford, tesla, nissan, volvo, porsche, fiat, renault,
  mazda, kia, hyundai, skoda, mini cooper

摩托 电动车 自行车 单车 电瓶车 滑板车 山地车 链条 |
  bike, bikes, bicycle, bicycles, e-bike, ebike, scooter, scooters, motorbike, motorcycle, mountain bike, chain,
  saddle, helmet

罚单 违章 闯红灯 超速 罚款 扣分处理 电子眼 违停 |
  speeding ticket, got a ticket, parking fine, traffic fine, red light, fined, toll, tolls
`
