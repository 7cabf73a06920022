/** Feasts, and what belongs to them. */
export const events = `
鲜花 花束 玫瑰 捧花 花篮 百合 向日葵 开业花篮 束花 送花 订花 手捧花 花店 康乃馨 满天星 绣球 郁金香 菊花 干花 永生花 |
  flowers, bouquet, bouquets, roses, florist, floral, tulips, carnations, lilies, wreath, orchid bouquet, sunflower,
  sunflowers, hydrangea, dried flowers, stems, bunch of

宴席 自助 茶歇 团餐 宴会 酒席 订餐 年会 聚餐 会餐 |
  catering, buffet, cater, finger food, banquet, reception, office party

拍摄 证件照 婚纱照 全家福 写真 底片 精修 相册 修图 拍照 拍套 艺术照 儿童照 跟拍 摄影师 |
  photo shoot, photographer, photography, portrait, portraits, family photo, wedding photos, retouch, edited photos,
  headshot, passport photo, album, prints, photo session, shoot, negatives

司仪 音响 乐队 话筒 投影仪 | dj, band, live band, sound system, microphone, stage, entertainer, magician, speakers

葬礼 白事 追悼会 祭奠 去世 过世 走了 离世 丧事 悼念 |
  funeral, memorial, condolences, burial, died, passed away, sympathy, chapel, grave, coffin, condolence,
  lost my father, lost my mother

证件照 一寸 二寸 白底 蓝底 签证照 护照照片 |
  passport photo, passport photos, visa photo, biometric, id photo, picture for my visa, picture for my passport,
  photo for my id, photo for my passport
`
