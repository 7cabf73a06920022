/** For whom something is, and who is behind it. */
export const people = `
孩子 小孩 儿童 小朋友 少儿 儿子 女儿 岁 宝贝 青少年 学龄 娃 小孩子 宝妈 男孩 女孩 小学生 几岁 多大可以
  多大的孩子 上小学 幼儿园 |
  child, children, kid, kids, son, daughter, years old, teenager, my boy, my girl, children allowed,
  from what age, for a child, year old, youngest, school age, school children

~ 婴儿 宝宝 婴儿床 母婴 | baby, babies, infant, cot, crib, toddler

学生 大学生 学生证 | student, pupil, students

老人 老年人 父母 爸妈 长辈 我妈 我爸 妈妈 爸爸 年纪大 岁数大 |
  elderly, senior, seniors, parents, grandparents, older people, mum, dad

孕妇 怀孕 哺乳 孕期 | pregnant, pregnancy, breastfeeding

宠物 狗 猫 小狗 小猫 狗狗 猫咪 犬 带宠 | pet, dog, cat, kitten, puppy, pets, cats, dogs, animal, animals

几个人 多少人 人数 名额 几人 三个人 多人 人均 位客人 多少个人 人数限制 几个人用 多少人用 最多几个人 满几个人 |
  how many people, number of people, group size, several people, persons, users, guests, how many persons,
  how many students, maximum people, seats for, more people, number of

~ 公司 企业 单位 团体 团队 商务 办公室 | company, business, corporate, team, firm, enterprise, group, office

~ 同事 多个账号 成员 协作 多人使用 加人 加员工 团队使用 子账号 添加成员 多人 共享 |
  colleague, coworker, colleagues, team member, several people, several users, more users, share, add a user,
  add user, add people, add members, invite my team, extra user, users, multi user, work together, collaborate

一对一 1对1 单独 私教 专属 | one to one, one on one, private, individual, personal trainer

朋友 推荐朋友 邀请 带朋友 推荐人 | friend, refer, referral, invite, recommend to a friend

公益 慈善 非营利 | charity, charities, non-profit, nonprofit

残疾 轮椅 无障碍 | wheelchair, disabled, accessible, accessibility, disability

招聘 招人 应聘 工作机会 求职 兼职 招不招 招工 你们招 |
  job, hiring, career, vacancy, apply for a job, work for you, recruit

老板 负责人 经理 领导 | boss, manager, owner, ceo, director

联系方式 电话 联系 客服电话 怎么联系 热线 联系你们 号码 微信号 打电话 电话多少 打哪个电话 怎么找你们 加微信
  加个微信 客服在哪 售后电话 有电话吗 联系不上 打不通 没人接 回电 回复 |
  contact, phone number, telephone, call, reach, hotline, support, get in touch, call you, telephone number,
  phone you, ring you, write to you, reach someone, nobody answers, call me, call back, whatsapp number,
  email address, contact you, speak to

投诉 举报 态度差 意见 反馈 不满 我要投诉 找领导 太慢了 服务差 不理人 没人管 没人理 |
  complaint, complain, feedback, report, unhappy, bad service, rude, no answer, formal complaint,
  disappointed with

外国人 老外 外籍 外教 | foreigner, native speaker, expat

老师 教师 教练 讲师 谁教 师资 授课 谁上课 谁来教 谁教课 讲课 教得好 老师水平 |
  teacher, coach, instructor, trainer, tutor, taught, teachers, tutors, who teaches, teaching, qualified,
  instructors

医生 大夫 专家 护士 | doctor, physician, specialist, nurse, dentist

律师 法律 打官司 离婚 | lawyer, legal, attorney, divorce, court

女生 女士 女性 妈妈 太太 女 | woman, women, lady, ladies, mum, mom, mother, wife, female, girls

男生 男士 男性 爸爸 先生 男 | man, men, gentleman, dad, father, husband, male

生日 纪念日 庆祝 婚礼 结婚 派对 聚会 订婚 新娘 婚宴 新郎 |
  birthday, anniversary, celebrate, wedding, party, celebration, married, getting married, bride, bridal,
  engagement

情侣 夫妻 两个人 双人 | couple, two people, for two

一家人 家人 全家 家属 亲子 陪同 | family, relatives, accompany, accompanied

未成年 未成年人 未满 年龄 年龄限制 年纪 | minor, under 18, age limit, age

导游 讲解 向导 领队 | guide, tour guide

工作人员 员工 店员 师傅 | staff, employee, worker

不在家 没人在家 家里没人 | not at home, wasnt at home, nobody home, missed the delivery, missed you

评价 好评 差评 打分 晒单 | review, reviews, leave a review, rating, stars, recommend you

推送 资讯 邮件订阅 短信退订 | newsletter, mailing list, unsubscribe from emails, marketing emails
`
