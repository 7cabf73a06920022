import { z } from 'zod'
import { channel, id, json, text, time, visitorid } from './schemas'

export interface TemplateFieldValue {
  name: string
  label: string
  type: number
  value?: string | number
}

export interface Attachment {
  name: string
  url: string
  /** Bytes as decimal text. */
  size: string
}

export const newWorkOrder = z.object({
  tmplateid: id,
  description: text(200, 1),
  visitorid: visitorid.or(z.literal('')),
  accessway: channel.or(z.literal(0)),
  ccids: text(2_000),
  /** `TemplateFieldValue` and `Attachment` lists as JSON text. */
  extra: json,
  attachment: json,
  followids: text(2_000),
  priority: z.enum(['0', '1', '2', '3']).optional(),
  /** Set when the template has an assignee. */
  state: z.literal(1).optional(),
  assignedgid: z.int().nonnegative().optional(),
  assignedoid: z.int().nonnegative().optional(),
  expiretime: time.optional(),
})
export type NewWorkOrder = z.infer<typeof newWorkOrder>

/** "1016": a second order for the same customer within the period in which that is refused. */
export interface WorkOrderRefusal {
  description: string
}

export interface WorkOrderFile {
  url: string
  name: string
  length: number
}
