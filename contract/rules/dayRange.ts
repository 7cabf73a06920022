/** Whether a time lies on the days of a range such as "2024-03-01 ~ 2024-03-31". */
export function isTimestampInRange(time: number, range: string | null | undefined): boolean {
  if (!range?.includes('~')) return false
  const [first = '', last = ''] = range.split('~').map((day) => day.trim())
  return time >= Date.parse(`${first}T00:00:00`) && time <= Date.parse(`${last}T23:59:59.999`)
}
