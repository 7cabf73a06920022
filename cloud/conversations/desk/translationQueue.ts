import { LatePost } from '@/cloud/ground/postJson'

interface Asked {
  ask(): Promise<string>
  /** How many such questions may be open at one time; one, where nothing is said. */
  atOnce?: number
  /** Somebody waits for this one, though others failed before. */
  isChosen: boolean
}

interface Waiting extends Asked {
  key: string
  resolve(text: string): void
  reject(error: unknown): void
}

const MOST_LATE = 10_000

/** Received texts on their way to a translation: the newest first, and each asked for once. */
export class TranslationQueue {
  /** The newest is the last one. */
  private waiting: Waiting[] = []
  private readonly asked = new Map<string, Promise<string>>()
  /** Those that whoever translates left waiting too long: they wait for a click, or until it answers again. */
  private readonly late = new Set<string>()
  private open = 0

  /** Begins with `start`, once all that come together are there. */
  add(key: string, asked: Asked): Promise<string> {
    if (this.late.has(key) && !asked.isChosen) return Promise.reject(new LatePost())
    const known = this.asked.get(key)
    if (known) return known
    const promise = new Promise<string>((resolve, reject) => {
      this.waiting.push({ ...asked, key, resolve, reject })
    })
    this.asked.set(key, promise)
    const forget = () => this.asked.delete(key)
    promise.then(forget, forget)
    return promise
  }

  start(): void {
    while (this.waiting.length && this.open < (this.waiting.at(-1)!.atOnce ?? 1)) {
      const next = this.waiting.pop()!
      this.open++
      void this.carryOut(next).finally(() => {
        this.open--
        this.start()
      })
    }
  }

  private async carryOut({ key, ask, resolve, reject }: Waiting): Promise<void> {
    try {
      resolve(await ask())
      this.late.clear()
    } catch (error) {
      reject(error)
      if (error instanceof LatePost) this.giveUp(key, error)
    }
  }

  /** The others would wait as long, one after the other. */
  private giveUp(key: string, error: LatePost): void {
    const others = this.waiting
    this.waiting = []
    if (this.late.size > MOST_LATE) this.late.clear()
    this.late.add(key)
    for (const other of others) {
      this.late.add(other.key)
      other.reject(error)
    }
  }
}
