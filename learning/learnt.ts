const MEAN = 0.9
const SPREAD = 0.999

/** Numbers that are learnt, in rows. Only rows that examples touched move, as a company uses few of all signs. */
export class Learnt {
  readonly values: Float32Array
  /** How the loss changes with each value, summed up since the last step. */
  readonly slopes: Float32Array
  private readonly means: Float32Array
  private readonly spreads: Float32Array
  private readonly isTouched: Uint8Array
  private touched: number[] = []
  private steps = 0

  constructor(
    rows: number,
    readonly length: number,
    private readonly rate: number,
    start: (at: number) => number = () => 0,
  ) {
    this.values = Float32Array.from({ length: rows * length }, (_, at) => start(at))
    this.slopes = new Float32Array(rows * length)
    this.means = new Float32Array(rows * length)
    this.spreads = new Float32Array(rows * length)
    this.isTouched = new Uint8Array(rows)
  }

  touch(row = 0): void {
    if (this.isTouched[row]) return
    this.isTouched[row] = 1
    this.touched.push(row)
  }

  /** Moves against the slopes (Adam), which were summed up over so many examples. */
  step(examples: number, pace: number): void {
    const { values, slopes, means, spreads, length } = this
    this.steps++
    const rate = (this.rate * pace) / (1 - MEAN ** this.steps)
    const scale = 1 / (1 - SPREAD ** this.steps)
    for (const row of this.touched) {
      this.isTouched[row] = 0
      for (let at = row * length; at < (row + 1) * length; at++) {
        const slope = slopes[at]! / examples
        const mean = MEAN * means[at]! + (1 - MEAN) * slope
        const spread = SPREAD * spreads[at]! + (1 - SPREAD) * slope * slope
        means[at] = mean
        spreads[at] = spread
        values[at]! -= (rate * mean) / (Math.sqrt(spread * scale) + 1e-8)
        slopes[at] = 0
      }
    }
    this.touched = []
  }
}
