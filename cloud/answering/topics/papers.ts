/** Papers, and what is learnt. */
export const papers = `
证件 身份证 护照 户口本 驾照 有效证件 |
  id, passport, id card, identity card, proof of identity, driving licence, documents

~ 材料 资料 手续 准备什么 带什么 带啥 需要带 需要什么 准备哪些 照片 要带什么 准备啥 需要哪些 要什么材料 要哪些材料
  什么资料 要什么手续 照片几张 带什么东西 带啥东西 穿什么 要穿 自带什么 需要自己带 准备什么东西 要自己带 |
  documents, paperwork, papers, what do i need, what should i bring, photo, required, what documents,
  which documents, do i need to bring, requirements, need to bring, what papers, what to wear, dress code,
  what do i wear, what to bring, bring anything, do i bring, should i wear, have to bring

~ 证书 结业证 毕业证 发证 资格证 文凭 证明 学历 给证 拿证 考证 发不发证 什么证 证书认可 国家承认 拿到证 结业 学完
  学完有证 找工作有用 |
  certificate, diploma, degree, certification, certified, proof, certificates, recognised, recognized,
  get a certificate, accredited, qualification, diplomas, after the course, when i finish, finish the course,
  help me get a job, cv, recognised by

报名 报班 注册 加入 参加 申请 入学 怎么报名 咋报名 报个班 还能报吗 名额 还有名额 截止 报名截止 怎么加入 |
  enrol, enroll, sign up, register, registration, join, apply, application, enrolment, enrollment, how do i join,
  places left, deadline, how to apply, sign up for, admission, get in

~ 课程 课 上课 培训 班 补习 学什么 开课 上什么课 教什么 学什么内容 课时 几节课 多少节 每节 一节课 上几次 大纲 内容
  数学 语文 物理 化学 编程 科目 小升初 雅思 托福 辅导 家教 一对一辅导 提分 作文班 兴趣班 托管班 晚托 暑假班 寒假班
  晚辅 |
  course, class, lesson, classes, courses, training, lessons, curriculum, syllabus, what will i learn,
  lessons per week, hours of, how many lessons, programme of study, subjects, maths, math, physics, chemistry,
  science, coding, programming, tutoring, subject, which subjects, ielts, toefl, exam preparation, after school,
  summer course, evening class, evening classes, intensive course, workshop, workshops, seminar, masterclass, learn,
  lessons for adults

~ 学费 课时费 培训费 课程费用 | tuition, course fee, tuition fee

~ 试听 体验课 体验 试用 试一下 先试 试试 试穿 体验一下 体验一节 先体验 先听 试上 先看看 先试一下 试试看 可以试 试
  试骑 试驾 先试后买 买之前试 先试再买 犹豫 考虑一下 看情况 没想好 还没决定 |
  trial, try, try out, test it, demo, free trial, taster, try it, trial lesson, try before, try it first,
  free lesson, free test, demo version, have a go, trial period, test ride, try before i buy, try before buying,
  before i buy, before buying, test it first, not sure if, see if, not certain, havent decided, undecided,
  think about it, see whether

网课 线上 在线 直播 录播 回放 远程 网上 在家上 在家学 线上上课 直播课 录像 看回放 远程上课 上网课 视频课 线下
  视频通话 视频会议 视频 语音 腾讯会议 电话咨询 远程咨询 微信视频 离得远 住得远 视频上课 线上聊 在线上 |
  online, live stream, recording, remote, recorded, virtual, video lesson, from home, remotely, on zoom, live class,
  recorded lessons, watch later, watch again, distance learning, in my own time, zoom, video call, by video,
  by phone, teams, skype, over the phone, live far away, far away, online meeting, facetime, over video, over zoom,
  video chat, do it online, via video, from my home

请假 缺课 补课 缺席 来不了 有事 没空 去不了 落下 请个假 请假了 临时有事 上不了课 没上 没来 缺席了 补回来 能补 错过
  漏了一节 |
  absent, absence, miss a class, missed a lesson, cant come, cant make it, make up class, missed, miss one,
  catch up, cant attend, make up for, be away, skip, absent from

零基础 基础 新手 初学 入门 小白 程度 级别 水平 哪个班 难不难 没学过 没基础 完全不会 一点都不会 学得会 学不会 跟得上
  跟不上 难学 能学会 适合我 什么水平 哪个级别 新人 第一次 |
  beginner, from scratch, no experience, level, basics, starter, beginners, experience needed, difficult,
  never done, no idea, new to this, first time, am i too, too hard, keep up, which level, my level, advanced,
  intermediate, complete beginner, absolute beginner, suitable for

换班 调班 转班 换课 换时间 换个班 调课 换老师 改上课时间 换个时间 调到 转到 时间冲突 |
  change class, switch class, other class, change group, other group, change the time, another class, another group,
  different class, other teacher, change teacher, switch groups

规则 规定 条款 政策 要求 条件 符合条件吗 我能申请吗 够资格 什么人可以 谁可以 |
  rule, rules, terms, policy, conditions, requirement, am i eligible, eligible, do i qualify, who can apply,
  who can join, conditions for, allowed to apply

申请表 填表 填写 | form, fill in, application form

签字 盖章 公证 翻译件 | signature, stamp, notarised, signed

经验 年限 | experience, years of experience

办公大厅 政务 户籍 居住证 落户 结婚登记 社保卡 护照过期 补办身份证 办护照 通行证 |
  town hall, city hall, register my address, renew my passport, new passport, birth certificate,
  marriage certificate, residence, council, permit for, register to vote, id has expired
`
