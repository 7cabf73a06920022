import type { Clock } from '@/cloud/ground/clock'
import { Share } from '@/cloud/ground/gate/allowance'
import { Places } from '@/cloud/ground/gate/places'

const MEGABYTE = 1024 * 1024

/** How much strangers may do: each visitor, everybody at the same address, and all together. */
export class Guard {
  /** A person's first messages are taken whatever others at the address do. */
  readonly fewMessages: Share
  readonly messages: Share
  /** Typing, reading and the like; more than a person's page sends. */
  readonly signals: Share
  /** Who stays within it is served before those who ask for more. */
  readonly calm: Share
  readonly pageVisits: Share
  /** Cards of campaigns: one to a page would be many. */
  readonly cards: Share
  /** People who weren't known before, by address. */
  readonly newcomers: Share
  readonly uploads: Share
  readonly uploadedBytes: Share
  readonly uploadPlaces = new Places(3, 20, 100)

  constructor(clock: Clock) {
    this.fewMessages = new Share(clock, [[5, 0.5]])
    this.messages = new Share(
      clock,
      [
        [15, 0.5],
        [1_000, 100],
      ],
      [5_000, 500],
    )
    this.signals = new Share(clock, [[60, 10]])
    this.calm = new Share(clock, [[5, 2]])
    this.pageVisits = new Share(
      clock,
      [
        [20, 0.2],
        [500, 10],
      ],
      [2_000, 50],
    )
    this.cards = new Share(
      clock,
      [
        [20, 0.2],
        [500, 10],
      ],
      [2_000, 50],
    )
    this.newcomers = new Share(clock, [[1_000, 0.1]], [5_000, 10])
    this.uploads = new Share(
      clock,
      [
        [10, 0.2],
        [200, 5],
      ],
      [1_000, 50],
    )
    this.uploadedBytes = new Share(
      clock,
      [
        [500 * MEGABYTE, 0.1 * MEGABYTE],
        [2_000 * MEGABYTE, MEGABYTE],
      ],
      [10_000 * MEGABYTE, 10 * MEGABYTE],
    )
  }
}
