const twoDigits = (number: number) => String(Math.floor(number)).padStart(2, '0')

/** Seconds as mm:ss; a length that isn't known yet is 00:00. */
export function formatTime(seconds: number | undefined): string {
  const known = seconds && seconds > 0 && Number.isFinite(seconds) ? seconds : 0
  return `${twoDigits(known / 60)}:${twoDigits(known % 60)}`
}
