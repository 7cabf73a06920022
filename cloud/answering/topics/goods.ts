/** What things are like, and what goes wrong with them. */
export const goods = `
推荐 哪个好 选哪个 怎么选 建议 适合 买哪 选 买哪个 要哪个 哪款好 哪款适合 帮我选 选什么 怎么挑 比较好 帮忙推荐
  给个建议 该选 挑 帮我挑 帮忙挑 能帮我挑吗 不知道选 不会选 选不好 哪种好 哪一种 睡哪种 用哪种 什么好 有什么好的
  必点 招牌 热门 人气 用哪个 减肥用哪个 哪个适合 买哪种 我爸适合 给老人用 选哪个好 最受欢迎 卖得最好 爆款 大家都买
  镇店 |
  recommend, recommendation, which one, best one, advice, suggest, suitable, choose, recommended, which should i,
  which is best, whats best, what would you, help me choose, right for me, good for, help me pick, pick one,
  what should i get, what do you suggest, most popular, popular, favourite, bestseller, bestsellers, what is good,
  whats good, not sure which, best for, must try, which do you recommend, what is best for, which one for,
  what should we, any tips, any ideas, whats nice, ideas for, best selling, most people buy, most liked, top seller,
  famous for, known for, speciality

~ 区别 差别 不同 对比 哪里不一样 有啥区别 哪里不同 有什么不一样 一样吗 相比 差在哪 差多少 哪个更好 两款 跟别家
  和别的 跟普通的 和普通的 哪里好 |
  difference, compare, comparison, versus, differ, differences, what is the difference, better than, same as,
  compared, or the other, whats better, is it better, which is better, than the other, what makes, why you, vs

~ 型号 款式 新款 哪款 哪种 规格 配置 哪几种 有几种 有哪几款 什么款 哪个系列 品种 种类 |
  model, version, type, style, variant, models, versions, kinds, variety, range, types, series

~ 介绍 详情 参数 功能 作用 特点 有什么用 干嘛的 做什么的 干什么用 能干嘛 有什么功能 详细 了解 详细信息 资料 |
  features, feature, specification, details, function, what does it do, more information, tell me about, info,
  about your, what is it for, purpose, can it, explain

尺寸 尺码 大小 号码 码数 多大 偏大 偏小 身高 体重 几码 穿多大 长宽 平米 平方 长度 宽度 高度 多高 多长 多宽 直径 胖
  瘦 腰围 胸围 鞋码 均码 加大码 大码 宽松 紧 合身 选码 小了 大了 l码 m码 xl 太大 太小 多大的 0米 0平 0平米 0平方
  0厘米 0公分 0寸 0尺 0码 0号的 放不下 装不下 放得下 太小放 小放不下 摆不下 进不了电梯 进得了 身材 一米七 一米八
  量身 0米0 斤穿多大 太紧 太松 戴不进去 滑下来 大一号 小一号 调大 调小 改圈口 |
  size, sizes, sizing, dimension, how big, how large, fit, square metre, small, large, measurement, length, width,
  height, tall, long is, wide, tight, loose, waist, chest, too small, too big, size chart, measurements, which size,
  true to size, medium, xl, big, little, bigger, smaller, 0 cm, 0 inches, 0 inch, 0 metres, 0 meters, 0 feet, 0 ft,
  0 square, size 0, wont fit, will it fit, does it fit, fits in, fit through, fit in my, enough space, enough room,
  too wide, too tall, my height, i am tall, too short, tall enough, body size, how do i measure, too tight,
  too loose, slips off, slipping off, falls off my, keeps falling off, make it bigger, make it smaller, one size up,
  one size down, doesnt close

颜色 色号 什么色 黑色 白色 红色 蓝色 绿色 灰色 银色 粉色 黑的 白的 红的 几种颜色 其他颜色 什么颜色 紫色 黄色 棕色
  米色 咖啡色 金色 深色 浅色 色差 别的颜色 换个颜色 换颜色 颜色不对 颜色不一样 |
  colour, color, black, white, red, blue, green, grey, gray, silver, pink, colours, colors, other colours, brown,
  yellow, purple, beige, gold, darker, lighter, colour is wrong, wrong colour

材质 材料 面料 布料 什么做的 纯棉 棉 羊毛 真皮 木头 实木 不锈钢 塑料 成分 啥材料 什么料 什么面料 化纤 涤纶 丝绸 亚麻
  羽绒 合金 玻璃 陶瓷 铁 橡胶 配料 含量 含糖 头层 牛皮 人造革 pu 帆布 尼龙 竹子 大理石 铝 铜 钢 铁艺 板材 密度板
  化纤布 硅胶 蚕丝 |
  material, fabric, made of, cotton, wool, leather, wood, wooden, steel, plastic, ingredients, consist, materials,
  what is it made, linen, silk, polyester, glass, metal, ceramic, rubber, contain, contents, sugar, nylon, canvas,
  bamboo, marble, aluminium, copper, brass, oak, pine, plywood, silicone, velvet, suede, real leather, fake leather,
  cashmere, stainless, concrete

质量 品质 好不好 耐用 结实 用得久 靠谱 好用吗 好用不 耐不耐用 容易坏 牢固 用多久 寿命 结实吗 评价 口碑 效果 有用吗
  有效吗 |
  quality, durable, reliable, last long, sturdy, solid, good quality, is it good, any good, reviews, rating, lasts,
  lifetime, effective, does it work, results, strong

坏了 坏的 破损 损坏 破了 碎了 裂 断了 有洞 瑕疵 划痕 质量问题 磕 压坏 摔坏 破洞 烂了 变形 掉了 坏掉 有问题 不好使
  散了 歪了 掉漆 漏了 皱了 生锈 发霉 有裂 碎 破 开裂 掉下来 撕 磨损 起泡 松了 摔了 摔碎 掉地上 散架 断裂 塌了 脱落
  掉色 扣子掉 烂 蔫了 化了 撒了 洒了 漏出来 不新鲜 压扁 折了 少了几颗 掉皮 翘边 裂缝 脱胶 开胶 开线 起皮了 掉色了
  断掉 缺口 崩了 松动了 碰坏 死了 蔫掉 变黑 变黄 焦了 枯死 不新鲜了 |
  damaged, broken, defective, faulty, crack, cracked, smashed, torn, hole, scratch, scratched, dead, came apart,
  damage, ruined, bent, dented, ripped, chipped, loose, rust, rusty, mould, fell off, falls apart, shattered,
  snapped, worn out, bad condition, dropped, dropped it, broke, breaks, broken off, came off, came loose,
  fell apart, leaked, squashed, crushed, melted, spoiled, rotten, bruised, soggy, snapped off, split, burst, sat on,
  stepped on, peeling, comes off, frayed, chip in, a crack, cracks, a hole, holes in, tear in, broken into pieces,
  bumped, wobbly, unglued, dead already, brown, turned brown, died on me, look sad, drooping, mouldy, went brown

~ 故障 不工作 不转 没反应 开不了机 不亮 不制冷 不加热 不灵 用不了 不能用 失灵 死机 漏水 失效 坏了 启动不了 打不开
  没声音 没电 不响 不通 不动了 不工作了 用不成 不好用 出问题 老是 自动关机 黑屏 不显示 报警 灯闪 红灯 闪烁 指示灯
  重启 开不了 关不了 不能启动 不灵了 出毛病 坏掉了 不动 不走了 不冷 不凉 没反应了 不出水 不热了 亮红灯 打不着 卡纸
  异响 打滑 卡住 抖动 松动 吱吱响 不灵光 冒烟 漏油 滴油 漏气 失控 跑偏 不显示了 不转动 屏幕不亮 按了没反应 充不上电
  不出风 不加热了 不吸 不走 停了 慢了 时间不准 |
  not working, doesnt work, stopped working, malfunction, wont start, wont turn on, failure, leaking, out of order,
  isnt working, is not working, does not work, out of service, blinking, red light, flashing, beeping, restart,
  shuts down, no sound, no power, dead, cant use, wont open, black screen, not heating, wont heat, not cooling,
  wont switch on, does nothing, wont charge, wont connect, keeps stopping, stopped, gone wrong, acting up,
  playing up, faulty, has a fault, strange noise, weird noise, rattling, squeaking, squeak, squeaks, slipping,
  slips, stuck, jammed, jams, wobbles, smoking from, leaks oil, overheating, grinding, clicking noise, vibrates,
  doesnt spin, wont spin, doesnt heat, no picture, wont start up, nothing happens, wont print, display is dark,
  stopped ticking, runs slow, runs fast, wrong time, loses time, ticks

~ 维修 修理 报修 上门修 修 返修 修好 检修 能修 师傅 坏了修 修不修 能修吗 上门维修 售后 寄修 换零件 换屏 谁来修 维保 |
  repair, fix, mend, technician, service visit, repairman, repaired, repairs, service centre, after sales,
  get it fixed, send it in, engineer, maintenance visit

~ 保修 质保 包修 三包 保修期 过保 保修卡 保多久 保几年 坏了换新 联保 质量保证 |
  warranty, guarantee, guaranteed, under warranty, guarantees, how long is it guaranteed

说明书 教程 使用说明 怎么用 不会用 使用方法 操作 指南 演示 视频教程 怎么操作 如何使用 怎么设置 咋用 咋弄 新手教程
  视频 学习 上手 看不懂 帮助文档 |
  manual, instruction, instructions, tutorial, guide, how to use, how do i use, training video, user guide, webinar,
  manuals, how does it work, how it works, help page, tutorials, getting started, documentation, learn how,
  show me how, handbook, videos

~ 安装 装机 组装 拼装 包安装 谁来装 上门装 自己装 装 安装师傅 上门安装 装好 怎么装 帮装 装起来 接线 调试 搭建 包装好
  固定 打孔 我不会装 不会安装 自己装得了吗 难装吗 |
  install, installation, assembly, assemble, set up, setup, put together, mount it, install it, installed, put up,
  set it up, wiring, fitted, fitting, screw, connect it, hard to assemble, can i install, do it myself,
  i cant assemble, help me set, who installs

清洗 清洁 洗 洗涤 保养 擦 怎么洗 打理 手洗 机洗 干洗 洗衣 去污 护理 脏 脏了 洗澡巾 洗碗机 水洗 干净 洗衣机洗 熨烫
  擦洗 除味 除垢 刷 变黑 发黑 氧化 失去光泽 暗了 抛光 打磨 |
  clean, cleaning, wash, washing, laundry, maintain, maintenance, dirty, stain, care, washed, washable,
  machine wash, iron, ironing, dishwasher, polish, wipe, hand wash, dry clean, take care of, turned black,
  tarnished, dull, shiny again, lost its shine, polishing, buff, oxidised

~ 掉色 褪色 起球 缩水 染色 浮色 | fade, fading, shrink, shrinking, lose colour, pilling

~ 味道 气味 异味 臭 难闻 甲醛 有味 | smell, odour, odor, stink, smelly

声音 噪音 噪声 吵 很响 响声 隔音 静音 分贝 安静 抖 | noise, noisy, loud, quiet, sound, vibration, soundproof

省电 耗电 电费 度电 功率 能耗 能效 瓦 |
  power consumption, energy, electricity, watt, electric bill, energy efficient

电池 充电 续航 充电器 电量 插头 电源 数据线 充不进电 充不了电 充满 没电 掉电 耗电快 用不了多久 充几次 换电池 鼓包
  充三次 充几次电 不耐用 发烫 掉电快 充不进 电池健康 一天0充 充0次 |
  battery, charge it, charger, charging, plug, power supply, cable, batteries, recharge, drains, runs down,
  power bank, charge, new battery, swollen, battery life, dies quickly, doesnt hold, overheats, gets hot,
  drains fast, wont hold a charge, dies after, empty so fast

配件 零件 遥控器 附件 替换件 备件 备用 滤芯 耗材 墨盒 单独买 单买 单卖 另外买 替换 补一个 轮子 拉杆 把手 盖子 支架
  底座 皮筋 绳子 包装袋 电源线 适配器 螺母 |
  accessory, accessories, part, parts, spare, spare part, remote control, component, replacement part, spare parts,
  cartridge, filter, buy separately, sold separately, extra one, refill, wheel of my suitcase, handle, lid, bracket,
  stand, adapter, strap broke, cord, knob, spare wheel, hook, hose, gasket

重量 多重 几斤 公斤 承重 承受 0公斤 0斤 0千克 0克 0吨 胖 太重了 多重的人 体重限制 超重 200斤 |
  weight, how heavy, kilo, kg, load, weigh, 0 kg, 0 kilo, 0 pounds, 0 lbs, 0 grams, 0 tons, weight limit,
  overweight person, too heavy for, im heavy, my weight

容量 多少升 装多少 容纳 | capacity, litre, liter, volume, hold

防水 淋雨 进水 防潮 掉水里 掉进水里 泡水 弄湿 湿了 |
  waterproof, water resistant, rain, wet, fell into water, got wet, soaked, moisture

正品 假货 真假 假的 真的 官方 授权 仿品 是不是真的 保真 真伪 防伪 查真伪 靠不靠谱 骗人 翻新 翻新机 水货 行货 高仿
  山寨 真金 真货 保证是真的 怎么知道是真的 鉴定 会不会掉色 假一赔 |
  genuine, authentic, fake, original, counterfeit, official, is it real, real one, legit, authenticity,
  certified original, refurbished, grey import, knock-off, copy, replica, how can i be sure, be sure its, real gold,
  turn green, hallmark, tested for, prove it is, is it pure, certificate of authenticity

品牌 牌子 哪个牌 厂家 产地 哪里产 进口 国产 生产商 外国的 进口的 日本的 美国的 德国的 国外的 |
  brand, manufacturer, made in, origin, where is it made, imported, foreign brand, from japan, from italy,
  from germany, local product, made here, import

保质期 过期 有效期 新鲜 生产日期 保存 存放 储存 放多久 能放多久 能存多久 过期了 怎么保存 坏了没 冷藏 快过期
  日期不新鲜 临期 |
  expiry, expire, shelf life, fresh, best before, valid, validity, store it, keep it, expired, expiration,
  how long does it keep, refrigerate, how to store, use by, out of date, past its date, past the date, gone off,
  went off, smells bad

环保 有机 天然 无毒 | eco, organic, natural, sustainable, environment

全新 新的 | brand new

套装 成套 组合 | set, bundle, kit

图片 照片 实物图 样图 放大 挂墙上 冲印 洗照片 相框 画框 加印 底片 没修的 原片 原图 电子版 精修片 多选几张 拷贝 u盘 |
  picture, pictures, photos, image, enlarge, enlargement, canvas, frame a picture, framed, on my wall, photo prints,
  develop film, one more copy, raw files, raw pictures, digital copies, all the pictures, usb stick,
  edited pictures, high resolution

温度 水温 多少度 加热 恒温 热水池 水冷不冷 冷水 加热的 暖和吗 水凉 |
  temperature, degrees, hot, cold, heated, how warm, how cold, is it warm, is it cold, freezes, too cold,
  water temperature, lukewarm, warm water

轻便 便携 折叠 | lightweight, portable, foldable

厚 薄 软 硬 | thick, thin, soft, hard

机器 设备 仪器 | machine, device, appliance

包含 包括什么 含不含 都有什么 里面有什么 含什么 包不包 配什么 |
  whats included, what is included, does that include, included in, comes with what, whats in it, what do i get,
  what all do
`
