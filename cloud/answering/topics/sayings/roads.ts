/** What customers say about cars, journeys and stays, homes and lessons, and what they want to know by it. */
export const roads = `
撞了别人, 被人撞, 被撞了, 追尾了, 刮到, 剐了, 蹭到, 撞到, 撞墙, 撞树, 倒车撞, 开沟里, 翻车, 交警, 报警吗 > 撞了 理赔 保险 抛锚
drove into, ran into me, ran into a, hit a, hit by, backed into, reversed into, scratched the car, scratch the car, side mirror > 撞了 理赔 保险 抛锚
car is damaged, damaged the car, crashed the car, crashed the, in an accident, someone hit, call the police, hit and run > 撞了 理赔 保险 抛锚
爆胎了, 扎胎了, 胎没气, 胎瘪了, 车不动了, 车熄火, 熄火, 停在路上, 半路, 打不着车, 没电了打不着, 冒烟了 > 抛锚 轮胎 维修
flat tyre, tyre burst, blowout, stuck on the road, stuck on the motorway, side of the road, by the road, car died, car stopped > 抛锚 轮胎 维修
engine stopped, engine is, smoke from, strange light, light on the dashboard, light came on, dashboard > 抛锚 故障 维修
加多少油, 油没加满, 油不满, 要加油吗, 还车油, 满油, 半箱油, 加什么油, 95号, 92号 > 加油
tank full, tank empty, half a tank, half tank, bring it back full, petrol or diesel, who pays for petrol, pay for fuel, top it up > 加油
能开多远, 开多少公里, 公里限制, 限公里, 超公里, 超了多少公里, 一天能开 > 里程
how far can, as far as i want, unlimited, limited miles, free miles, free kilometres, 0 km a day, 0 miles a day, extra miles > 里程
手动的, 自动的, 手动还是自动, 不会手动, 只会自动, 只会开自动, 手动档, 自动档 > 自动挡
is it manual, drive manual, drive stick, drive automatic, manual or automatic, three pedals, only drive automatic > 自动挡
七座, 五座, 大车, 商务车, 面包车, 小车, 越野车, 皮卡, 敞篷, 跑车, 能装多少行李 > 车 型号 容量
suv, estate car, convertible, minivan, minibus, people carrier, small car, bigger car, sports car, pickup, 7 seater, boot space > 车 型号 容量
吃罚单, 收到罚单, 停车罚, 被贴条, 贴条, 违章谁, 超速了, 被拍了, 过路费, 高速费, 谁交高速, etc > 罚单
parking ticket, got fined, caught speeding, speed camera, got flashed, toll road, toll roads, congestion charge, vignette > 罚单
新手司机, 刚拿驾照, 驾龄, 驾照不满, 刚拿本, 驾照多久, 0岁能开, 0岁能租 > 驾照 年龄
just passed, new driver, young driver, young drivers, had my licence, licence for 0, passed my test > 驾照 年龄
还到别处, 别的地方还, 异地还, 在别的店还, 还到机场, 在别处还, 另一个地方还 > 租车 门店
same place, another place, somewhere else, different place, other office, other location, another location, drop it elsewhere > 租车 门店
钥匙放哪, 钥匙给谁, 还钥匙, 钥匙丢了, 钥匙锁车里, 钥匙断了 > 开锁
lost the key, lost the keys, lost my keys, key box, where do i put the key, drop the key, key is stuck, keys inside > 开锁
几点能入住, 早点入住, 早点进房, 房间没好, 提前到, 半夜才到, 很晚才到, 凌晨到, 晚点退房, 睡懒觉 > 入住 退房
room ready, get into our room, arrive at midnight, arrive very late, arrive early, get in early, sleep in, late start > 入住 退房
隔壁吵, 房间吵, 房间脏, 有蟑螂, 没毛巾, 没热水, 没纸了, 空调坏了, 换个房间, 换房, 换间房 > 投诉 房间 换货
next room, other room, different room, change room, change rooms, room is dirty, room smells, no towels, no toilet paper > 投诉 房间
安静的房间, 高楼层, 朝南的, 有窗, 带窗, 带阳台, 海景房, 无烟房, 连通房, 挨着的房间 > 房间 风景
quiet room, high floor, room with a view, with a balcony, with a bath, adjoining, connecting rooms, rooms next to > 房间 风景
有健身房, 有泳池, 有游泳池, 有早餐, 含早, 带早餐, 有洗衣, 有wifi > 设施 包含
is there a gym, is there a pool, have a pool, have a gym, is there wifi, have wifi, with breakfast, breakfast included > 设施 包含
跟得上吗, 完全没接触过, 一点不会, 从来没学过, 学过一点, 忘光了, 会一点, 底子差, 笨, 手笨, 年纪大学 > 零基础 程度
never tried, never played, never done this, havent done this, know a little, learnt a bit, forgotten everything, rusty > 零基础 程度
too difficult, too easy, am i good enough, good enough, hard to learn, what level, slow learner, clumsy, no talent > 零基础 程度
学多久能, 多久学会, 学会要多久, 几节课能, 多久能学会, 一期多久, 一节多长, 上多久 > 课程 多久
learn it in, time to learn, how long to learn, how long is a lesson, how long are the, minutes is a, length of > 课程 多久
落下一节, 缺一节, 没去上, 一节没上, 能补吗, 没来的课, 补上, 课没上完, 上不完 > 请假
missed class, missed one, missed yesterday, couldnt come, wasnt there, didnt go, make it up, do it another day > 请假
几个人一个班, 班上几个, 小班吗, 大班吗, 一个老师带几个 > 几个人 课程
kids per, children per, people per class, people in a class, per group, how big is the group > 几个人 课程
作业没写, 孩子不爱学, 孩子坐不住, 孩子内向, 孩子不听话, 孩子哭, 哭着不肯, 不肯去, 不适应 > 孩子 老师 试听
shy, doesnt want to go, cries, crying, wont listen, cant sit still, bored, lost interest > 孩子 老师 试听
漏水了, 漏水了怎么, 天花板漏, 楼上漏水, 水漫, 到处是水, 淹了, 泡了, 堵住了, 马桶堵, 下不去水 > 水管 紧急
water everywhere, water on the floor, dripping from, ceiling is wet, wet ceiling, flooding, toilet wont flush, wont flush > 水管 紧急
闻到煤气, 煤气味, 燃气泄漏, 触电, 冒火花, 烧焦味, 着火了 > 紧急 电表 安全
smell gas, smells of gas, gas leak, sparks, burning smell, electric shock, on fire > 紧急 安全
进不了家, 锁在外面, 关在外面, 钥匙在里面, 门关上了, 风把门 > 开锁 紧急
shut myself out, locked outside, keys are inside, door slammed, door fell shut > 开锁 紧急
养狗能租, 租几个月, 住几个月, 最少租, 能短租, 押几, 拎包入住, 能做饭 > 租 短租 押金
rent for a month, for 0 months only, minimum stay, pets in the flat, bills included, furnished, move in date > 租 短租 包含
登不进, 点了没反应, 点不了, 按不了, 页面打不开, 白屏, 加载不出, 刷不出来, 一直加载, 卡在, 提交不了, 上传不了 > 故障 报错 登录
page wont, page not, wont load, doesnt load, blank page, white screen, website down, site is down, button doesnt, cant click > 报错 故障
cant upload, cant submit, cant open the, 404, keeps loading, nothing loads, app wont, app keeps, link doesnt work, link expired > 报错 故障
收不到码, 没收到码, 码没来, 验证码没, 换了手机, 旧手机号, 号码换了, 邮箱不用了 > 验证码 手机号 登录
code never, no code, didnt get the code, old phone number, changed my number, new phone, old email, lost access > 验证码 手机号 登录
手机能弄, 手机能办, 网上能办, 网上能订, 网上能买, 网上能约, 网上怎么, 线上能, 电话能订, 电话订 > 网站 应用 预约
do it on my phone, do it on the, do it by phone, book by phone, over the internet, through the website, through the app > 网站 应用 预约
`
