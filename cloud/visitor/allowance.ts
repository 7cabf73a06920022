import type { Clock } from '../clock'

interface Account {
  left: number
  since: number
}

const MOST_ACCOUNTS = 50_000

/** Lets each key do something `burst` times at once, and `perSecond` times a second from then on. */
export class Allowance {
  private readonly accounts = new Map<string, Account>()

  constructor(
    private readonly clock: Clock,
    private readonly burst: number,
    private readonly perSecond: number,
  ) {}

  take(key: string): boolean {
    const now = this.clock.elapsed()
    const account = this.accounts.get(key) ?? { left: this.burst, since: now }
    const left = Math.min(this.burst, account.left + ((now - account.since) / 1000) * this.perSecond)
    // The oldest leave first, as the newest are set anew.
    this.accounts.delete(key)
    if (this.accounts.size >= MOST_ACCOUNTS) this.accounts.delete(this.accounts.keys().next().value!)
    this.accounts.set(key, { left: left < 1 ? left : left - 1, since: now })
    return left >= 1
  }
}
