import { Learnt } from './learnt'
import { addRows, products } from './products'
import type { Shown, Texts } from './showing'
import { WANTS } from './talks'

/** Vectors have length one, and the layer learns faster from larger values. */
const LARGER = 4

/** What counts, in this order: likeness to the question, to the answer, rare signs in common, and that none answers. */
export const PARTS = 4
const BY_MODE = [
  [8, 3, 5, 2],
  [8, 0, 5, 2],
  [0, 8, 5, 2],
]

/** What is heard in a talk beside the entries: each want, and that it is still about what was told last. */
export const TONES = WANTS.length + 1
const SAME = WANTS.length

interface Vectors {
  values: Float32Array
  /** How long they were before all got the length of one. */
  lengths: Float32Array
}

function toLengthOne(values: Float32Array, size: number): Vectors {
  const lengths = new Float32Array(values.length / size)
  for (let row = 0; row < lengths.length; row++) {
    let sum = 0
    for (let at = row * size; at < (row + 1) * size; at++) sum += values[at]! ** 2
    lengths[row] = Math.max(Math.sqrt(sum), 1e-6)
    for (let at = row * size; at < (row + 1) * size; at++) values[at]! /= lengths[row]!
  }
  return { values, lengths }
}

/** Turns the slopes of vectors of length one into those of the vectors before. */
function beforeLengthOne(slopes: Float32Array, { values, lengths }: Vectors, size: number): void {
  for (let row = 0; row < lengths.length; row++) {
    let along = 0
    for (let at = row * size; at < (row + 1) * size; at++) along += slopes[at]! * values[at]!
    for (let at = row * size; at < (row + 1) * size; at++)
      slopes[at] = (slopes[at]! - along * values[at]!) / lengths[row]!
  }
}

export class Model {
  readonly vectors: Learnt
  /** How heavy each sign is, as a logarithm. */
  readonly weights: Learnt
  readonly inner: Learnt
  readonly innerShift: Learnt
  readonly outer: Learnt
  readonly outerShift: Learnt
  readonly modes = new Learnt(1, BY_MODE.length * PARTS, 1e-2, (at) => BY_MODE.flat()[at]!)
  /** How much counts what was said before, as a logarithm. */
  readonly share = new Learnt(1, 1, 1e-2, () => -2)
  /** What each tone means, and what each sign tells of it. */
  readonly tones: Learnt
  readonly signTones: Learnt
  /** How likely each tone is in a talk, and that none answers. */
  readonly toneShift = new Learnt(1, TONES + 1, 1e-2)

  /** Signs come with the number of texts that have them: frequent ones say less. */
  constructor(
    counts: number[],
    readonly size: number,
    readonly hidden: number,
    chance: () => number,
  ) {
    const around = (reach: number) => () => (chance() * 2 - 1) * reach
    this.vectors = new Learnt(counts.length, size, 5e-3, around(Math.sqrt(3 / size)))
    this.weights = new Learnt(counts.length, 1, 5e-3, (row) => -Math.log(1 + counts[row]!) / 4)
    this.inner = new Learnt(1, hidden * size, 1e-3, around(1 / Math.sqrt(size)))
    this.innerShift = new Learnt(1, hidden, 1e-3, around(1 / Math.sqrt(size)))
    this.outer = new Learnt(1, size * hidden, 1e-3)
    this.outerShift = new Learnt(1, size, 1e-3)
    this.tones = new Learnt(1, TONES * size, 1e-3)
    this.signTones = new Learnt(counts.length, TONES, 5e-3)
  }

  private read({ signs, own, ends }: Texts): Vectors {
    const { size } = this
    const share = Math.exp(this.share.values[0]!)
    const sums = new Float32Array(ends.length * size)
    const vectors = this.vectors.values
    let at = 0
    for (const [text, end] of ends.entries())
      for (; at < end; at++) {
        const weight = Math.exp(this.weights.values[signs[at]!]!) * (at < own[text]! ? 1 : share)
        const from = signs[at]! * size
        for (let i = 0; i < size; i++) sums[text * size + i]! += weight * vectors[from + i]!
      }
    return toLengthOne(sums, size)
  }

  private learnToRead({ signs, own, ends }: Texts, read: Vectors, slopes: Float32Array): void {
    const { size, vectors, weights } = this
    const share = Math.exp(this.share.values[0]!)
    beforeLengthOne(slopes, read, size)
    let at = 0
    for (const [text, end] of ends.entries())
      for (; at < end; at++) {
        const sign = signs[at]!
        const weight = Math.exp(weights.values[sign]!) * (at < own[text]! ? 1 : share)
        const from = sign * size
        let along = 0
        for (let i = 0; i < size; i++) {
          const slope = weight * slopes[text * size + i]!
          vectors.slopes[from + i]! += slope
          along += slope * vectors.values[from + i]!
        }
        weights.slopes[sign]! += along
        if (at >= own[text]!) this.share.slopes[0]! += along
        vectors.touch(sign)
        weights.touch(sign)
      }
  }

  /** People ask in other words than companies write, so what is asked goes through a layer of its own. */
  private understand(read: Vectors): { inside: Float32Array; understood: Vectors } {
    const { size, hidden } = this
    const inside = products(read.values, this.inner.values, size)
    for (let at = 0; at < inside.length; at++)
      inside[at] = Math.max(0, LARGER * inside[at]! + this.innerShift.values[at % hidden]!)
    const moved = products(inside, this.outer.values, hidden)
    for (let at = 0; at < moved.length; at++)
      moved[at]! += read.values[at]! + this.outerShift.values[at % size]!
    return { inside, understood: toLengthOne(moved, size) }
  }

  /** Turns the slopes of what was understood into those of what was read. */
  private learnToUnderstand(
    read: Vectors,
    { inside, understood }: ReturnType<Model['understand']>,
    slopes: Float32Array,
  ): void {
    const { size, hidden, inner, innerShift, outer, outerShift } = this
    beforeLengthOne(slopes, understood, size)
    const ofInside = new Float32Array(inside.length)
    addRows(ofInside, slopes, outer.values, hidden)
    addRows(outer.slopes, slopes, inside, hidden, true)
    for (let at = 0; at < slopes.length; at++) outerShift.slopes[at % size]! += slopes[at]!
    for (let at = 0; at < ofInside.length; at++) {
      if (!inside[at]) ofInside[at] = 0
      innerShift.slopes[at % hidden]! += ofInside[at]!
      ofInside[at]! *= LARGER
    }
    addRows(inner.slopes, ofInside, read.values, size, true)
    addRows(slopes, ofInside, inner.values, size)
    for (const layer of [inner, innerShift, outer, outerShift]) layer.touch()
  }

  /** Goes through the signs of each text by itself, which together tell its tone. */
  private eachSign(
    { signs, own, ends }: Texts,
    see: (text: number, sign: number, part: number) => void,
  ): void {
    for (const [text, end] of own.entries()) {
      const from = ends[text - 1] ?? 0
      for (let at = from; at < end; at++) see(text, signs[at]!, 1 / Math.sqrt(end - from))
    }
  }

  /** How likely each tone is in what is asked. */
  private hear(asked: Texts, understood: Vectors): Float32Array {
    const heard = products(understood.values, this.tones.values, this.size)
    for (let at = 0; at < heard.length; at++)
      heard[at] = LARGER * heard[at]! + this.toneShift.values[at % TONES]!
    this.eachSign(asked, (text, sign, part) => {
      for (let tone = 0; tone < TONES; tone++)
        heard[text * TONES + tone]! += part * this.signTones.values[sign * TONES + tone]!
    })
    return heard
  }

  private learnToHear(asked: Texts, understood: Vectors, slopes: Float32Array, ofAsked: Float32Array): void {
    const { tones, signTones, toneShift, size } = this
    this.eachSign(asked, (text, sign, part) => {
      for (let tone = 0; tone < TONES; tone++)
        signTones.slopes[sign * TONES + tone]! += part * slopes[text * TONES + tone]!
      signTones.touch(sign)
    })
    for (const [at, slope] of slopes.entries()) toneShift.slopes[at % TONES]! += slope
    const larger = slopes.map((slope) => LARGER * slope)
    addRows(ofAsked, larger, tones.values, size)
    addRows(tones.slopes, larger, understood.values, size, true)
    for (const learnt of [tones, toneShift, this.share]) learnt.touch()
  }

  private compare(shown: Shown) {
    const asked = this.read(shown.asked)
    const layer = this.understand(asked)
    const told = [this.read(shown.questions), this.read(shown.answers)]
    const parts = [
      ...told.map(({ values }) => products(layer.understood.values, values, this.size)),
      shown.rare,
    ]
    const weights = this.modes.values.subarray(shown.mode * PARTS, (shown.mode + 1) * PARTS)
    const scores = new Float32Array(shown.rare.length)
    for (const [which, part] of parts.entries())
      for (let at = 0; at < scores.length; at++) scores[at]! += weights[which]! * part[at]!
    const heard = shown.told && this.hear(shown.asked, layer.understood)
    const entries = shown.questions.ends.length
    for (const [row, place] of (shown.told ?? []).entries())
      if (place >= 0) scores[row * entries + place]! += heard![row * TONES + SAME]!
    return { asked, layer, told, parts, weights, scores, heard }
  }

  /** How well each entry fits one that is asked, then that none does, and in a talk each want. */
  private fitsOf(row: number, entries: number, { scores, weights, heard }: ReturnType<Model['compare']>) {
    const none = weights[3]! + (heard ? this.toneShift.values[TONES]! : 0)
    const fits = new Float32Array(entries + 1 + (heard ? SAME : 0))
    fits.set(scores.subarray(row * entries, (row + 1) * entries))
    fits[entries] = none
    if (heard) fits.set(heard.subarray(row * TONES, row * TONES + SAME), entries + 1)
    return fits
  }

  /** For each that is asked, how well each entry fits. */
  scores(shown: Shown): Float32Array {
    return this.compare(shown).scores
  }

  /** For each that is said in a talk, how well all fits that can be meant. */
  fits(shown: Shown): Float32Array[] {
    const compared = this.compare(shown)
    return shown.right.map((_, row) => this.fitsOf(row, shown.questions.ends.length, compared))
  }

  /** Sums up how each value would have to change for better answers. Returns the loss, summed up as well. */
  learnFrom(shown: Shown): number {
    const { size, modes } = this
    const compared = this.compare(shown)
    const { asked, layer, told, parts, weights, heard } = compared
    const ofHeard = new Float32Array(heard?.length ?? 0)
    const entries = shown.questions.ends.length
    const ofScores = new Float32Array(shown.rare.length)
    const ofModes = modes.slopes.subarray(shown.mode * PARTS, (shown.mode + 1) * PARTS)
    let loss = 0
    for (const [row, right] of shown.right.entries()) {
      const from = row * entries
      const fits = this.fitsOf(row, entries, compared)
      const best = fits.reduce((one, other) => Math.max(one, other))
      let sum = 0
      for (const fit of fits) sum += Math.exp(fit - best)
      loss += Math.log(sum) + best - fits[right]!
      for (let at = 0; at < fits.length; at++) {
        const slope = Math.exp(fits[at]! - best) / sum - (at === right ? 1 : 0)
        if (at === shown.told?.[row]) ofHeard[row * TONES + SAME] = slope
        if (at > entries) ofHeard[row * TONES + at - entries - 1] = slope
        else if (at === entries) {
          ofModes[3]! += slope
          if (heard) this.toneShift.slopes[TONES]! += slope
        } else {
          ofScores[from + at] = slope
          for (const [part, values] of parts.entries())
            if (weights[part]) ofModes[part]! += slope * values[from + at]!
        }
      }
    }
    modes.touch()
    const ofAsked = new Float32Array(asked.values.length)
    if (heard) this.learnToHear(shown.asked, layer.understood, ofHeard, ofAsked)
    for (const [part, texts] of [shown.questions, shown.answers].entries()) {
      const weight = weights[part]!
      if (!weight) continue
      const slopes = ofScores.map((slope) => slope * weight)
      const ofTold = new Float32Array(told[part]!.values.length)
      addRows(ofAsked, slopes, told[part]!.values, size)
      addRows(ofTold, slopes, layer.understood.values, size, true)
      this.learnToRead(texts, told[part]!, ofTold)
    }
    this.learnToUnderstand(asked, layer, ofAsked)
    this.learnToRead(shown.asked, asked, ofAsked)
    return loss
  }

  /** `ofTalks` is the pace of what only talks teach. */
  step(examples: number, pace: number, ofTalks = 0): void {
    const { vectors, weights, inner, innerShift, outer, outerShift, modes } = this
    for (const learnt of [vectors, weights, inner, innerShift, outer, outerShift, modes])
      learnt.step(examples, pace)
    if (ofTalks)
      for (const learnt of [this.share, this.tones, this.signTones, this.toneShift])
        learnt.step(examples, ofTalks)
  }
}
