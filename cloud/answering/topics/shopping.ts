/** Things that shops of one kind or another sell. */
export const shopping = `
黄叶 发黄 叶子 枯 蔫 掉叶 | leaf, leaves, yellow leaves, wilting, brown leaves, yellow

背包 手提包 书包 雨伞 钱包 皮夹 行李箱 皮包 包包 箱包 |
  handbag, backpack, purse, umbrella, wallets, handbags, bag, suitcases, briefcase, leather bag

首饰 戒指 项链 手表 黄金 金价 钻石 手链 耳环 珠宝 项坠 玉 翡翠 银饰 金饰 足金 k金 克拉 对戒 手镯 婚戒 吊坠 珍珠 金子
  链子 手链断了 项链断了 银子 耳钉 耳夹 胸针 戒圈 手寸 |
  jewellery, jewelry, ring, necklace, wristwatch, gold, diamond, diamonds, carat, earrings, bracelet, necklaces,
  pendant, rings, wedding ring, engagement ring, pearls, silver chain, platinum, gemstone, ring size, resize, chain,
  chains, my ring, ring finger, finger, brooch, silver, cufflinks, locket, studs

书 图书 教材 课本 书本 小说 绘本 书店 借书 还书 杂志 |
  book, books, textbook, novel, novels, magazine, bookshop, bookstore, library card, borrow a book, ebook, comics,
  textbooks

玩具 积木 乐高 娃娃 拼图 模型 盲盒 手办 |
  toy, toys, lego, doll, puzzle, model kit, plush, teddy, action figure, board games

虫 虫子 蚊子 蟑螂 害虫 | insect, bug, bugs, pest, flies, fly, mosquito, ants

花盆 盆 盆子 | pot, planter

花 植物 盆栽 绿植 树 花材 花瓶 养花 花开 谢了 凋谢 花期 保鲜 枯萎 蔫 枯 多肉 兰花 绿萝 发财树 仙人掌 苗 种子 蕨 盆景 |
  plant, flower, tree, greenery, vase, blooms, blooming, wilted, wilting, wilt, withered, fading flowers,
  keep fresh, plants, succulent, succulents, cactus, cacti, orchid, orchids, fern, ferns, palm, houseplant, seeds,
  seedlings, bonsai, lily, herbs, shrub, roses to plant

手表 表带 修表 表盘 机械表 石英表 走时 换电池表 |
  watch strap, wristwatch, watch battery, watches, my watch, clock, watchmaker, quartz, smartwatch, strap

名片 海报 复印 彩印 装订 传单 印刷 宣传册 易拉宝 横幅 印 打印店 画册 贴纸 标签 打样 |
  business cards, flyers, flyer, posters, poster, photocopy, photocopies, copies, binding, bound, banner, leaflets,
  printed, print shop, brochure, brochures, stickers, labels, double sided, proof copy, colour copies, thesis

设计稿 分辨率 源文件 文件格式 出图 设计图 矢量 |
  artwork, resolution, file format, pdf, jpg, png, vector, dpi, layout, design file, which format, my design

纸 纸张 克重 铜版纸 a4 | paper, gsm, glossy, matte, a4, a3, cardboard

帐篷 露营装备 滑雪板 睡袋 钓鱼 鱼竿 登山 |
  tent, tents, sleeping bag, camping gear, skis, snowboard, fishing, fishing rod, hiking boots, kayak, surfboard,
  outdoor gear

厨具 锅 刀 碗 杯子 盘子 餐具 保温杯 水壶 筷子 |
  pan, pans, pots and pans, knife, knives, bowl, cup, mug, plates, cutlery, kettle, glasses for wine, bottle opener,
  cookware

母婴 奶粉 尿不湿 纸尿裤 婴儿车 推车 奶嘴 童车 |
  nappies, nappy, diapers, diaper, pram, stroller, pushchair, buggy, baby formula, dummy, baby clothes

烟 电子烟 香烟 打火机 | cigarettes, cigarette, tobacco, vape, lighter, cigars, vaping

茶叶 茶 绿茶 红茶 普洱 龙井 | tea, green tea, black tea, tea leaves, herbal tea

相机 镜头 无人机 耳机 音箱 充电宝 平板 手柄 游戏机 键盘 |
  camera, lens for camera, drone, headphones, earbuds, earphones, speaker, console, playstation, xbox, controller,
  gadget, electronics

床垫 睡 软床 硬床 棕垫 乳胶 记忆棉 枕头 腰疼睡 试睡 席梦思 床板 护腰 |
  mattress, mattresses, pillow, pillows, duvet, memory foam, firm, soft, topper, bed frame, bed linen, sleep on it,
  back ache mattress, sleep trial, test the mattress, side sleeper, springs

文具 笔 钢笔 本子 笔记本子 铅笔 文具盒 彩笔 墨囊 |
  pen, pens, pencil, pencils, notebook, notebooks, stationery, fountain pen, notepad, crayons, envelopes

装饰品 花瓶 相框 镜子 挂画 摆件 蜡烛 香薰 |
  vase, mirror, mirrors, picture frame, ornament, candle, scented, cushions, cushion, poster frame

手工 毛线 针线 织毛衣 布 十字绣 缝纫机 |
  knitting, wool for, yarn, needles, sewing machine, embroidery, crochet, fabrics, craft, crafts

礼盒 年货 礼品盒 送礼的 过年送礼 伴手礼盒 | hamper, gift basket, gift set, gift sets, christmas box, box as a gift

日用品 纸巾 卫生纸 牙膏 洗发水 沐浴露 香皂 垃圾袋 |
  toothpaste, toilet paper, soap, shower gel, tissues, toiletries, razor, bin bags, deodorant

装订 硬壳 精装 胶装 做成一本书 骑马钉 封面 |
  hardcover, hard cover, spiral, staple, book binding, make a book, cover page, laminate, laminated
`
