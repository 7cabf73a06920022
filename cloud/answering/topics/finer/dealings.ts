/** What shops, garages, schools, offices, vets and services on the net tell apart. */
export const dealings = `
轮胎 换胎 冬胎 夏胎 存轮胎 胎压 补胎 | tyres, tires, winter tyres, summer tyres, store my tyres, tyre pressure, puncture

刹车 刹车响 刹车片 刹不住 | brakes, brake pads, brakes squeak, braking

机油 换油 机油灯 | oil change, engine oil, oil light

电瓶 电池没电 搭电 换电瓶 | car battery, flat battery, new battery, jump start

挡风玻璃 玻璃裂 石子 换玻璃 | windscreen, windshield, stone chip, chip in the glass

空调不冷 车空调 加冷媒 | car air con, regas

补漆 钣金 划痕 凹坑 | paintwork, bodywork, dent, scratch repair, respray

年检 年审 验车 过检 | mot, inspection, emissions test, pass inspection

代步车 借车 修车期间 | courtesy car, loan car, car while mine

变速 链条 刹车线 车架 内胎 辐条 | gears, chain, bike brakes, inner tube, spokes, frame size

手机屏 换屏 碎屏 屏幕裂 触屏失灵 | cracked screen, screen repair, smashed screen, touchscreen

手机电池 换电池 掉电快 鼓包 | phone battery, battery drains, swollen battery

进水 掉水里 泡水 | water damage, dropped in water, got wet

数据恢复 照片没了 导数据 备份 | recover photos, data recovery, transfer my data, back up my phone

合约 合约机 套餐 换套餐 流量 | contract, phone contract, sim only, data plan, change my plan

路由器 光猫 换路由器 信号弱 穿墙 | router, modem, weak wifi, wifi upstairs, wifi in the bedroom

网速慢 卡 测速 提速 | slow internet, speed, buffering, faster internet

断网 没网 连不上 红灯 | no internet, internet is down, offline, red light on the router, outage

装宽带 开通 师傅上门 多久装好 | get connected, activation, engineer visit, installation date

移机 搬家宽带 换地址宽带 | moving house, take my internet, move my line

订阅 取消订阅 自动续订 试用期 | subscription, cancel my subscription, auto-renew, trial ends, free month

几台设备 同时看 家庭共享 多人用 | how many devices, watch at the same time, family sharing, share my account

下载看 离线看 画质 清晰度 | download episodes, watch offline, hd, 4k, picture quality

接种 疫苗 打疫苗 狂犬 | vaccination, vaccinate, jabs, rabies shot

绝育 去势 节育 | neuter, spay, castrate, sterilise

芯片 宠物护照 带宠物出国 | microchip, pet passport, take my dog abroad

洗澡 美容 剪毛 剪指甲 | grooming, bath for my dog, clip, nail trimming, fur

寄养 寄放 出差狗 | boarding, kennel, cattery, look after my dog, pet sitting

不吃饭 不吃东西 呕吐 拉稀 没精神 | not eating, off his food, vomiting, lethargic, limping

误食 吃了巧克力 吞了 中毒 | ate chocolate, swallowed something, poisoned, ate something

狗粮 猫粮 换粮 零食 | dog food, cat food, treats, dry food, wet food

科目二 科目三 理论 路考 模拟 | theory test, practical test, mock test, driving test, failed the test

教练 换教练 练车时间 接送练车 | instructor, change instructor, driving lesson, pick me up for

入学 插班 转学 开学 新生 | admission, join mid-term, start of term, new pupils, places for

校车 接送 坐校车 | school bus, bus to school, transport to school

午饭 食堂 伙食 校餐 | school lunch, canteen, school meals, what do they eat

校服 穿什么上学 | uniform, school uniform, indoor shoes

午睡 睡觉 哄睡 | nap, nap time, sleep at lunch

哭闹 分离焦虑 适应期 不肯上学 | settling in, cries at drop-off, adaptation, misses mummy

生病能来 发烧能来 传染 手足口 | ill child, fever at kindergarten, infectious, chickenpox, lice

作业 课后辅导 补课 | homework, tutoring, extra help, catch up

奖学金 助学金 减免学费 | scholarship, bursary, financial help

家长会 联系老师 跟老师谈 | parents evening, talk to the teacher, parent meeting

蛋糕尺寸 几寸 几人吃 几磅 | cake size, how many people does it feed, serves how many, tiers

蛋糕口味 夹心 奶油 巧克力味 水果蛋糕 | cake flavour, filling of the cake, chocolate cake, sponge, cream cake

无糖 低糖 无蛋 无麸质蛋糕 | sugar-free, egg-free, gluten-free cake, vegan cake

提前几天订蛋糕 当天蛋糕 现货蛋糕 | order a cake, cake for tomorrow, ready-made cakes

花束 什么花 花期 保鲜 花语 | bouquet, which flowers, keep flowers fresh, flowers last, red roses

戒指尺寸 改戒圈 手寸 | ring size, resize, ring too tight, ring too big

刻字 刻名 | engraving, engrave, initials inside

换表带 换电池手表 表停了 | watch strap, watch battery, watch stopped

金价 回收黄金 以旧换新金 | gold price, sell gold, trade in gold

干洗 羽绒服洗 洗西装 | dry clean, wash my suit, clean a down jacket

洗坏 缩水 掉色 赔 | shrunk, ruined in the wash, colour ran

皮衣 皮包护理 鞋子清洗 洗鞋 | leather jacket, clean my shoes, shoe cleaning, bag cleaning

改裤脚 改衣服 换拉链 | shorten trousers, alterations, new zip, take in

名片 传单 海报 打印尺寸 | business cards, flyers, posters, print size

文件格式 分辨率 发文件 | file format, resolution, send my file, pdf

纸张 厚纸 哑光 | paper weight, thick paper, matte, glossy

精修 底片 修图 几张照片 | retouching, edited photos, how many pictures, raw files, all the photos

拍照衣服 服装 化妆 | what to wear for the photos, outfits, make-up for the shoot

借书 几本 借多久 续借 逾期 | borrow, loan period, renew my books, overdue, how many books

图书证 借书证 办证 | library card, reader card, join the library

初次咨询 咨询费 律师费 | first consultation, consultation fee, lawyers fees

报税 退税 税单 截止 | tax return, tax refund, tax deadline

保单 加保 受益人 退保 | policy, add someone to my policy, beneficiary, cancel the policy

理赔 报案 赔多少 理赔材料 | make a claim, claim form, how much do you pay out, report a claim

等待期 免赔额 保障范围 | waiting period, excess, deductible, what is covered

信用卡额度 提额 临时额度 | credit limit, raise my limit, higher limit

挂失 卡丢 补卡 | lost card, block my card, replacement card

转账 限额 转错 几点到账 | transfer, transfer limit, wrong account, when does the money arrive

贷款 利率 提前还 | loan, interest rate, pay it off early

包裹重量 尺寸限制 多大能寄 | parcel weight, maximum size, how big can a parcel

寄国外 报关 海关 清关 | send abroad, customs, customs form, stuck in customs

易碎 打包 保价 | fragile, insure the parcel, insured shipping

上门取件 几点来取 | collect my parcel, pick-up from home, courier come

改派 改地址 再送一次 | redirect, deliver again, change delivery address, redelivery
`
