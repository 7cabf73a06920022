import { learntSigns, placeOf } from '../cloud/language/words/meaning/learnt'
import { chanceFrom, shuffled } from './chance'
import type { Company } from './companies'
import { pricedTalksOf, type Said } from './pricedTalks'
import type { Talk } from './talks'

const ROUNDS = 8
/** So often each company gets another price list. */
const LISTS = 2
const RATES = { parts: 0.1, sought: 0.2, signs: 0.1 }
/** Numbers that few examples need stay small. */
const SMALLER = 5e-4
/** What was understood so well teaches nothing more. */
const LEARNT = 1e-3

interface Example extends Said {
  /** The places of its signs that are learnt. */
  places: number[]
}

const likelihood = (sureness: number) => 1 / (1 + Math.exp(-sureness))

/** Learns what tells that somebody wants a price of a list, when what words mean is learnt. */
export class Prices {
  private readonly chance = chanceFrom(5)
  private readonly values: Float64Array
  private readonly spreads: Float64Array
  private readonly parts: number
  private readonly size: number
  private readonly examples: Example[]

  constructor(
    companies: readonly Company[],
    private readonly talks: ReadonlyMap<string, readonly Talk[]>,
  ) {
    this.examples = companies.flatMap((company) =>
      Array.from({ length: LISTS }, () => this.examplesOf(company)).flat(),
    )
    this.parts = this.examples[0]!.parts.length
    this.size = this.examples[0]!.sought.length
    this.values = new Float64Array(this.parts + this.size + learntSigns())
    this.spreads = new Float64Array(this.values.length).fill(1e-4)
    for (let round = 0; round < ROUNDS; round++)
      for (const example of shuffled(this.examples, this.chance)) this.learnFrom(example)
  }

  private examplesOf(company: Company): Example[] {
    return pricedTalksOf(company, this.talks.get(company.name) ?? [], this.chance).map((said) => ({
      ...said,
      places: said.signs.flatMap((sign) => placeOf(sign) ?? []),
    }))
  }

  /** Goes through all numbers that tell something of an example, with how much each counts. */
  private each({ parts, sought, places }: Example, see: (at: number, count: number, rate: number) => void) {
    for (const [at, part] of parts.entries()) if (part) see(at, part, RATES.parts)
    for (const [at, part] of sought.entries()) see(this.parts + at, part, RATES.sought)
    const count = 1 / Math.sqrt(Math.max(1, places.length))
    for (const place of places) see(this.parts + this.size + place, count, RATES.signs)
  }

  private wantsPrice(example: Example): number {
    let sum = -example.others
    this.each(example, (at, count) => (sum += count * this.values[at]!))
    return likelihood(sum)
  }

  private learnFrom(example: Example): void {
    const off = this.wantsPrice(example) - Number(example.wantsPrice)
    if (Math.abs(off) < LEARNT) return
    const { values, spreads } = this
    this.each(example, (at, count, rate) => {
      const slope = off * count + (at < this.parts ? 0 : SMALLER * values[at]!)
      spreads[at]! += slope ** 2
      values[at]! -= (rate * slope) / Math.sqrt(spreads[at]!)
    })
  }

  /** The shares of those who want a price and of all others that are heard so. */
  heardBy(companies: readonly Company[]): { wanted: number; others: number } {
    const examples = companies.flatMap((company) => this.examplesOf(company))
    const heard = (wantsPrice: boolean) => {
      const those = examples.filter((example) => example.wantsPrice === wantsPrice)
      return those.filter((example) => this.wantsPrice(example) > 0.5).length / those.length
    }
    return { wanted: heard(true), others: heard(false) }
  }

  /** Its reader stands in `cloud/language/words/meaning/`. */
  file(): Buffer {
    const { parts, size, values } = this
    const signs = values.subarray(parts + size)
    const step = signs.reduce((most, value) => Math.max(most, Math.abs(value)), 0) / 127
    return Buffer.concat([
      Buffer.from(Uint32Array.of(parts, size).buffer),
      Buffer.from(Float32Array.of(...values.subarray(0, parts + size), step).buffer),
      Buffer.from(Int8Array.from(signs, (value) => Math.round(value / step)).buffer),
    ])
  }
}
