/** What runs in one go; everything else waits so long at most. */
const SLICE = 5

type Work = () => void

/**
 * Does what strangers ask for in small slices between all other work, those first who ask for little. However many
 * ask at once, a short question is answered in a moment.
 */
export class Turns {
  private readonly first: Work[] = []
  private readonly later: Work[] = []
  private isRunning = false

  constructor(private readonly failed: (error: unknown) => void) {}

  add(work: Work, isFirst = false): void {
    ;(isFirst ? this.first : this.later).push(work)
    if (this.isRunning) return
    this.isRunning = true
    setImmediate(() => this.run())
  }

  close(): void {
    this.first.length = this.later.length = 0
  }

  private run(): void {
    const end = performance.now() + SLICE
    while (this.first.length && performance.now() < end) this.do(this.first)
    // One at least, so that nobody waits for ever.
    do this.do(this.later)
    while (this.later.length && performance.now() < end)
    this.isRunning = this.first.length + this.later.length > 0
    if (this.isRunning) setImmediate(() => this.run())
  }

  private do(queue: Work[]): void {
    try {
      queue.shift()?.()
    } catch (error) {
      this.failed(error)
    }
  }
}
