/** Where the service takes its time from; tests set their own. */
export interface Clock {
  now(): Date
  /** Milliseconds that only grow, to measure spans: the time of day may be set back. */
  elapsed(): number
}

export const systemClock: Clock = { now: () => new Date(), elapsed: () => performance.now() }

/** Milliseconds since a time, without those in which the service was down and nobody could do anything. */
export const spanSince = (clock: Clock, time: number): number =>
  Math.min(clock.now().getTime() - time, clock.elapsed())

/** The beginning of a day that a page names by its 00:00 UTC, or of the day that many `later`. */
export function beginOfDay(named: number, later = 0): number {
  const day = new Date(named)
  return new Date(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate() + later).getTime()
}

interface NamedDays {
  timebeginString?: string
  timeendString?: string
}

/** The whole days from one to another, where a page names them. */
export const daysNamed = ({ timebeginString: first, timeendString: last }: NamedDays) =>
  first && last ? { begin: beginOfDay(Date.parse(first)), end: beginOfDay(Date.parse(last), 1) } : undefined

/**
 * The zone of all that is local here, for browsers; empty where `TZ` holds no name of one. Then the desk is beside the service
 * and has the same.
 */
export function timeZone(): string {
  const zone = Intl.DateTimeFormat().resolvedOptions().timeZone as string | undefined
  try {
    return zone ? Intl.DateTimeFormat('en', { timeZone: zone }).resolvedOptions().timeZone : ''
  } catch {
    return ''
  }
}
