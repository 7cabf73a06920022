/** What people wear, and what is done to it. */
export const clothing = `
衣服 服装 上衣 裙子 裤子 外套 衬衫 t恤 卫衣 西装 西服 礼服 大衣 羽绒服 毛衣 婚纱 牛仔裤 裙 裤 衬衣 短袖 睡衣 汉服
  旗袍 夹克 风衣 棉袄 校服 工作服 自带衣服 换几套 礼服几套 秀禾 古装 |
  clothes, clothing, dress, trousers, jacket, shirt, coat, suit, suits, tuxedo, gown, sweater, jumper, down jacket,
  jeans, blouse, skirt, hoodie, t-shirt, tshirt, tee, shorts, uniform, pyjamas, coats, jackets, dresses,
  wedding dress, garment, garments, outfit, pants, outfits, costume, costumes, change clothes, what to put on,
  second outfit

鞋 鞋子 球鞋 靴子 皮鞋 运动鞋 高跟鞋 凉鞋 拖鞋 跑鞋 |
  shoe, shoes, sneakers, boots, trainers, heels, sandals, slippers, footwear

~ 内衣 袜子 内裤 文胸 丝袜 | underwear, bra, socks, tights, lingerie

~ 围巾 手套 腰带 皮带 领带 帽子 | scarf, gloves, belt, tie, hat, cap

改衣 裤长 改短 改小 收腰 裁缝 拉链 扣子 缝 缝补 锁边 裤脚 改裤子 改衣服 改大小 纽扣 |
  alterations, alteration, alter, altered, tailor, tailoring, hem, shorten, shortened, take in, take it in, let out,
  zipper, zip, button, buttons, sew, sewing, seam, too long

污渍 油渍 墨水 洗不掉 洒 发黄 领子 笔印 擦不掉 沾 沾了 弄脏 脏东西 印子 污迹 霉点 |
  stain, stains, stained, spilled, spilt, spill, ink, grease, wont come out, spot, mark, marks, mark on

干洗 干洗店 洗衣店 洗衣服 湿洗 | laundry, laundrette, launderette, dry cleaner, dry cleaning, dry clean, dry cleaned

熨烫 熨 起皱 皱 烫平 | iron, ironing, ironed, pressed, steam, wrinkled, creased, creases, crumpled
`
