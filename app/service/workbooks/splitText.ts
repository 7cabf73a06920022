/**
 * Decodes the strings of BIFF8 records from a list of buffers, read as one run. `part` and `at`
 * hold the place, and reading moves it forward, so each text comes once, in order. Callers ask
 * `isEmpty` before each `text` where the count may promise too much.
 */
const WIDE = 1
const WITH_PHONETICS = 4
const WITH_FONTS = 8

/** Reads texts that go on from one record to the next. Letters that do begin there with their width once more. */
export class SplitText {
  private part = 0
  private at = 0

  constructor(private readonly parts: readonly Buffer[]) {}

  get isEmpty(): boolean {
    while (this.part < this.parts.length && this.at >= this.parts[this.part]!.length) this.next()
    return this.part >= this.parts.length
  }

  text(): string {
    const length = this.number(2)
    const flags = this.number(1)
    const fonts = flags & WITH_FONTS ? this.number(2) : 0
    const phonetics = flags & WITH_PHONETICS ? this.number(4) : 0
    const text = this.letters(length, (flags & WIDE) !== 0)
    // Font runs take four bytes each, while `phonetics` is already a count of bytes; unskipped,
    // they would be read as the next text.
    this.skip(fonts * 4 + phonetics)
    return text
  }

  private letters(length: number, wide: boolean): string {
    let text = ''
    let size = wide ? 2 : 1
    for (let left = length; left > 0;) {
      if (this.at >= this.current.length) {
        this.next()
        size = this.number(1) & WIDE ? 2 : 1
      }
      const count = Math.min(left, Math.floor((this.current.length - this.at) / size))
      // Less than one letter is left, such as a single byte of a wide one; without this the loop
      // would never end.
      if (!count) throw new RangeError('The text is cut off')
      text += this.current.toString(size === 2 ? 'utf16le' : 'latin1', this.at, this.at + count * size)
      this.at += count * size
      left -= count
    }
    return text
  }

  private get current(): Buffer {
    const current = this.parts[this.part]
    if (!current) throw new RangeError('The text is cut off')
    return current
  }

  private next(): void {
    this.part++
    this.at = 0
  }

  private number(size: 1 | 2 | 4): number {
    if (this.at >= this.current.length) this.next()
    const value = this.current.readUIntLE(this.at, size)
    this.at += size
    return value
  }

  private skip(length: number): void {
    this.at += length
    // A place exactly at the end of a part stays there; the next read or `isEmpty` moves it on.
    while (this.part < this.parts.length && this.at > this.parts[this.part]!.length) {
      this.at -= this.parts[this.part]!.length
      this.part++
    }
  }
}
