/** For whom something is, and who is behind it. */
export const people = `
孩子 小孩 儿童 小朋友 少儿 儿子 女儿 岁 宝贝 青少年 学龄 娃 小孩子 宝妈 男孩 女孩 小学生 几岁 多大可以 多大的孩子
  上小学 幼儿园 几个月能 满月能 学步 两个孩子 二胎 两个娃 双胞胎 |
  child, children, kid, kids, son, daughter, years old, teenager, my boy, my girl, children allowed, from what age,
  for a child, year old, youngest, school age, school children, toddlers, little ones, under fives, small children,
  for my little, siblings, two children, twins, second child, both kids, both my

~ 婴儿 宝宝 婴儿床 母婴 | baby, babies, infant, cot, crib, toddler

学生 大学生 学生证 | student, pupil, students

老人 老年人 父母 爸妈 长辈 我妈 我爸 妈妈 爸爸 年纪大 岁数大 |
  elderly, senior, seniors, parents, grandparents, older people, mum, dad

孕妇 怀孕 哺乳 孕期 | pregnant, pregnancy, breastfeeding

几个人 多少人 人数 名额 几人 三个人 多人 人均 位客人 多少个人 人数限制 几个人用 多少人用 最多几个人 满几个人 0个人
  0人 0位 0大0小 0口人 0个同事 0个朋友 人多 多少位 大人 小孩几个 班级人数 班里 多少学生 一个班 我们0个 0个大人
  我们一共0 0大 |
  how many people, number of people, group size, several people, persons, users, guests, how many persons,
  how many students, maximum people, seats for, more people, number of, 0 people, 0 persons, 0 adults, 0 of us,
  for 0, party of 0, 0 guests, 0 friends, group of 0, adults, kids and adults, how many of us, class size,
  small groups, small group, how big is the class, how big are the classes, students in a class, how many children,
  big classes, we are 0, there are 0, there will be 0, 0 children, 0 kids, 0 pupils

~ 公司 企业 单位 团体 团队 商务 办公室 | company, business, corporate, team, firm, enterprise, group, office

~ 同事 多个账号 成员 协作 多人使用 加人 加员工 团队使用 子账号 添加成员 多人 共享 |
  colleague, coworker, colleagues, team member, several people, several users, more users, share, add a user,
  add user, add people, add members, invite my team, extra user, users, multi user, work together, collaborate

一对一 1对1 单独 私教 专属 | one to one, one on one, private, individual, personal trainer

朋友 推荐朋友 邀请 带朋友 推荐人 来客人 有客人来 亲友来 |
  friend, refer, referral, invite, recommend to a friend, friends staying, visitors, have guests, friends are coming

公益 慈善 非营利 | charity, charities, non-profit, nonprofit

残疾 轮椅 无障碍 腿脚不便 拐杖 行动不便 坐轮椅 残疾人 走不动 不能走路 |
  wheelchair, disabled, accessible, accessibility, disability, walker, crutches, mobility, cant walk,
  cant manage stairs, ramp, step free, blind

老板 负责人 经理 领导 | boss, manager, owner, ceo, director

联系方式 电话 联系 客服电话 怎么联系 热线 联系你们 号码 微信号 打电话 电话多少 打哪个电话 怎么找你们 加微信 加个微信
  客服在哪 售后电话 有电话吗 联系不上 打不通 没人接 回电 回复 找谁 打谁电话 找哪个 有人接 客服在吗 能打电话吗 人工
  打给你们 说话 转人工 |
  contact, phone number, telephone, call, reach, hotline, support, get in touch, call you, telephone number,
  phone you, ring you, write to you, reach someone, nobody answers, call me, call back, whatsapp number,
  email address, contact you, speak to, who do i call, who do i contact, whom do i ask, speak to somebody,
  talk to someone, talk to a human, real person, reach you, speak to a person, human agent

投诉 举报 态度差 意见 反馈 不满 我要投诉 找领导 太慢了 服务差 不理人 没人管 没人理 骂人 老迟到 不耐烦 坑人 乱搞 欺负
  差劲 太差 垃圾服务 凶 很凶 不专业 爽约 放鸽子 没来 吃出 喝出 点的不是 不是我点的 弄错了 搞错 上错 做错 少给
  缺斤少两 脏兮兮 有虫 变质 没人回 没回我 不回消息 等回复 |
  complaint, complain, feedback, report, unhappy, bad service, rude, no answer, formal complaint, disappointed with,
  shouted, unfriendly, disgusting, terrible, worst, awful, unprofessional, not satisfied with, never showed up,
  didnt show up, no show, ignored, unacceptable, speak to the manager, wrong order, not what we ordered,
  got the wrong, you made a mistake, you forgot, something in my, made me sick, mess, messed up, did a bad job,
  bad job, poor job, nobody called back, no reply, didnt call back, no answer on the phone, havent heard,
  never replied, waiting for a reply

外国人 老外 外籍 外教 | foreigner, native speaker, expat

老师 教师 教练 讲师 谁教 师资 授课 谁上课 谁来教 谁教课 讲课 教得好 老师水平 换个老师 老师是谁 外教 老师经验 助教
  中教 班主任 |
  teacher, coach, instructor, trainer, tutor, taught, teachers, tutors, who teaches, teaching, qualified,
  instructors, native teacher, native speakers, teacher is, professor, my teacher, same teacher, lecturer

女生 女士 女性 妈妈 太太 女 女医生 女教练 女师傅 男老师 想要女的 |
  woman, women, lady, ladies, mum, mom, mother, wife, female, girls, prefer a woman, a woman please, female doctor,
  female teacher, female instructor, lady doctor, male teacher

男生 男士 男性 爸爸 先生 男 | man, men, gentleman, dad, father, husband, male

生日 纪念日 庆祝 婚礼 结婚 派对 聚会 订婚 新娘 婚宴 新郎 寿星 过生日 满月 百天 周年 情人节 七夕 母亲节 求婚 喜宴
  寿宴 婚庆 结婚纪念 毕业 乔迁 开业 婚期 领证 办酒 |
  birthday, anniversary, celebrate, wedding, party, celebration, married, getting married, bride, bridal,
  engagement, bday, valentines, valentines day, mothers day, baby shower, graduation, proposal, propose, weddings,
  parties, get married, our anniversary, turning 0, hen party, stag do, christening, big day, groom, bridesmaids,
  reception after, engaged, marry

情侣 夫妻 两个人 双人 | couple, two people, for two

一家人 家人 全家 家属 亲子 陪同 | family, relatives, accompany, accompanied

导游 讲解 向导 领队 | guide, tour guide

工作人员 员工 店员 师傅 | staff, employee, worker

不在家 没人在家 家里没人 我不在家 要在家吗 人不在 收件人不在 邻居代收 放门口 放前台 上班不在家 白天上班 |
  not at home, wasnt at home, nobody home, missed the delivery, missed you, be at home, have to be home,
  have to be there, need to be there, while im at work, while im out, im not home, let you in, leave a key,
  nobody in, leave it at the door, leave with neighbour, at my neighbour, leave it outside, safe place,
  reception can take, i am at work, im at work, at work all day, at work during the day, work during the day,
  when im not home

评价 好评 差评 打分 晒单 | review, reviews, leave a review, rating, stars, recommend you

推送 资讯 邮件订阅 短信退订 | newsletter, mailing list, unsubscribe from emails, marketing emails

盗窃 被偷 偷了 被盗 小偷 有人拿走 |
  stolen, theft, thief, someone took, somebody took, was taken, robbed, burglary, broke into

换老师 换个人 换别人 换个师傅 换一个人 指定 指定阿姨 指定老师 还要上次 上次那个 同一个人 上次那位 选人 |
  different person, another person, someone different, the same one as, same person, same as last time,
  the one from last time, choose my, choose who, my usual, ask for

月嫂 新生儿 坐月子 生孩子 预产期 刚出生 要生了 生宝宝 产妇 |
  newborn, newborns, just born, born last, due date, due in, giving birth, midwife, baby is coming, expecting

成人 大人学 成年人能 上班族 老年人学 |
  as an adult, for adults, am i too old, at my age, older learners, working people

年龄 0岁 0岁半 0个月大 0了 0周岁 多大能 几岁能 几岁可以 成年 限龄 年满 多大年纪 岁数 太小 太老 未成年 未成年人 未满
  年龄限制 年纪 |
  0 years old, 0 year old, im 0, i am 0, is 0, turning 0, turns 0, aged 0, age 0, 0 months old, over 0, under 0,
  how old, how old must, minimum age, old enough, too young, too old, age restriction, age rating, adults only,
  from which age, under age, minor, under 18, age limit, age
`
