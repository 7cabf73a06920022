import { z } from 'zod'
import { id, text, visitorid } from './schemas'

/** A customer's record: beside these keys one value for each customer field. */
export interface Customer {
  visitorid: string
  sessionid: string
  /** Ids of customer tags, joined by commas. */
  tagids: string
  [field: string]: unknown
}

const whose = z.object({ visitorid, sessionid: text(64) })
const changedFields = whose.extend({
  fields: z.record(z.string().regex(/^[a-z]\w{0,49}$/i), text(2_000)),
})

/** One changed field; the visitor screens send it beside the ids instead of under `fields`. */
export const customerChange = changedFields.or(
  whose
    .catchall(text(2_000))
    .transform(({ visitorid, sessionid, ...fields }) => ({ visitorid, sessionid, fields }))
    .pipe(changedFields),
)
export type CustomerChange = z.output<typeof customerChange>

export const customerTag = whose.extend({ tagid: id })
export type CustomerTag = z.infer<typeof customerTag>
