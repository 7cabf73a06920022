import type { Log, Office } from '../office'
import { goOn, type LongWork } from './longWork'

// What the service does by itself. None of it keeps a process alive that has nothing else to do.

/** Does something again and again; returns what ends it. */
export function repeat(action: () => void, every: number): () => void {
  const timer = setInterval(action, every)
  timer.unref()
  return () => clearInterval(timer)
}

/** What a subject looks after again and again, by the service's clock. */
export interface Round {
  /** For the log. */
  name: string
  /** Milliseconds of rest between two rounds. */
  every: number
  /**
   * Does what is due. True when more is left: it follows at once, after the work that came in meanwhile. So does the rest of a
   * round that yields.
   */
  run(office: Office): boolean | void | LongWork
}

/** Goes all rounds of the service. One that fails is logged and gone again after its rest. */
export class Rounds {
  private readonly timers = new Map<Round, NodeJS.Timeout>()
  private readonly failures = new Map<Round, string>()
  private readonly begun = new Map<Round, LongWork>()

  constructor(private readonly rounds: readonly Round[]) {}

  start(office: Office): () => void {
    const wait = (round: Round, time: number) => {
      const go = () => wait(round, this.go(office, round) ? 0 : round.every)
      this.timers.set(round, setTimeout(go, time).unref())
    }
    for (const round of this.rounds) wait(round, round.every)
    return () => this.timers.forEach(clearTimeout)
  }

  /** Does now all that is due; tests let the clock pass and then call this. */
  runDue(office: Office): void {
    for (const round of this.rounds) while (this.go(office, round));
  }

  private go(office: Office, round: Round): boolean {
    try {
      const work = this.begun.get(round) ?? round.run(office)
      this.begun.delete(round)
      const hasMore = typeof work === 'object' ? goOn(work) : work === true
      if (hasMore && typeof work === 'object') this.begun.set(round, work)
      this.failures.delete(round)
      return hasMore
    } catch (error) {
      this.report(office.log, round, error)
      return false
    }
  }

  /** A full disk fails every round: it is told once, not every two seconds. */
  private report(log: Log, round: Round, error: unknown): void {
    if (this.failures.get(round) === String(error)) return
    this.failures.set(round, String(error))
    log.error(round.name, error)
  }
}
