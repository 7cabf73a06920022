/** What people ask of anything: it says little about what they ask for. */
export const asking = `
多久 多长时间 几天 多少天 几小时 要等 等多久 几年 几个月 期限 时长 多长 几周 时效 多快 快不快 一共多久 整个过程
  多长时间能 花多久 要半天 一整天 半天够吗 来得及 0天 0周 0个月 0年 0小时 0星期 0个小时 0分钟 0晚 |
  how long, how many days, how many weeks, take long, duration, within, days, how fast, how quickly, before when,
  how much time, whole day, half a day, one hour, how long is, take all day, how many hours, in time, hours does,
  0 days, 0 weeks, 0 months, 0 hours, 0 nights, 0 minutes, 0 years

~ 什么时候 何时 几点 几时 哪天 时间 几号 啥时候 最早 最晚 日期 时候 0点 0点半 0号 0月0号 0月0日 0月份 |
  when, what time, date, time, latest, earliest, 0 pm, 0 am, at 0, 0 oclock, by 0, until 0, the 0th, the 0st,
  the 0nd, the 0rd

今天 当天 今日 马上 立刻 立即 今晚 今早 今天下午 待会 等会儿 一会儿 待会儿 |
  today, now, same day, immediately, right away, tonight, this evening, this afternoon, this morning, later today,
  in an hour, today please

明天 次日 第二天 隔天 明早 后天 大后天 明晚 明天下午 |
  tomorrow, next day, day after tomorrow, tomorrow night, tomorrow morning

提前 早点 早到 | early, in advance, earlier, beforehand

多少次 几次 频率 多久一次 每周 每天 每月 | how often, frequency, once a week, times a week, every day, daily, weekly

购买 想买 怎么买 选购 新手买 买得到 哪里买 哪里能买 在哪买 哪能买到 |
  buy, purchase, bought, buying, purchases, where can i buy, where to buy, how do i buy, can i buy, buy from you,
  buy one, for sale, sell these
`
