/** How people tell what happened to them, where a company has a word for what they need. */
export const everyday = `
垃圾 分类 厨余 扔 丢掉 清运 扔掉 扔哪 废品 处理旧家具 |
  rubbish, garbage, trash, waste, dispose, disposal, throw away, bin, bins, recycling, junk, skip, dump, haul away,
  get rid of my old

拍照 闪光灯 录像 自拍 能拍照 | take photos, take pictures, flash, filming, selfie, photos allowed

活动报名 参加活动 抽奖 中奖 奖品 | raffle, prize, win, competition, giveaway, lottery

活动 讲座 读书会 工作坊 亲子活动 周末活动 私人聚会 私人活动 包下 包场 整个店 |
  events, talks, reading, story time, workshop on, whats on, events this, private event, private party,
  hire the whole, hire the place, whole place, have it to ourselves, exclusive, birthday do, rent the room,
  hire the room

布置 装饰 气球 装扮 会场布置 | decoration, decorate, decorations, balloons, decorated, set the room

匿名 惊喜 不想让他知道 不想让她知道 不留名 | anonymous, anonymously, surprise, secret, dont want them to know

贺卡 留言 写字 卡片 祝福 备注 附句话 写句话 写上名字 写名字 寄语 写个 写上 写生日快乐 写祝福 插牌 加张卡片 写卡片 |
  greeting card, card message, message, write a name, inscription, writing on, add a card, written on, handwritten,
  write happy birthday, write something, lettering, put a message, with the name, write on it, put a note,
  secret admirer, a few words, say happy, from all of us

发文件 传给你 传文件 直接传 发给你 怎么发给你 u盘 发邮箱 发过来 |
  send you the file, send the file, email you, send it to you, usb, bring a usb, upload the file, share the file,
  attach

打印 打印机 论文 复印件 黑白 彩色打印 页 双面 打一份 多打 一百页 0页 文档 |
  print, printer, printing, print out, page, pages, black and white, in colour, document, documents printed, thesis,
  copy my, print my

手机号 换手机 换号 绑定 解绑 | change phone number, link, unlink, bind

搜索 查找 怎么找 | search, find, look up

语言 中文版 英文版 翻译 切换语言 英文 中文 换成中文 换成英文 改成英文 多语言 有英文 什么语言 日文 韩文 西班牙语 德语
  法语 |
  language, german, spanish, french, translate, chinese, translation, languages, in english, in chinese, italian,
  portuguese, multilingual, translated

隐私 泄露 保密 信息安全 加密 个人信息 安全吗 会不会泄露 信息泄露 保密吗 隐私政策 |
  privacy, private data, encrypted, encryption, confidential, gdpr, hacked, private, who can see, secret,
  safe with you, data protection, protected, security

删除 删掉 清除 清空 | delete, remove, erase, clear, get rid

扫描 扫码 二维码 拍照 | scan, scanning, camera, qr code, picture, photo

设置 配置 选项 在哪设置 | settings, setting, configure, configuration, option

通知 提醒 消息推送 | notification, reminder, notify, alert

网站 官网 网页 链接 打不开 网上办 在网上 | website, web page, site, browser, web, on the web

邮箱 邮件 电子邮件 | email, e-mail, inbox, mail address

应用 app 小程序 手机版 客户端 软件 程序 手机端 电脑版 网页版 手机上 手机能用 在手机上 有app吗 ipad 平板 手机上打印
  用手机 从手机 |
  app, application, program, software, mobile app, apps, tablet, ipad, iphone app, android app, desktop version,
  web version, on mobile, from my phone, with my phone, on my phone, via app, from phone

~ 下载 安装包 哪里下载 怎么下载 下不了 下载不了 |
  download, downloading, installer, download link, where to download, installation file

~ 更新 升级 新版本 升级不了 怎么升级 最新版 更新不了 版本 |
  update, upgrade, new version, latest version, updates, updating, upgrading, newest version, latest

慢 卡顿 很卡 反应慢 加载 转圈 太慢 好慢 卡死 一直转 转圈圈 没反应 半天 打开慢 卡住 死机了 太卡 好卡 卡了 卡得很 |
  slow, freeze, freezing, lag, hang, load, loading, stuck, slowly, frozen, lagging, hangs, not responding,
  unresponsive, wait forever, spinning, sluggish, performance

~ 报错 错误 出错 闪退 崩溃 提示错误 出现错误 一直报错 弹出 失败 不成功 提示 |
  error, crash, crashes, bug report, errors, error message, failed, fails, crashing, keeps crashing, bug,
  something went wrong, unsuccessful

过敏 敏感肌 副作用 刺激 敏感 泛红 湿疹 红疹 起疹子 发红 发痒 痒 刺痛 |
  allergy, allergic, sensitive, side effect, irritation, rash, eczema, redness, itchy, itch, sting, stings, hives,
  burns my, reaction

健康 健康证 体检证 身体要求 身体条件 能不能参加 心脏病能 |
  health check, health condition, medical condition, heart condition, am i fit, fit enough, health requirements,
  bad back, bad knee

紧急 急诊 急救 突发 救护车 出血 流血 昏倒 撞了 被撞 半夜 喘不上气 中毒 误食 误吞 急 夜里 大半夜 孩子发烧 发高烧 烧到 |
  emergency, first aid, at once, emergencies, urgent care, ambulance, bleeding, collapsed, cant breathe, poisoned,
  swallowed, run over, hit by a car, accident, middle of the night, high fever, has fever,
  in the middle of the night, at night with

测量 量尺寸 | measure, measuring, survey

设施 配套 设备齐全 有哪些服务 | facilities, amenities, equipment, services

行李 寄存 存包 箱子 超重 托运 随身 登机箱 手提 液体 背包带 |
  luggage, baggage, suitcase, bags, leave my bag, bag, hand luggage, carry-on, carry on, checked bag, checked bags,
  overweight, cabin bag, liquids, hold luggage

抽烟 吸烟 禁烟 无烟 吸烟房 | smoke, smoking, non-smoking, cigarette

占地方 占地 家里小 空间小 地方小 收起来 收纳 折叠起来 放阳台 摆哪里 不占地 |
  take up space, takes up, small flat, small apartment, fold it, folds away, foldable, stow, footprint, compact

保密 保守秘密 不告诉别人 会不会告诉 别告诉 谁能看到 让人知道 留底 泄露出去 不要外传 删除文件 |
  confidential, confidentiality, secret, tell anybody, tell anyone, dont tell, find out, hear of it, keep silent,
  discreet, who can see, keep a copy, keep my files, leak, delete my files, nobody else sees, safe with

家里 上门 到家 我家 在家 | at home, my home, my house, my place, come to me

安全 放心 危险 有害 有毒 伤身 孩子安全吗 会不会有危险 出事怎么办 有保障吗 放心吗 |
  safe, secure, danger, dangerous, harmful, toxic, poisonous, safety, harmless, friendly, is it dangerous,
  what if something happens, risky, risk, is it safe for, any danger, safe enough

害怕 担心 紧张 怕 | afraid, scared, worried, nervous, fear

受伤 摔伤 扭伤 骨折 伤口 意外 伤到 | injury, injured, accident, wound, sprain

生病 感冒 发烧 疼 痛 不舒服 症状 病 咳嗽 流鼻涕 退烧 病假 不舒服了 难受 身体不舒服 头晕 头痛 喉咙痛 嗓子疼 鼻塞
  牙龈肿 发炎 感染 过敏性 高血压 血糖 糖尿 心脏 |
  ill, sick, fever, pain, hurt, symptom, disease, unwell, cough, flu, cold, sick leave, too sick, dizzy,
  sore throat, runny nose, infection, blood pressure, blood sugar, diabetes, heart, headache, migraine, swollen,
  inflamed, a cold, hay fever, asthma

搬家 搬运 搬 搬到 换地方 新家 移机 迁移 搬走 搬东西 搬家公司 打包搬 大件 钢琴搬运 搬上楼 搬上去 搬下来 刚搬 新地址
  搬了 换了地址 换住址 |
  moving house, movers, move house, moving, moved, new home, relocate, moving company, removal, removals,
  move my things, carry upstairs, heavy items, moving van, house move, just moved, new street, new address,
  have moved, i moved, moving to, different address now

出差 外出 不在家 度假 去度假 去旅游 出去玩几天 不在本地 离开几天 不在国内 回国 |
  away, business trip, travelling, not at home, on holiday, on vacation, going away, out of the country,
  out of town for, abroad for, be gone, wont be here, not here next week, not around

等多久 等了好久 等了一个月 等了半天 还要等 还要多久 催一下 怎么还没好 怎么还没来 还没来 等了0天 等了0个小时 等位
  要等位 等位久 要排多久 现在人多 |
  still waiting, how much longer, been waiting, waiting for, taking so long, still nothing, nothing yet, any news,
  any update, not here yet, waiting time, wait time, is there a wait, long wait, have to wait, how busy

额外 隐形收费 隐性收费 隐形消费 乱收费 加收 多收 另外给钱 |
  hidden costs, hidden charges, extras, extra costs, on top, additional fee, included in the price, all inclusive,
  supplement

服务范围 郊区 范围 市区 覆盖范围 哪些区 哪些地方 到不到 乡下 镇上 远郊 多远能 |
  area, areas, which area, which areas, come out to, outskirts, suburbs, villages, region, radius, how far do you,
  do you cover, serve my, my area, zone, out of town, live outside

流程 步骤 程序 怎么走流程 怎么个流程 第一步 接下来 |
  process, steps, procedure, what happens next, next step, what happens, how does this work, how do i start

资质 有证吗 专业吗 正规吗 正规 持证 有资格 经验丰富 干了几年 靠谱吗 |
  qualified, certified, licensed, insured and, professional, professionals, trained, accredited, experienced,
  trustworthy, know what you are doing, who does the work

上门 上门服务 来家里 到家里 来我家 去我家 上门取 来拿 过来拿 来取 派人 派个人 没空送 送过去 |
  come to my, come to your home, home visit, home visits, house call, house calls, come over, come round, come out,
  send someone, send somebody, pick it up from, collect from my, somebody come, someone come

陪 陪同 一起来 带朋友 带人 家属 带家人 带个朋友 闺蜜 兄弟 我妈想来 一起来看 陪我 带两个人 |
  bring a friend, bring someone, bring somebody, plus one, come along, come with me, accompany, my partner,
  companion, my mum wants to come, bring my mum, with a friend, come with my, bring people

丢失 弄丢 找不着 不见 掉在 落下 忘拿 捡到 忘在你们 落在 忘在 忘记拿 忘了拿 忘带 遗失 遗落 丢了 失物 |
  forgot my, left something, i forgot, left it, lost my, did you find, have you found, lost property,
  lost and found, leave behind, left behind, left my

售后 有问题找谁 出了问题 有毛病 | something is wrong, anything goes wrong, something wrong, after i buy

试用 先试 试睡 试坐 试吃 坐坐看 试戴 试驾 尝一下 尝尝 |
  test drive, taste it, sit on it, try on, try them on, try some, have a taste, sample it, test the

没空 没时间 忙 太忙 抽不出时间 腾不出时间 | no time, too busy, havent got time, dont have time, busy all day

重物 太重 搬不动 重的东西 保险柜 大家伙 抬 |
  heavy, too heavy, bulky, large items, lift it, carry it, carry it up, hundreds of kilos, safe to move

裁切 锯 切割 切成 裁成 按尺寸切 | cut to size, cut it, cut wood, saw, sawn, trim it, cut them, cut boards

存放 临时放 没地方放 先放你们那 放几天 放一个月 存一阵 保管 代管 放到明天 吃不完 隔天 放几天坏 能放几天 要放冰箱吗
  没吃完 |
  keep it for me, hold it for me, store it for, put aside, nowhere to put, no room for, store for a month,
  keep it until, set aside, hold it, until tomorrow, keep until, eat it later, next day still, in the fridge,
  leftovers keep, how long is it good

够不够 够吗 够用吗 够喝 够吃 够大 够几个人 够不够用 够长 一个够 吃买多大 买多大 买几个 买多少 要几斤 几个人吃 几寸够
  盘子不够 不够用 |
  enough, is it enough, one enough, will that be enough, big enough, long enough, enough for, how many do i need,
  how much do i need, which size for 0, enough for 0, feeds, serves 0, how big for, how many for

适合 合适吗 合不合适 适不适合 能不能用 能用吗 适用 兼容 配不配 通用吗 匹配 |
  suitable, right for, compatible, compatible with, work with, works with, goes with, fit for, ok for, good with,
  suit me, match, matches

注意事项 注意什么 要注意 忌口 能不能吃 能不能喝 有什么讲究 前一天 事先 之前要做 |
  anything i should know, what should i avoid, avoid, before i come, prepare, preparation, before the, precautions,
  not allowed to, eat before, drink before

效果 见效 多久见效 能维持多久 保持多久 能管多久 三天就掉 才三天 没几天就 没用几天 刚用就 一周就 才用了 刚买就坏
  提高成绩 能提高吗 有帮助吗 有没有效果 提高多少 |
  how long does it last, how long will it last, last for, lasting, see results, work for me, before and after,
  only lasted, after two days, after a week, already broken, already, lasted only, didnt last, does it help,
  does it really help, will it help, improve, improvement, better grades, pass rate, progress will

第一次 头一次 没来过 没做过 没用过 新客 第一次来 第一次做 不会戴 第一次戴 不会弄 不会装 学不会用 教我怎么 怎么戴
  怎么穿 |
  first time, first visit, never been, new here, never used, new customer, never had, show me how, teach me how,
  dont know how, how do i put, how to wear, how do i wear, put them in

下次 后续 复查 回访 再来 多久来一次 几次能好 要来几次 几次才 |
  follow-up, come back, how many sessions, how many times, sessions, next visit, how many visits, see you again,
  how often do i have

人手 多少员工 几个师傅 谁来做 谁负责做 谁来弄 是谁 |
  who will do, who comes, who is coming, how many people come, who does it, who will be

带走 自己拿 我自己去拿 自己去取 自己来拿 开车来取 |
  i'll collect, collect it myself, come and get, fetch, fetch it, get it myself, get it from you, pick up in store,
  click and collect

改错 名字错 日期错 写错名字 地址错 电话错 信息错误 搞错日期 打错字 |
  spelled wrong, misspelled, name is wrong, wrong phone number, wrong email, made a typo, wrong street, moved house

替别人 帮别人 代别人 给别人 帮朋友 替我妈 帮我妈 给家人 代领 代取 代办 |
  for someone else, for somebody else, on behalf, for my mother, for my father, somebody else, collect for my,
  someone else pick

续 续约 续费 续报 续期 到期 快到期 到期了 自动续 |
  renewal, expires soon, about to expire, run out, ran out, expired, runs out, extend my contract, renew it

证明 开证明 盖章 开个证明 在职证明 收入证明 |
  proof, letter from, confirmation letter, written proof, statement for my, certificate for my, letter for

噪音 太吵了 吵死了 施工声 装修吵 影响楼下 影响邻居 楼下投诉 吵不吵 声音大不大 嗡嗡响 |
  party next door, cant sleep, too loud, barking, music late, noise at night, drilling, disturb the neighbours,
  neighbours complain, how loud, hum, humming, buzzing

小费 给小费 | tip, tips, gratuity, tipping, service included

等候区 休息区 有地方等 在那等 在店里等 休息 歇一会 坐会儿 |
  wait there, waiting room, can i wait, wait for it, waiting area, while i wait, somewhere to wait, lounge,
  take a rest, sit for a while

儿童区 玩的地方 游乐区 孩子玩 带孩子玩 |
  play area, playground, play corner, something for the kids, for the kids, keep the kids busy, family friendly,
  activities for children

充电 充手机 手机没电 借充电宝 插座在哪 | charge my phone, phone is dead, power bank, plug in, somewhere to charge

空调热 太热 太冷 冷吗 热吗 闷 | too hot in, too cold in, freezing in, is it cold, is it warm, is it heated, heated

着装 穿衣 正装 戴泳帽 穿拖鞋 换鞋 穿什么鞋 |
  what shoes, wear, clothes do i need, dress up, trainers allowed, wear jeans, smart casual

规矩 能不能带 让不让 允许 可不可带 禁 不让 限制 违规 |
  permitted, are we allowed, am i allowed, is it allowed, are there rules, restrictions, forbidden,
  against the rules

重做 卸了重做 重做 返工 重新做 补做 再做一次 免费补 重配 |
  redo, do it again, touch up, touch-up, made again, correct it, once again for free, fix your work,
  still not right, wrong again

改期 改成周 换到周 改到周 换到下周 换天 挪到 改到明天 改约时间 |
  move my appointment, different time, come on another, instead of, swap the day, change the day, change the date,
  move the date, move my, another date

办公 插座 充电的地方 带电脑 办公 自习 坐一下午 |
  any sockets, place to work, work on my laptop, study here, somewhere to work, bring my laptop
`
