/** Single words of daily life, and what a company may have written about them. */
export const words = `
january, february, march the, april, june, july, august, september, october, november, december, autumn, midweek > 什么时候 季节
noon, midday, dawn, dusk, sunset, evenings, mornings, lunchtime, 正午, 黄昏, 大清早, 一大早 > 什么时候 营业时间
midnight, nighttime, late-night, 深更半夜, 三更半夜, 后半夜 > 夜间 营业时间
boy, girl, boys, girls, teen, teenagers, youngsters, kiddo, 丫头, 小子, 闺女, 男娃, 女娃, 儿女 > 孩子
grandmother, grandfather, granny, grandad, mother-in-law, old man, old lady, 丈母娘, 公公, 婆婆, 岳父, 老头, 大爷, 大妈 > 老人
church, temple, mosque, 教堂, 寺庙, castle, palace, monument, tower, ruins, 古镇, 古迹, 城堡 > 景点
hawaii, california, florida, texas, chicago, boston, miami, scotland, wales, dublin, belfast, edinburgh, manchester > 国外 外地
africa, asia, russia, ukraine, egypt, morocco, croatia, iceland, finland, hungary, prague, vienna, amsterdam, madrid > 国外
zurich, milan, munich, moscow, shanghai, beijing, hanoi, jakarta, bali, maldives, hawaiian, mediterranean > 国外
埃及, 土耳其, 希腊, 瑞典, 挪威, 芬兰, 冰岛, 奥地利, 葡萄牙, 巴厘岛, 马尔代夫, 印尼, 菲律宾, 柬埔寨, 澳门, 欧盟, 东南亚 > 国外
police, cops, officer, arrested, crime, criminal, burglar, burglary, broke in, break-in, broken into, thieves, pickpocket > 盗窃 报案
stole, steal, steals, stealing, gone missing, vandalised, 入室, 撬门, 撬锁, 小偷进, 偷东西, 扒手, 手脚不干净, 顺走 > 盗窃 报案 安全
trust, honest, reliable, dependable, background check, references, 信得过, 可信, 靠得住, 老实, 正规, 正规吗, 可靠, 放心 > 安全 资质
sloppy, careless, lazy, rushed, half done, not finished, forgot to clean, missed a spot, 马虎, 偷懒, 糊弄, 没弄干净, 没擦干净 > 投诉 重做
again properly, do better, done properly, redone, come back and, 返工重做, 重新来, 重新弄, 再来一遍, 再做一遍, 重拍, 重来 > 重做
ugly, looks bad, looks awful, look fat, dont like how, not pretty, 好丑, 难看, 太丑, 不好看, 不自然, 显胖 > 重做 投诉 退货
boring, bored, dull day, rainy day, something to do, 无聊, 没意思, 有什么玩, 玩什么 > 儿童区 活动 设施
storm damage, hailstorm, lightning, tree fell, fell on my, earthquake, tornado, hurricane, 雷劈, 树倒, 倒了砸, 砸到, 砸坏 > 理赔 报案 坏了
flooded, burst, burned down, caught fire, on fire, smoke damage, 泡坏, 水泡了, 烧坏, 着火烧, 失火 > 理赔 报案 坏了
quote for, premium for, insure my, price to insure, 保费多少, 一年保费 > 价格 保险
wedding ring, honeymoon, fiance, fiancee, bridesmaid, best man, registry office, 蜜月, 伴娘, 伴郎, 婚车, 喜糖 > 婚礼
halloween, carnival, mardi gras, oktoberfest, independence day, labour day, 万圣节, 感恩节, 教师节, 儿童节, 父亲节, 重阳 > 节假日
helicopter, airplane, aircraft, pilot, jet, 直升机, 热气球, 滑翔伞, 跳伞, bungee, paragliding > 机场 旅游团
monkey, tiger, lion, bear, elephant, giraffe, snake, frog, whale, shark, owl, wolf, zoo, 猴子, 狮子, 大象, 长颈鹿, 蛇 > 喂食
horse, pony, goat, sheep, cow, pigs, farm, farmer, 马, 羊, 牛, 猪, 农场, 骑马, horse riding > 喂食 户外
claws, claw, paws, paw, tail, fur, whiskers, feathers, matted, shedding, 爪子, 尾巴, 毛打结, 掉毛, 指甲太长 > 剃毛 洗澡
flea, fleas, tick, ticks, worms, worming, lice, 跳蚤, 虱子, 蜱虫, 打虫, 体内驱虫 > 驱虫 虫
booster, boosters, injections, shots for, needs her shots, 加强针, 补种, 打针没 > 疫苗
castration, spaying, spayed, neutering, in heat, pregnant cat, litter of, 发春, 配种, 生小狗 > 绝育
toe, thumb, wrist, elbow, jaw, chin, ankle, hip, chest, lungs, kidney, liver, bone, bones, spine, 手腕, 胳膊, 脚趾, 骨头, 胸口 > 疼 医生
bleed, bleeds, blood, stitches out, unconscious, fainted, faint, seizure, heart attack, stroke, 晕倒, 抽搐, 抽筋, 休克, 吐血 > 紧急
poison, rat poison, toxic plant, swallow, choking, choked, suffocating, cant breathe, not breathing, 噎住, 卡住喉咙, 呼吸困难 > 紧急 误食
cancer, tumour, lump, chemo, 肿瘤, 癌症, 肿块, 化疗 > 医生 治疗
egg, eggs, shrimp, lobster, tuna, salmon, cod, crab, oysters, squid, hamburger, spaghetti, garlic, ginger, 虾, 螃蟹, 三文鱼, 生蚝 > 菜 过敏原
whiskey, gin, bourbon, tequila, martini, brandy, rum, cider, sherry, punch, prosecco, sake, 清酒, 香槟, 黄酒, 白兰地 > 饮料
water, tap water, sparkling, still water, lemonade, iced tea, smoothie, milkshake, 矿泉水, 白开水, 热水喝, 凉白开, 气泡水 > 饮料
rolls, buns, milk, bread, butter, basics, essentials, groceries, corner shop, supermarket, 小卖部, 超市, 便利店, 买菜 > 购物 水果
grill, grilling, bbq, barbie, charcoal, campfires, fire pit, 篝火晚会, 生火, 炭火, 自己烤, 烤东西, 明火 > 烧烤
cabin, cabins, hut, huts, chalet, lodge, bungalow, log cabin, real bed, roof over, 木屋, 小木屋, 树屋, 蒙古包 > 住宿 房间
camper, campervan, motor home, rv, van, trailer, caravans, 拖挂, 房车, 床车 > 露营
plug in, power for, mains, hook up, electric hookup, sockets there, 接电, 通电, 用电, 插电 > 电工 充电
deep, shallow, current, waves, lifeguard, lifeguards, drown, cant swim, paddling, 深不深, 水深多少, 救生员, 浪大, 溺水 > 游泳 安全
loud music, party, partying, noisy people, shouting at night, quiet hours, curfew, 放音乐, 放歌, 开派对, 喝酒吵, 闹腾, 吵得睡 > 噪音 规矩
signal there, get online, check my mail, work online, connected, hotspot there, 有网吗, 网怎么样, 连网, 上个网 > wifi
wash myself, wash up, get washed, do the dishes, washing up, 洗漱, 冲凉, 冲澡, 洗个澡 > 淋浴 设施
tidy toilets, loo, loos, wc, washroom, bathrooms, ladies room, mens room, 茅房, 上厕所, 公厕, 尿急 > 厕所
pram, prams, buggies, strollers, pushchairs, double buggy, 推婴儿车, 推车进, 童车 > 婴儿车 电梯
stairs, steps, cant do stairs, climb, cant climb, no stairs, 爬楼梯, 走楼梯, 爬不上 > 电梯 残疾
backpack, backpacks, handbag, suitcases, trolley, briefcase, shopping bags, carry around, 大包小包, 双肩包, 拎着 > 储物柜 行李
pics, pic, shots of, snapshots, blog, youtube, vlog, drone, camera, 拍视频号, 航拍, 发小红书, 拍vlog > 拍照
show us around, show me around, explain it, take us round, somebody to explain, guide, 带我们逛, 讲给我们听, 带着看 > 讲解 导游
plan for, plan in, set aside, how much time, is an hour enough, is 0 hours enough, half a day enough, 预留多长, 留多长时间 > 多久 中场
just show up, turn up, spontaneous, on the day, at the door, on the spot, 临时, 现场买, 到了再买, 现买 > 预约 门票
buy online, online tickets, book online, get them online, order online, 网上买票, 网上订票, 手机买票 > 预约 门票 网站
get in, to get in, entry for, cost to enter, admission for, let in free, 进去多少钱, 进门, 门票钱 > 门票 价格
for nothing, without paying, doesnt cost, free entry, free day, 免费进, 免票, 不用买票, 免费开放 > 免费 门票
coat, coats, trouser, blazer, cardigan, vest, tracksuit, pajamas, raincoat, 马甲, 背心, 连衣裙, 半身裙, 棉服, 开衫 > 衣服
silk, lace, sequins, fur coat, mink, leather coat, down coat, 貂皮, 皮草, 亮片, 蕾丝, 真丝, 羊绒, 呢子 > 材质 衣服
too long, shorten, narrower, taken in, new zip, broken zip, lost a button, 太长了, 腰大了, 腰收, 收一点, 放一点, 改瘦, 改肥 > 改衣
shrunk, shrink, faded, lost colour, went pink, ruined my, 缩水了, 染色了, 掉色了, 串色, 洗没了, 洗破 > 缩水 赔偿 坏了
collar, sleeve, cuff, sweat stains, yellow stains, deodorant marks, grass stain, 领口, 袖口, 汗渍, 血迹, 果汁, 油渍渍 > 污渍
mop, broom, vacuum cleaner, bucket, gloves, cleaning stuff, own products, 拖把, 扫帚, 吸尘器带, 抹布, 水桶, 手套 > 清洁剂 工具
vase, window broke, knocked over, smashed my, chipped my, 花瓶, 打碎, 碰倒, 打烂, 刮花, 磕坏, 碰坏 > 坏了 赔偿
windows, window, glass, french windows, skylights, 落地窗, 玻璃窗, 窗户, 玻璃外面, 高层玻璃 > 门
dust, dusty, dirt, crumbs, mould, cobwebs, sticky, 灰尘, 一屋子灰, 落灰, 水垢, 霉, 发霉, 油垢 > 清洗 保洁
moved in, just renovated, after renovation, building dust, 刚装完, 刚装修, 装修完, 新房 > 装修 保洁
same lady, same woman, same man, lady from last, someone else than, 那个大姐, 那位大姐, 上次那位, 上回那个, 同一位 > 换老师 指定
key, keys, code for the door, under the mat, doorman, letterbox, 钥匙放, 密码告诉, 门口地垫, 物业拿 > 开锁 不在家
slip, receipt for, claim ticket, ticket stub, coupon stub, 凭证, 单子, 取件码, 小票, 票根, 取衣单, 回执 > 收据 签收
friend collect, friend pick up, someone else collect, husband collect, 朋友拿, 朋友帮我拿, 别人代拿, 让别人拿, 代我拿 > 替别人 签收
how long do you keep, throw it away, storage time, 保管多久, 会扔, 放太久, 放多久会, 存多久, 放几天拿 > 存放
burgled, robbed, mugged, bag snatched, stolen bag, stolen phone, stolen bike, 被抢, 包被偷, 手机被偷, 车被偷 > 盗窃 理赔
wife, husband, partner, girlfriend, boyfriend, spouse insured, flatmate, moved in with, 配偶, 室友, 同居, 对象, 另一半 > 一家人 同事
bigger house, bigger flat, smaller flat, new flat, new place, change where i live, 大房子, 换房子, 新住处 > 搬家 改地址
wrong policy, paperwork, my number, contract number, customer number, reference number, 合同号, 客户号, 编号, 保单号, 会员号 > 证件 账号
pay myself, pay out of, own share, do you pay everything, 自己出多少, 自己付多少, 自己掏, 全赔吗, 全额赔 > 理赔 保险
pimple, pimples, spots on my face, breakout, zit, 长痘, 冒痘, 爆痘了, 痘痘, 脸上长 > 皮肤 过敏
goes red, turns red, burning, burns, stinging, tingling, 火辣辣, 刺刺的, 脸红, 容易红, 发烫, 脸烫, 红血丝, 皮肤薄 > 过敏 皮肤
dark skin, pale, fair skin, yellow undertone, tanned, 有点黑, 黄皮, 黑皮, 白皮, 肤色, 偏黄, 偏白 > 颜色 化妆品
fakes, dupe, batch code, scan the code, counter price, 专柜, 代购, 海关码, 防伪码, 批号 > 正品
order of, in which order, first or after, before or after, what comes first, 先后, 步骤, 顺序, 先涂, 后涂, 先用, 后用, 搭配用 > 说明书 流程
pump, cap, lid broken, spilled out, leaked out, bottle broke, 泵头, 压不出, 盖子, 漏了, 洒出来, 瓶子裂 > 坏了 换货
costume, costumes, own dress, wedding gown, period dress, 汉服, 古装, 礼服, 婚纱, 旗袍, 自己的衣服 > 衣服 自带
make-up artist, do my make-up, come with make-up, already made up, 化妆师, 化好妆, 素颜, 带妆, 化妆吗 > 化妆
raw, originals, unedited, all photos, more pictures, extra pictures, 原图, 原片, 没修, 多修, 加修, 精修 > 图片
baby photos, newborn photos, kids photos, family pictures, 百天, 一百天, 满月照, 周岁照, 亲子照, 宝宝照 > 孩子 拍摄
wont cooperate, wont smile, refuses, tantrum, 不配合, 闹脾气, 哭闹, 不笑, 怕生, 坐不住 > 孩子
forecast, forecasts, drizzle, wet day, if its wet, 预报, 天气预报, 阴天, 有雨, 淋雨, 雷阵雨, 台风天 > 天气
broke his arm, broke her leg, broke my arm, in hospital, got sick, fell ill, 摔断, 骨折, 住院了, 病倒 > 受伤 取消
`
