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
