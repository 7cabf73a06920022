/** Hours, days and seasons. */
export const time = `
营业时间 营业 开门 关门 几点开 几点关 上班时间 开放时间 下班 打烊 营业到 开放 几点上班 几点下班 营业吗 开着吗 还开吗
  关了吗 开到几点 几点营业 上班吗 开不开 什么时候开 现在开着 客服时间 休息吗 中午休息 休不休息 午休 下班后 下班过来
  下班去 几点能来 几点能去 早上开门 什么时候能来 现在去还来得及 还来得及 几点结束 几点打烊 关门早 晚上去 营业中
  开了吗 开没开 这么早 还能来吗 还能进吗 还接待吗 还营业 还做吗 还卖吗现在 来得及吗 今天休息吗 今天开 明天开
  周几休息 |
  opening hours, opening, open, close, closing, closed, business hours, open until, working hours, are you open,
  still open, open now, open today, when do you close, when do you open, how late, until when, open late,
  office hours, hours, working time, shut, lunch break, after work, can we come after, still time to come,
  last entry, last orders, how early, how early do you, what time can i come, when can i come, when can we come,
  lunchtime, open early, open all day, open yet, open already, still serving, still in time, can i still come,
  still let in, open tomorrow, are you closed, are you there on, any day off, what days

~ 周末 周六 周日 星期六 星期天 星期日 双休 礼拜六 礼拜天 礼拜日 休息日 礼拜天早上 周日早上 周日上午 周六上午 双休日 |
  weekend, saturday, sunday, weekends, on sunday, on saturday, sunday morning, saturday morning, saturday afternoon,
  sunday afternoon

~ 节假日 假期 放假 春节 过年 国庆 五一 元旦 法定假日 中秋 端午 清明 过年期间 放几天 圣诞 除夕 初一 大年初一 情人节开
  国庆开 中秋开 假日 |
  holiday, holidays, christmas, new year, easter, public holiday, bank holiday, holiday season, new years,
  thanksgiving, bank holiday monday, good friday, boxing day, new years day, christmas eve, holiday hours,
  over easter

~ 平时 工作日 周一 周五 星期一 星期五 周几 星期几 周二 周三 周四 每周六 |
  weekday, monday, tuesday, wednesday, thursday, friday

寒假 暑假 假期班 集训 | summer holidays, school holidays, vacation, camp

下午 中午 | afternoon, noon, pm

早上 上午 早晨 清晨 | morning

晚上 夜里 晚间 半夜 通宵 夜间 傍晚 每晚 凌晨 深夜 24小时营业 |
  evening, night, overnight, late, per night, all night, late at night, after midnight, 24 hour, overnight opening

延迟 推迟 晚点 延后 改天 晚几天 晚两天 延期 迟到 延长 拖 晚一点 往后推 改到 过几天 过两天 延长时间 来晚 会迟到
  晚点到 晚到 晚点来 再用一天 多用一天 多住一天 再租一天 续住 续租 续借 超时 多住一晚 多住0天 多待 不走了 再住 晚走
  多玩一天 多用半天 多用一会儿 晚点还 晚还 用久一点 多借几天 堵车 |
  postpone, delay, delayed, later, extend, extension, reschedule, put off, push back, move it to, another day,
  other day, different day, later date, longer, will be late, bring it back late, be late, one more day,
  keep it longer, stay longer, another night, extra day, more time, overdue, return late, held up, stuck in traffic,
  one more night, stay another, extend my stay, stay a bit longer, leave later, half a day longer, bit longer,
  return it later, keep the car longer, bring back later, late return

24小时 全天 随时 周末也 中午 | around the clock, 24 hours, all day, any time, 24/7, round the clock

季节 冬天 夏天 春天 秋天 冬季 夏季 | season, winter, summer, spring, autumn

课表 时间表 班次 排期 日程 | timetable, programme, calendar

下周 下个月 下次 最近一期 下一期 | next week, next month, next time, next one

迟到 晚到 准时 | late, on time, running late

工期 交期 多久做好 做好了吗 修好了吗 好了没 好了吗 好了没有 洗好了 做好了 修好 几天做好 几天能好 什么时候能拿
  能拿了吗 什么时候取 多久可以取 几天能取 多久出 多久能好 做多久 还没好 弄好了吗 好没好 完工 什么时候能好 几点能好
  多久能修好 今天能拿 能拿吗 能拿到 今天拿 明天拿 几点拿 什么时候拿 今天能戴上 做好没有 做好没 做好了没 |
  ready, lead time, turnaround, when is it ready, finished, how long do you need, done yet, is it ready, ready yet,
  are they ready, when can i pick, when can i collect, finished yet, how long will it take, how long does it take,
  how long does that take, done, need it back, get it back, all done, finished with, is mine ready,
  can i get it today, have it today, have them today, when do i get, when can i have, when will i get, ready today,
  ready tomorrow
`
