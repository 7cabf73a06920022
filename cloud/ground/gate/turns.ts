import { letOthersPass } from '@/programs/letOthersPass'
import { Rotation } from './rotation'

/** What runs in one go; everything else waits so long at most. */
const SLICE = 5
/** For all that waits, above all for new connections: who isn't let in gives up and comes again. */
const BETWEEN = [10, 20] as const
/** While somebody at the door is to come first, whom nobody can tell from the others before they are in. */
const LONG_BETWEEN = [100, 300] as const

type Work = () => void

/**
 * Does what strangers ask for in small slices between all other work, those first who ask for little, and one from each
 * address in turn. However many ask at once, a short question is answered in a moment.
 */
export class Turns {
  private readonly first = new Rotation<Work>()
  private readonly later = new Rotation<Work>()
  private isRunning = false

  constructor(
    private readonly failed: (error: unknown) => void,
    private readonly isAwaiting = () => false,
  ) {}

  /** `who` is the address for which it is done; what the service does by itself has none. */
  add(work: Work, who = '', isFirst = false): void {
    ;(isFirst ? this.first : this.later).add(who, work)
    if (this.isRunning) return
    this.isRunning = true
    setImmediate(() => this.run())
  }

  close(): void {
    this.first.clear()
    this.later.clear()
  }

  private run(): void {
    const end = performance.now() + SLICE
    while (!this.first.isEmpty && performance.now() < end) this.do(this.first)
    // One at least, so that nobody waits for ever.
    do this.do(this.later)
    while (!this.later.isEmpty && performance.now() < end)
    this.isRunning = !this.first.isEmpty || !this.later.isEmpty
    if (!this.isRunning) return
    const [rounds, longest] = this.isAwaiting() ? LONG_BETWEEN : BETWEEN
    void letOthersPass(rounds, longest).then(() => this.run())
  }

  private do(queue: Rotation<Work>): void {
    try {
      queue.next()?.()
    } catch (error) {
      this.failed(error)
    }
  }
}
