/** What people have done to look and feel good. */
export const beauty = `
化妆品 口红 香水 | makeup, cosmetics, lipstick, perfume

美甲 指甲 指甲油 卸甲 做指甲 甲油胶 | nails, manicure, pedicure, gel nails, nail polish, acrylics

睫毛 嫁接睫毛 眉毛 纹眉 种睫毛 修眉 | eyelashes, lashes, eyebrows, brows, lash extensions, microblading

脱毛 除毛 激光 | hair removal, waxing, wax, laser, bikini line, smooth legs

按摩 推拿 足疗 水疗 桑拿 汗蒸 精油 spa 捏脚 刮痧 拔罐 放松 |
  massage, spa, sauna, steam room, jacuzzi, wellness, relax, back rub, hot stone, aromatherapy

纹身 刺青 打耳洞 穿孔 洗纹身 | tattoo, tattoos, piercing, pierced, ink done

防晒 晒黑 晒伤 | sunscreen, spf, tan, tanning, sunburn, sun cream, sunbed

皱纹 抗衰 玻尿酸 瘦脸针 抗老 双眼皮 隆鼻 整形 | wrinkles, botox, anti-aging, anti-ageing, filler, cosmetic surgery

化妆 上妆 粉底 粉底液 眼影 睫毛膏 眼线 妆 化个妆 试妆 彩妆 腮红 遮瑕 卸妆 |
  makeup, make-up, make up, foundation, mascara, eyeliner, eye shadow, concealer, blush, do my makeup, lipsticks

面霜 乳液 精华 爽肤水 洗面奶 护手霜 眼霜 |
  cream, lotion, serum, moisturiser, moisturizer, toner, cleanser, face wash

动物实验 零残忍 | cruelty free, tested on animals, animal testing
`
