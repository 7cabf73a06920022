import type { Clock } from '../clock'

interface Account {
  left: number
  since: number
}

const MOST_ACCOUNTS = 50_000

/** Lets each key do something `burst` times at once, and `perSecond` times a second from then on. */
class Allowance {
  private readonly accounts = new Map<string, Account>()

  constructor(
    private readonly clock: Clock,
    private readonly burst: number,
    private readonly perSecond: number,
  ) {}

  take(key: string, amount: number): boolean {
    const now = this.clock.elapsed()
    const account = this.accounts.get(key) ?? { left: this.burst, since: now }
    const left = Math.min(this.burst, account.left + ((now - account.since) / 1000) * this.perSecond)
    // The oldest leave first, as the newest are set anew.
    this.accounts.delete(key)
    if (this.accounts.size >= MOST_ACCOUNTS) this.accounts.delete(this.accounts.keys().next().value!)
    this.accounts.set(key, { left: left < amount ? left : left - amount, since: now })
    return left >= amount
  }
}

type Rate = readonly [burst: number, perSecond: number]

/**
 * How much strangers may do of one kind. Each rate bounds more people than the one before: one visitor, everybody at
 * the same address, which can be a whole office or mobile network, and all together.
 */
export class Share {
  private readonly levels: Allowance[]

  constructor(clock: Clock, ...rates: Rate[]) {
    this.levels = rates.map((rate) => new Allowance(clock, ...rate))
  }

  /** `keys` name who does it, for every rate but that of all. */
  take(keys: readonly string[], amount = 1): boolean {
    return this.levels.every((level, index) => level.take(keys[index] ?? '', amount))
  }
}
