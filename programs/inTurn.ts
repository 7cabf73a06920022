/** Runs what is given under one key one after another, so that each sees what the one before it left. */
export class InTurn {
  private readonly last = new Map<unknown, Promise<unknown>>()

  /** Whether something under this key isn't done yet. */
  isBusy(key: unknown): boolean {
    return this.last.has(key)
  }

  run<T>(key: unknown, action: () => Promise<T>): Promise<T> {
    const before = this.last.get(key) ?? Promise.resolve()
    const mine = before.then(action, action)
    const settled = mine.then(
      () => undefined,
      () => undefined,
    )
    this.last.set(key, settled)
    void settled.then(() => {
      if (this.last.get(key) === settled) this.last.delete(key)
    })
    return mine
  }
}
