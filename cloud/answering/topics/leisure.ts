/** What people do for pleasure. */
export const leisure = `
游泳 泳池 游泳池 泳帽 泳衣 学游泳 游泳课 泳道 儿童池 滑梯 水深 深水 水温 |
  swim, pool, swimming pool, swimming, swimming lessons, lanes, slides, kids pool, paddling pool, how deep,
  water temperature, learn to swim, swimming cap, goggles

健身 健身房 运动 锻炼 瑜伽 跑步 练 练习 训练 普拉提 动感单车 搏击 拳击 器械 力量 有氧 私教 撸铁 跑步机 减脂塑形 团课 |
  gym, fitness, workout, exercise, yoga, sport, sports, train, exercises, pilates, spinning, boxing, weights,
  cardio, treadmill, zumba, crossfit, personal training, group classes, equipment at the gym, fitness class, squash,
  tennis, badminton, court, football

门票 票 入场 买票 票价 电子票 取票 检票 站票 学生票 成人票 通票 年票 |
  ticket, tickets, admission, entrance fee, entry, e-ticket, entrance, day pass, season ticket, print my ticket

唱歌 音乐 比赛 乐队 驻唱 球赛 看球 直播球赛 世界杯 |
  song, music, football match, sing, bands, bands play, watch football, show the game, champions league, world cup,
  the match, live sports, watch the

购物 买东西 逛街 特产 纪念品 | shopping, souvenir

烧烤 野餐 露营 | barbecue, picnic, camping

摄影 拍摄 拍照片 | photographer, photo shoot

演唱会 音乐会 话剧 展览 博物馆 戏 音乐剧 歌剧 演出 相声 脱口秀 马戏 |
  concert, theatre, exhibition, museum, gallery, play, theater, musical, opera, show, performance, gig, comedy,
  circus

节目单 几点开始 几点开演 多久一场 | programme, starts at, begins, how long is the show

充值 皮肤 段位 组队 外挂 封号 被封 | in-game, skins, banned, ban, cheating, level up, gems

滑雪 潜水 爬山 徒步 骑行 跳舞 | skiing, diving, hiking, climbing, cycling, dancing

钢琴 吉他 画画 舞蹈 书法 乐器 小提琴 调音 古筝 琴 架子鼓 尤克里里 |
  piano, guitar, painting, dance class, instrument, instruments, violin, tuning, drums, strings, keyboard piano,
  ukulele, cello, flute, saxophone

电影 影院 影城 场次 排片 大片 上映 看电影 imax 3d |
  movie, film, films, movies, cinema, screening, showing, showings, premiere

字幕 原声 配音 原版 | subtitles, subtitled, dubbed, original language, original version

爆米花 零食 小吃 可乐 瓜子 巧克力 糖果 饼干 坚果零食 辣条 果冻 |
  popcorn, snacks, snack, nachos, crisps, chips, sweets, candy, cola, soda, chocolate, chocolates, biscuits,
  candy bar, chewing gum, toast, jam, honey, cereal, marmalade

博物馆 展览 美术馆 展品 特展 看展 |
  museum, exhibition, exhibitions, exhibits, gallery, art gallery, paintings, collection of

讲解 讲解器 语音导览 导览 解说 | audio guide, guided tour, guided tours, tour guide, explained

中场 中途 结束时间 多长时间一场 散场 开演 开场 |
  interval, intermission, how long is the, running time, finishes, starts at

剧本杀 密室 桌游 ktv 网吧 台球 保龄球 游乐场 过山车 |
  escape room, board game, karaoke, bowling, billiards, pool table, theme park, roller coaster, rides, arcade,
  laser tag

游戏 网游 手游 服务器 区服 开服 打不了 副本 装备 点券 钻石充值 道具 |
  game, games, server, servers, gaming, ping, matchmaking, items, in-game purchase, coins, gems, console

封号 账号被封 被封 解封 外挂 作弊 禁言 封禁 |
  banned, ban, unban, suspended account, cheating, cheater, hacker, got banned

泳衣 泳裤 比基尼 泳镜 泳圈 浮板 |
  swimwear, swimsuit, trunks, bikini, bikinis, bathing suit, goggles, armbands, swim shorts, burkini

喂食 动物园 动物表演 看动物 大熊猫 喂动物 海豚 企鹅 老虎 |
  feeding time, feed the animals, see the animals, pandas, penguins, dolphins, lions, petting zoo, zoo
`
