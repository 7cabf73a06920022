/** Cars and whatever else moves. */
export const vehicles = `
车 汽车 轿车 车子 电动车 自行车 单车 车辆 汽车维修 修车 |
  car, vehicle, bike, bicycle, scooter, cars, vehicles, automobile, van, truck, motorbike, wheels

轮胎 机油 换机油 换胎 补胎 冬季胎 雪地胎 | tyre, tire, oil change, brakes, tyres, tires, winter tyres, wheel

租车 包车 | car rental, rent a car, hire a car

抛锚 拖车 半路坏了 打不着火 救援 搭电 |
  broke down, breakdown, tow, tow truck, roadside, wont start, flat battery, jump start, got a flat

年检 年审 验车 上牌 | inspection, mot, number plate, registration, roadworthy

驾照 学车 驾校 科目二 | driving test, driving school, learn to drive

加油 充电桩 油耗 油费 | petrol, gas station, fuel, charging station, mileage

电动 新能源 混动 电瓶车 特斯拉 比亚迪 | electric, electric car, hybrid, ev, tesla

奔驰 宝马 奥迪 丰田 本田 大众 福特 | mercedes, bmw, audi, toyota, honda, volkswagen, vw, ford

撞了 追尾 事故 剐蹭 凹陷 刮花 保险杠 | crash, collision, hit my, dent, dented, bumper, accident, scratches

代步车 备用车 | courtesy car, loan car, replacement car

高速 堵车 违章 罚单 | highway, motorway, traffic, parking ticket, speeding
`
