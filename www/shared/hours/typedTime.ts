/**
 * A time of the day as people type it: "17:45", "1745", "9.30", "930" or "9"; nothing for what is none, such as "25:99". Whoever types
 * it over the hours leaves the old minutes behind it, as in "1745:00".
 */
export function typedTime(typed: string): string | undefined {
  const [, hours, joined, apart] =
    /^(\d{1,2})(?:(\d{2})|[:.](\d{1,2}))?(?::\d{2})?$/.exec(typed.normalize('NFKC').trim()) ?? []
  const [hour, minute] = [Number(hours), Number(joined ?? apart ?? 0)]
  // The end of a day is the start of the next one.
  if (hour === 24 && minute === 0) return '00:00'
  return hour < 24 && minute < 60
    ? `${String(hour).padStart(2, '0')}:${String(minute).padStart(2, '0')}`
    : undefined
}

/** The same with its seconds, on a day that ends before 24:00. Whoever types over the hours leaves "1745:59:59". */
export function exactTime(typed: string): string | undefined {
  const seconds = /^\d{1,2}:\d{2}(:[0-5]\d)$/.exec(typed.trim())?.[1]
  const time = typedTime(seconds ? typed : typed.replace(/(?<=\d{3}):\d{2}:\d{2}$/, ''))
  return time && !/^\s*24/.test(typed) ? time + (seconds ?? ':00') : undefined
}

/** A day with its time, such as "2027-1-21 930". A day alone has the time `alone`. */
export function typedMoment(typed: string, alone = '00:00:00'): string | undefined {
  const [, year, month, day, time] =
    /^(\d{4})[-/.](\d{1,2})[-/.](\d{1,2})(?:\s+(\S+))?$/.exec(typed.normalize('NFKC').trim()) ?? []
  const date = new Date(Number(year), Number(month) - 1, Number(day))
  const read = time ? exactTime(time) : alone
  return read && date.getMonth() === Number(month) - 1
    ? `${year}-${month!.padStart(2, '0')}-${day!.padStart(2, '0')} ${read}`
    : undefined
}
