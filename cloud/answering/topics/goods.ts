/** What things are like, and what goes wrong with them. */
export const goods = `
推荐 哪个好 选哪个 怎么选 建议 适合 买哪 选 买哪个 要哪个 哪款好 哪款适合 帮我选 选什么 怎么挑 比较好 帮忙推荐
  给个建议 该选 |
  recommend, recommendation, which one, best one, advice, suggest, suitable, choose, recommended, which should i,
  which is best, whats best, what would you, help me choose, right for me, good for

~ 区别 差别 不同 对比 比较 哪里不一样 有啥区别 哪里不同 有什么不一样 一样吗 相比 差在哪 差多少 |
  difference, compare, comparison, versus, differ, differences, what is the difference, better than, same as,
  compared, or the other

~ 型号 款式 新款 哪款 哪种 规格 配置 哪几种 有几种 有哪几款 什么款 哪个系列 品种 种类 |
  model, version, type, style, variant, models, versions, kinds, variety, range, types, series

~ 介绍 详情 参数 功能 作用 特点 有什么用 干嘛的 做什么的 干什么用 能干嘛 有什么功能 详细 了解 详细信息 资料 |
  features, feature, specification, details, function, what does it do, more information, tell me about, info,
  about your, what is it for, purpose, can it, explain

尺寸 尺码 大小 号码 码数 多大 偏大 偏小 身高 体重 几码 穿多大 长宽 平米 平方 长度 宽度 高度 多高 多长 多宽 直径
  胖 瘦 腰围 胸围 鞋码 均码 加大码 大码 宽松 紧 合身 选码 小了 大了 l码 m码 xl 太大 太小 多大的 |
  size, sizes, sizing, dimension, how big, how large, fit, square metre, small, large, measurement, length, width,
  height, tall, long is, wide, tight, loose, waist, chest, too small, too big, size chart, measurements,
  which size, true to size, medium, xl, big, little, bigger, smaller

颜色 色号 什么色 黑色 白色 红色 蓝色 绿色 灰色 银色 粉色 黑的 白的 红的 几种颜色 其他颜色 什么颜色 紫色 黄色
  棕色 米色 咖啡色 金色 深色 浅色 色差 别的颜色 换个颜色 换颜色 颜色不对 颜色不一样 |
  colour, color, black, white, red, blue, green, grey, gray, silver, pink, colours, colors, other colours, brown,
  yellow, purple, beige, gold, darker, lighter, colour is wrong, wrong colour

材质 材料 面料 布料 什么做的 纯棉 棉 羊毛 真皮 木头 实木 不锈钢 塑料 成分 啥材料 什么料 什么面料 化纤 涤纶 丝绸
  亚麻 羽绒 合金 玻璃 陶瓷 铁 橡胶 配料 含量 含糖 |
  material, fabric, made of, cotton, wool, leather, wood, wooden, steel, plastic, ingredients, consist, materials,
  what is it made, linen, silk, polyester, glass, metal, ceramic, rubber, contain, contents, sugar

质量 品质 好不好 耐用 结实 用得久 靠谱 好用吗 好用不 耐不耐用 容易坏 牢固 用多久 寿命 结实吗 评价 口碑 效果
  有用吗 有效吗 |
  quality, durable, reliable, last long, sturdy, solid, good quality, is it good, any good, reviews, rating,
  lasts, lifetime, effective, does it work, results, strong

坏了 坏的 破损 损坏 破了 碎了 裂 断了 有洞 瑕疵 划痕 质量问题 磕 压坏 摔坏 破洞 烂了 变形 掉了 坏掉 有问题
  不好使 散了 歪了 掉漆 漏了 皱了 生锈 发霉 有裂 碎 破 开裂 掉下来 撕 磨损 起泡 松了 摔了 摔碎 掉地上 |
  damaged, broken, defective, faulty, crack, cracked, smashed, torn, hole, scratch, scratched, dead, came apart,
  damage, ruined, bent, dented, ripped, chipped, loose, rust, rusty, mould, fell off, falls apart, shattered,
  snapped, worn out, bad condition, dropped, dropped it

~ 故障 不工作 不转 没反应 开不了机 不亮 不制冷 不加热 不灵 用不了 不能用 失灵 死机 漏水 失效 坏了 启动不了
  打不开 没声音 没电 不响 不通 不动了 不工作了 用不成 不好用 出问题 老是 自动关机 黑屏 不显示 报警 灯闪 红灯
  闪烁 指示灯 重启 开不了机 开不了 关不了 |
  not working, doesnt work, stopped working, malfunction, wont start, wont turn on, failure, leaking,
  out of order, isnt working, is not working, does not work, out of service, blinking, red light, flashing,
  beeping, restart, shuts down, no sound, no power, dead, cant use, wont open, black screen

~ 维修 修理 报修 上门修 修 返修 修好 检修 能修 师傅 坏了修 修不修 能修吗 上门维修 售后 寄修 换零件 换屏 谁来修
  维保 |
  repair, fix, mend, technician, service visit, repairman, repaired, repairs, service centre, after sales,
  get it fixed, send it in, engineer, maintenance visit

~ 保修 质保 包修 三包 保修期 过保 保修卡 保多久 保几年 坏了换新 联保 质量保证 |
  warranty, guarantee, guaranteed, under warranty, guarantees, how long is it guaranteed

说明书 教程 使用说明 怎么用 不会用 使用方法 操作 指南 演示 视频教程 怎么操作 如何使用 怎么弄 怎么设置 咋用 咋弄
  新手教程 视频 学习 上手 看不懂 帮助文档 |
  manual, instruction, instructions, tutorial, guide, how to use, how do i use, training video, user guide,
  webinar, manuals, how does it work, how it works, help page, tutorials, getting started, documentation,
  learn how, show me how, handbook, videos

~ 安装 装机 组装 拼装 包安装 谁来装 上门装 自己装 装 安装师傅 上门安装 装好 怎么装 帮装 装起来 接线 调试 搭建
  包装好 固定 打孔 |
  install, installation, assembly, assemble, set up, setup, put together, mount, install it, installed, put up,
  set it up, mounting, wiring, fitted, fitting, screw, connect it

清洗 清洁 洗 洗涤 保养 擦 怎么洗 打理 手洗 机洗 干洗 洗衣 去污 护理 脏 脏了 洗澡巾 洗碗机 水洗 干净 洗衣机洗
  熨烫 擦洗 除味 除垢 刷 |
  clean, cleaning, wash, washing, laundry, maintain, maintenance, dirty, stain, care, washed, washable,
  machine wash, iron, ironing, dishwasher, polish, wipe, hand wash, dry clean, take care of

~ 掉色 褪色 起球 缩水 染色 浮色 | fade, fading, shrink, shrinking, lose colour, pilling

~ 味道 气味 异味 臭 难闻 甲醛 有味 | smell, odour, odor, stink, smelly

声音 噪音 噪声 吵 很响 响声 隔音 静音 分贝 安静 抖 | noise, noisy, loud, quiet, sound, vibration, soundproof

省电 耗电 电费 度电 功率 能耗 能效 瓦 |
  power consumption, energy, electricity, watt, electric bill, energy efficient

电池 充电 续航 充电器 电量 插头 电源 数据线 充不进电 充不了电 充满 没电 掉电 耗电快 用不了多久 充几次 |
  battery, charge it, charger, charging, plug, power supply, cable, batteries, recharge, drains, runs down,
  power bank, charge

配件 零件 遥控器 附件 替换件 备件 备用 滤芯 耗材 墨盒 单独买 单买 单卖 另外买 替换 补一个 |
  accessory, accessories, part, parts, spare, spare part, remote control, component, replacement part,
  spare parts, cartridge, filter, buy separately, sold separately, extra one, refill

重量 多重 几斤 公斤 承重 承受 | weight, how heavy, kilo, kg, load, weigh

容量 多少升 装多少 容纳 | capacity, litre, liter, volume, hold

防水 淋雨 进水 防潮 掉水里 掉进水里 泡水 弄湿 湿了 |
  waterproof, water resistant, rain, wet, fell into water, got wet, soaked, moisture

正品 假货 真假 假的 真的 官方 授权 仿品 是不是真的 保真 真伪 防伪 查真伪 靠不靠谱 骗人 翻新 翻新机 水货 行货
  高仿 山寨 |
  genuine, authentic, fake, original, counterfeit, official, is it real, real one, legit, authenticity,
  certified original, refurbished, grey import, knock-off, copy, replica

品牌 牌子 哪个牌 厂家 产地 哪里产 进口 国产 生产商 |
  brand, manufacturer, made in, origin, where is it made, imported

保质期 过期 有效期 新鲜 生产日期 保存 存放 储存 放多久 能放多久 能存多久 过期了 怎么保存 坏了没 冷藏 |
  expiry, expire, shelf life, fresh, best before, valid, validity, store it, keep it, expired, expiration,
  how long does it keep, keeps, refrigerate, how to store, use by

环保 有机 天然 无毒 | eco, organic, natural, sustainable, environment

衣服 服装 上衣 裙子 裤子 外套 衬衫 t恤 卫衣 鞋 鞋子 帽子 |
  clothes, clothing, dress, trousers, jacket, shirt, shoe, shoes, hat, coat

手机 iphone 安卓 华为 苹果手机 小米 三星 oppo vivo |
  phone, smartphone, iphone, android, mobile, mobile phone, cell phone, cellphone, samsung, handset

电脑 笔记本 windows mac 台式机 | computer, laptop, pc, windows, mac, macos, desktop, linux, operating system

花 植物 盆栽 绿植 树 | plant, flower, tree, greenery

花盆 盆 盆子 | pot, planter

虫 虫子 蚊子 蟑螂 害虫 | insect, bug, bugs, pest, flies, fly, mosquito, ants

书 图书 教材 课本 书本 | book, books, textbook

全新 新的 | brand new

套装 成套 组合 | set, bundle, kit

图片 照片 实物图 样图 | picture, pictures, photos, image

温度 水温 多少度 加热 恒温 | temperature, degrees, hot, cold

轻便 便携 折叠 | lightweight, portable, foldable

厚 薄 软 硬 | thick, thin, soft, hard

玩具 积木 | toy, toys

首饰 戒指 项链 手表 | jewellery, jewelry, ring, necklace, wristwatch

化妆品 口红 香水 | makeup, cosmetics, lipstick, perfume

背包 手提包 书包 | handbag, backpack, purse

机器 设备 仪器 | machine, device, appliance

手机壳 保护套 保护壳 贴膜 钢化膜 套子 | case, phone case, cover, screen protector, sleeve
`
