import { z } from 'zod'
import { jsonText, numeric, text } from './schemas'

export interface CustomerTagGroup {
  id: number
  name: string
  seq: number
}

export interface CustomerTagEntry extends CustomerTagGroup {
  /** The colour. */
  op: string
  /** The group that holds the tag. */
  pid: number
}

export interface CustomerTagSet {
  taggroups: CustomerTagGroup[]
  tags: CustomerTagEntry[]
}

/** The most characters of a name. */
export const LONGEST_TAG = 50

const name = text(LONGEST_TAG, 1).refine((typed) => typed.trim())
const color = z.string().regex(/^#[0-9a-f]{6}$/i)

export const tagGroupName = z.object({ name })
export const namedTagGroup = tagGroupName.extend({ id: numeric })
export const newCustomerTag = z.object({ name, pid: numeric, color })
export const changedCustomerTag = z.object({ name, id: numeric, color })
export const tagId = z.object({ id: numeric })

/** New places of tags and groups, whose ids never meet. */
export const tagPlaces = z.object({
  list: jsonText(
    z
      .array(z.object({ id: numeric, seq: numeric }))
      .min(1)
      .max(2_000),
  ),
})
