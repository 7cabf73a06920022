const DAY = 86_400
/** The day 0 of workbooks, in days before 1970. */
const FIRST_DAY = 25_569

/** A moment as it would read; an hour without a day is stored as one of the first day. */
export function momentText(moment: Date): string {
  const [day, time = ''] = moment.toISOString().slice(0, 19).split('T')
  if (moment.getUTCFullYear() < 1900) return time.replace(/:00$/, '')
  return time === '00:00:00' ? day! : `${day} ${time}`
}

/** A number as its cell shows it: percentages are stored as parts of 1, moments as days. */
export function asShown(value: number, format = ''): string {
  // What stands in quotation marks is only written beside it, colours and languages stand in brackets.
  const signs = format.replace(/"[^"]*"|\\.|\[(?!h+\]|m+\]|s+\])[^\]]*\]/gi, '')
  if (signs.includes('%')) return `${Number((value * 100).toPrecision(12))}%`
  if (/^(?!general)[^0#]*[ymdhs]/i.test(signs) && value >= 0)
    return momentText(new Date(Math.round((value - FIRST_DAY) * DAY) * 1_000))
  return String(value)
}
