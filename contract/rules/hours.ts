const DAY = 24 * 60
const LAST_MINUTE = DAY - 1

/** A stretch of one weekday in minutes since midnight; 0 is Sunday. One past midnight belongs to the day it begins on. */
export interface Hours {
  day: number
  from: number
  to: number
}

/** Whether a moment lies in one of the stretches, in the local time of whoever asks. */
export function isWithin(hours: readonly Hours[], now: Date): boolean {
  const today = now.getDay()
  const yesterday = (today + 6) % 7
  const minute = now.getHours() * 60 + now.getMinutes()
  return hours.some(
    ({ day, from, to }) =>
      (day === today && minute >= from && minute < to) || (day === yesterday && minute + DAY < to),
  )
}

function minuteOf(time: string | undefined): number {
  const [, hour, minute] = /^\s*(\d{1,2}):(\d{2})/.exec(time ?? '') ?? []
  return Number(hour) * 60 + Number(minute)
}

/** Nothing for times that can't be read. The pickers have no 24:00, so the last minute ends with its day. */
function stretch(day: number, start?: string, end?: string): Hours[] {
  const [from, to] = [minuteOf(start), minuteOf(end)]
  if (Number.isNaN(from + to)) return []
  const till = to === LAST_MINUTE ? DAY : to
  return [{ day, from, to: till > from ? till : till + DAY }]
}

/** Each day with times of its own: `times` are texts like "09:00 - 18:00" or "09:00 ~ 18:00". */
export const hoursOfDays = (days: readonly { week: number; times: readonly string[] }[]): Hours[] =>
  days.flatMap(({ week, times }) =>
    times.flatMap((range) => {
      const [start, end] = range.split(/[-~]/)
      return stretch(Number(week), start, end)
    }),
  )

/** One list of times for all marked days: "1,7" are Monday and Sunday. No day marked means every one. */
export function hoursOfMarkedDays(
  marked: string,
  times: readonly { starttime: string; endtime: string }[],
): Hours[] {
  const days = marked ? marked.split(',').map((day) => Number(day) % 7) : [0, 1, 2, 3, 4, 5, 6]
  return days.flatMap((day) => times.flatMap(({ starttime, endtime }) => stretch(day, starttime, endtime)))
}
