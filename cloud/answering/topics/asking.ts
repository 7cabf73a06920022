/** What people ask of anything: it says little about what they ask for. */
export const asking = `
多久 多长时间 几天 多少天 几小时 要等 等多久 几年 几个月 期限 时长 多长 几周 时效 多快 快不快 |
  how long, how many days, how many weeks, take long, duration, within, days, how fast, how quickly, before when

~ 什么时候 何时 几点 几时 哪天 时间 几号 啥时候 最早 最晚 日期 时候 |
  when, what time, date, time, latest, earliest

今天 当天 今日 现在 马上 立刻 立即 | today, now, same day, immediately, right away

明天 次日 第二天 隔天 明早 | tomorrow, next day

提前 早点 早到 | early, in advance, earlier, beforehand

多少次 几次 频率 多久一次 每周 每天 每月 |
  how often, frequency, once a week, times a week, every day, daily, weekly

买 购买 想买 怎么买 选购 | buy, purchase, bought, buying, purchases
`
