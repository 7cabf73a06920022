/** What people do for pleasure. */
export const leisure = `
游泳 泳池 游泳池 泳帽 泳衣 | swim, pool, swimming pool, swimming

健身 健身房 运动 锻炼 瑜伽 跑步 练 练习 训练 |
  gym, fitness, workout, exercise, yoga, sport, sports, train, exercises

门票 票 入场 买票 票价 | ticket, tickets, admission, entrance fee, entry

唱歌 电影 音乐 比赛 演出 游戏 | song, movie, film, music, match, concert, game, show, sing

购物 买东西 逛街 特产 纪念品 | shopping, souvenir

烧烤 野餐 露营 | barbecue, picnic, camping

摄影 拍摄 拍照片 | photographer, photo shoot

演唱会 音乐会 话剧 展览 博物馆 | concert, theatre, exhibition, museum, gallery

节目单 几点开始 几点开演 多久一场 | programme, starts at, begins, how long is the show

充值 皮肤 段位 组队 外挂 封号 被封 | in-game, skins, banned, ban, cheating, level up, gems

滑雪 潜水 爬山 徒步 骑行 跳舞 | skiing, diving, hiking, climbing, cycling, dancing

钢琴 吉他 画画 舞蹈 书法 | piano, guitar, painting, dance class, instrument

活动报名 参加活动 抽奖 中奖 奖品 | raffle, prize, win, competition, giveaway, lottery
`
