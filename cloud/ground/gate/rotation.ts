/** What waits, by who brought it: each gets a turn before anybody gets the next, however much somebody brings. */
export class Rotation<Item> {
  private readonly waiting = new Map<string, Item[]>()

  get isEmpty(): boolean {
    return this.waiting.size === 0
  }

  add(who: string, item: Item): void {
    const items = this.waiting.get(who)
    if (items) items.push(item)
    else this.waiting.set(who, [item])
  }

  next(): Item | undefined {
    for (const [who, items] of this.waiting) {
      const item = items.shift()
      this.waiting.delete(who)
      if (items.length) this.waiting.set(who, items)
      return item
    }
  }

  clear(): void {
    this.waiting.clear()
  }
}
