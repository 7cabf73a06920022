import { z } from 'zod'
import { isAddress, isSameSegment } from './addresses'
import { count, id, numeric, text } from './schemas'

/** A visitor whom an agent keeps from writing. */
export interface BlockedVisitor {
  id: number
  visitorid: string
  name: string
  accessway: number
  reason: string
  createtime: number
  /** The agent who blocked them. */
  updateby: number
}

/** Addresses from which nobody may write: the first and the last, the same for a single one. */
export interface BlockedAddresses {
  id: number
  ipsstart: string
  ipsend: string
  expirekind: number
  /** 0 for ever. */
  expiretime: number
  reason: string
  createtime: number
  updateby: number
}

export interface BlockPage<Row> {
  list: Row[]
  count: number
  page: number
  size: number
}

/** How many minutes a block lasts, by its `expirekind`; the first one for ever. */
export const blockMinutes = [0, 30, 60, 120, 6 * 60, 24 * 60, 7 * 24 * 60]

export const blockPage = z.object({ page: z.int().min(1), size: z.int().min(1).max(100) })

export const addressPage = blockPage.extend({
  /** 1 for blocks that are over. */
  islate: numeric.pipe(z.literal([0, 1])),
  /** A part of an address, or a whole one that lies inside. */
  ip: text(20),
})

const howLong = {
  reason: text(500),
  expirekind: z
    .int()
    .min(0)
    .max(blockMinutes.length - 1),
}
export const blockedAddresses = z
  .object({ ...howLong, ipsstart: z.string().refine(isAddress), ipsend: z.string().refine(isAddress) })
  .refine(({ ipsstart, ipsend }) => isSameSegment(ipsstart, ipsend))
export type NewAddressBlock = z.output<typeof blockedAddresses>

/** The addresses stay as they are, also where agents blocked a visitor with one that can't be typed. */
export const changedAddresses = z.object({ ...howLong, id: numeric, ipsstart: text(45), ipsend: text(45) })

export const chosenVisitors = z.object({ ids: z.array(count).min(1).max(100), vids: z.array(id).max(100) })
export const chosenBlocks = z.array(count).min(1).max(100)
