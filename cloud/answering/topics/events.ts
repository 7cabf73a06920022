/** Feasts, and what belongs to them. */
export const events = `
鲜花 花束 玫瑰 捧花 花篮 百合 向日葵 开业花篮 束花 送花 订花 手捧花 花店 康乃馨 满天星 绣球 郁金香 菊花 干花 永生花 |
  flowers, bouquet, bouquets, roses, florist, floral, tulips, carnations, lilies, wreath, orchid bouquet, sunflower,
  sunflowers, hydrangea, dried flowers, stems, bunch of

宴席 自助 茶歇 团餐 宴会 酒席 订餐 年会 聚餐 会餐 |
  catering, buffet, cater, finger food, banquet, reception, office party

布置 装饰 气球 装扮 会场布置 | decoration, decorate, decorations, balloons, decorated, set the room

拍摄 证件照 婚纱照 全家福 写真 底片 精修 相册 修图 拍照 拍套 艺术照 儿童照 跟拍 摄影师 |
  photo shoot, photographer, photography, portrait, portraits, family photo, wedding photos, retouch, edited photos,
  headshot, passport photo, album, prints, photo session, shoot, negatives

贺卡 留言 写字 卡片 祝福 备注 附句话 写句话 写上名字 写名字 寄语 写个 写上 写生日快乐 写祝福 插牌 加张卡片 写卡片 |
  greeting card, card message, message, write a name, inscription, writing on, add a card, written on, handwritten,
  write happy birthday, write something, lettering, put a message, with the name, write on it, put a note,
  secret admirer, a few words, say happy, from all of us

匿名 惊喜 不想让他知道 不想让她知道 不留名 | anonymous, anonymously, surprise, secret, dont want them to know

司仪 音响 乐队 话筒 投影仪 | dj, band, live band, sound system, microphone, stage, entertainer, magician, speakers

葬礼 白事 追悼会 祭奠 去世 过世 走了 离世 丧事 悼念 |
  funeral, memorial, condolences, burial, died, passed away, sympathy, chapel, grave, coffin, condolence,
  lost my father, lost my mother

证件照 一寸 二寸 白底 蓝底 签证照 护照照片 |
  passport photo, passport photos, visa photo, biometric, id photo, picture for my visa, picture for my passport,
  photo for my id, photo for my passport
`
