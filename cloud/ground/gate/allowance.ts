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
    keep(this.accounts, key, { left: left < amount ? left : left - amount, since: now })
    return left >= amount
  }
}

interface Taken {
  amount: number
  since: number
}

/**
 * Bounds what all do together. Nobody gets more than is left for everybody else: however many take all they can get,
 * there is room for who comes new.
 */
class Common {
  private readonly taken = new Map<string, Taken>()
  private all: Taken = { amount: 0, since: 0 }

  constructor(
    private readonly clock: Clock,
    private readonly burst: number,
    private readonly perSecond: number,
  ) {}

  take(key: string, amount: number): boolean {
    const [all, mine] = [this.left(this.all), this.left(this.taken.get(key))]
    if (all + mine + amount > this.burst) return false
    const since = this.clock.elapsed()
    this.all = { amount: all + amount, since }
    keep(this.taken, key, { amount: mine + amount, since })
    return true
  }

  /** What somebody took is forgotten little by little, the more of it the faster: so the parts always make the whole. */
  private left({ amount, since }: Taken = { amount: 0, since: 0 }): number {
    const seconds = (this.clock.elapsed() - since) / 1000
    return amount * Math.exp((-seconds * this.perSecond) / this.burst)
  }
}

/** The oldest leave first, as the newest are set anew. */
function keep<Value>(accounts: Map<string, Value>, key: string, value: Value): void {
  accounts.delete(key)
  if (accounts.size >= MOST_ACCOUNTS) accounts.delete(accounts.keys().next().value!)
  accounts.set(key, value)
}

type Rate = readonly [burst: number, perSecond: number]

/**
 * How much strangers may do of one kind. Each rate bounds more people than the one before: one visitor, everybody at
 * the same address, which can be a whole office or mobile network, and all together.
 */
export class Share {
  private readonly levels: Allowance[]
  private readonly common?: Common

  /** `all` bounds everybody together. */
  constructor(clock: Clock, rates: readonly Rate[], all?: Rate) {
    this.levels = rates.map((rate) => new Allowance(clock, ...rate))
    this.common = all && new Common(clock, ...all)
  }

  /** `keys` name who does it, for every rate but that of all. */
  take(keys: readonly string[], amount = 1): boolean {
    const isWithin = this.levels.every((level, index) => level.take(keys[index]!, amount))
    return isWithin && (this.common?.take(keys.at(-1)!, amount) ?? true)
  }
}
