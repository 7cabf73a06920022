import { z } from 'zod'
import { channel, flag, id, json, jsonText, numeric, text, time, url, visitorid } from './schemas'
import { orderOperator, orderScope, workOrderState } from './workOrders'

const webAddress = url.regex(/^https?:\/\//i)
const attachments = z.array(z.object({ name: text(1_000, 1), url: webAddress, size: text(20) })).max(100)
const values = z
  .array(
    z.object({
      name: text(50),
      label: text(200),
      type: z.int(),
      value: json.or(z.number()).optional(),
    }),
  )
  .max(200)

/** A list as JSON text, or an empty text for none; it is kept as it was given. */
const listText = (list: z.ZodType) =>
  z.literal('').or(json.refine((given) => jsonText(list).safeParse(given).success))

/** Ids of agents joined by commas. */
const agentIds = z.string().regex(/^(\d{1,15}(,\d{1,15})*)?$/)
const priority = numeric.pipe(z.literal([0, 1, 2, 3]))

export const newWorkOrder = z.object({
  tmplateid: id,
  description: text(200, 1),
  visitorid: visitorid.or(z.literal('')),
  /** Of the conversation in which it is made. */
  accessway: channel.or(z.literal(0)).optional(),
  ccids: agentIds,
  /** `TemplateFieldValue` and `Attachment` lists as JSON text. */
  extra: listText(values),
  attachment: listText(attachments),
  followids: text(2_000),
  priority: z.enum(['0', '1', '2', '3']).optional(),
  /** Set when the template has an assignee. */
  state: numeric.pipe(z.literal(1)).optional(),
  assignedgid: numeric.pipe(z.int().nonnegative()).optional(),
  assignedoid: numeric.pipe(z.int().nonnegative()).optional(),
  expiretime: time.optional(),
})
export type NewWorkOrder = z.infer<typeof newWorkOrder>

/** One change of a work order. Who changes it is known from the sign-in, whatever stands here. */
export const workOrderChange = z.union([
  /** Whether the agent follows it: the other ids are left as they are. */
  z.strictObject({ id, followids: agentIds }),
  z.strictObject({ id, reminder: z.literal(1) }),
  /** Taken or handed over. `oldstate` 0: only as long as nobody has it. */
  z.strictObject({
    id,
    assignedoid: numeric,
    assignedgid: numeric,
    state: numeric.pipe(z.literal(workOrderState.open)),
    oldstate: numeric.pipe(z.literal(workOrderState.unassigned)).optional(),
  }),
  z.strictObject({
    id,
    handleroid: numeric,
    handlergid: numeric,
    state: numeric.pipe(z.literal(workOrderState.resolved)),
  }),
  /** Opened again, or begun by a first reply. */
  z.strictObject({ id, state: numeric.pipe(z.literal([workOrderState.open, workOrderState.working])) }),
  /** With `oldccids` it tells whom it adds and leaves out; what colleagues have changed meanwhile stays. */
  z.strictObject({ id, ccids: agentIds, oldccids: agentIds.optional() }),
  z.strictObject({ id, priority }),
  z.strictObject({ id, expiretime: time, oldtime: time }),
  z.strictObject({ id, visitorid }),
])
export type WorkOrderChange = z.infer<typeof workOrderChange>

const condition = z.object({
  name: z.enum([
    'orderno',
    'tmplateid',
    'state',
    'assignedoid',
    'ccids',
    'createtime',
    'updatetime',
    'priority',
    'expiretime',
  ]),
  type: numeric.pipe(z.literal(Object.values(orderOperator))),
  /** A text, ids joined by commas, a day, or two of them joined by "~". */
  value: text(5_000).or(z.number().transform(String)),
  showvalue: text(10_000).optional(),
  selectchoice: numeric.optional(),
})
export type WorkOrderCondition = z.input<typeof condition>
export type CheckedCondition = z.output<typeof condition>

const nothing = z.literal('').transform((): CheckedCondition[] => [])
const conditions = z.array(condition).max(9)

const scope = numeric.pipe(z.literal(Object.values(orderScope)))

export const workOrderQuery = z.object({
  size: numeric.pipe(z.int().min(1).max(200)),
  page: numeric.pipe(z.int().min(1)),
  scope,
  /** 1: the first request of a page, which also needs templates and customer fields. */
  total: flag,
  search: conditions.or(nothing),
})

/** The list itself where the host passes it on. */
export const workOrderExport = z.object({
  scope,
  search: nothing.or(jsonText(conditions)).or(conditions),
})

/** 1: a note that stays among agents. */
const replytype = z.literal(1).optional()
const orderReply = z.discriminatedUnion('contenttype', [
  z.object({ contenttype: z.literal(0), replytype, content: text(10_000, 1) }),
  z.object({ contenttype: z.literal(1), replytype, url: webAddress, thumburl: webAddress.optional() }),
])

export const newOrderMessage = z.object({
  workorderid: id,
  msgtype: z.literal(1),
  content: jsonText(orderReply),
  /** For the host alone: the service knows the customer. */
  accessway: numeric,
  visitorid: text(64),
  reminder: flag,
  /** 1: under the name of the agent who serves the customer. */
  anonym: flag.optional(),
  /** The language in which an answer goes out, where it isn't that in which it was typed. */
  to_lang: text(10).optional(),
})

export const customerSearch = z.object({
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(200)),
  /** Is looked for in names, phone numbers and remarks. */
  content: text(100),
})

/** A customer whom an agent enters by hand. Besides the name it holds a text for each customer field. */
export const newCustomer = z
  .object({ visitorid: z.string().regex(/^\w{1,64}$/), name: text(500, 1), owneroid: numeric })
  .catchall(z.union([text(2_000), z.number()]))
