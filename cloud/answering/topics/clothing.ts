/** What people wear, and what is done to it. */
export const clothing = `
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
