/** Schools, and what is learnt there. */
export const learning = `
乐谱 学琴 学画 学跳舞 学唱歌 街舞 芭蕾 声乐 民族舞 |
  ballet, hip hop, salsa, tango, learn guitar, learn piano, sing lessons, singing lessons, choir, drawing, pottery

接送孩子 接孩子 放学 送孩子 晚接 来不及接 晚一点接 |
  pick up my child, pick up my son, pick up my daughter, drop off my child, after school care, home time,
  late pick up, collect my child, collect my son

幼儿园 托班 小班 大班 入园 入学 托儿所 日托 早教 |
  kindergarten, nursery, daycare, day care, preschool, playgroup, creche, settling in

图书馆 自习 借阅 还书 续借 逾期还书 自习室 借几本 |
  library, study room, borrow, borrowed, loan period, return a book, overdue book, late fee for books,
  borrow at once, study space, reading room

奖学金 助学 | scholarship, financial aid

作业 练习 复习 作文 作业多 布置作业 练习题 | homework, practice, essay, exercises, assignments, practise

英语 外语 口语 语法 日语 法语 | english, grammar, speaking, foreign language

考试 测试 测验 成绩 考不过 考级 分数 通过 考什么 考几次 几分及格 不及格 补考 考证 挂了 测评 水平测试 成绩差 成绩下降
  跟不上课 偏科 提高成绩 落后 中考 高考 考研 |
  exam, test, score, grade, pass the exam, examination, tests, exams, fail, failed the exam, retake, resit, marks,
  placement test, assessment, pass, failing, bad grades, bad marks, struggling at school, behind in,
  improve his grades, improve her grades, falling behind, finals

学区 上学 孩子上学 转学 学籍 | school place, catchment, enrol my child, school nearby

科目 代数 几何 拉丁语 历史 地理 生物 英语课 奥数 政治 |
  algebra, geometry, latin, history, geography, biology, economics, statistics, subject is, calculus, spelling,
  reading and writing

放学后 课后 放学去哪 没人带 没人看孩子 没人管孩子 |
  after school, when school ends, look after the kids, nobody to watch, somewhere for my kid, childcare, babysitting
`
