import { z } from 'zod'
import { channel, flag, id, json, jsonText, numeric, text, time, url, visitorid } from './schemas'
import type { Flag } from './sharedConfig'
import type { WorkOrderTemplate } from './workOrderTemplates'

export const workOrderState = { unassigned: 0, open: 1, working: 2, resolved: 3 } as const
export type WorkOrderState = (typeof workOrderState)[keyof typeof workOrderState]

export interface WorkOrder {
  id: number
  /** The number that agents see. */
  orderno: string
  description: string
  tmplateid: number
  state: WorkOrderState
  /** 0 low to 3 urgent. */
  priority: number
  creator: number
  /** An agent, or a group of which anyone may take it; 0 for none. */
  assignedoid: number
  assignedgid: number
  /** Who resolved it. */
  handleroid: number
  handlergid: number
  /** Ids of agents joined by commas. */
  ccids: string
  followids: string
  /** 1 while an escalation waits for an answer. */
  reminder: Flag
  createtime: number
  /** 0 for never and none. */
  updatetime: number
  expiretime: number
  /** The customer, or empty. */
  visitorid: string
  accessway: number
  /** Lists of `Attachment` and `TemplateFieldValue` as JSON text. */
  attachment: string
  extra: string
  /** The customer's conversation as it is now, and the agent who serves it. */
  status: number
  currentoperatorid: number
}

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

/** What the company's rules on repeated orders and escalations refuse. */
export const REFUSED_BY_RULE = '1016'

/** "1016": a second order for the same customer, or a second escalation, within the period in which that is refused. */
export interface WorkOrderRefusal {
  description: string
}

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
  z.strictObject({ id, ccids: agentIds }),
  z.strictObject({ id, priority }),
  z.strictObject({ id, expiretime: time, oldtime: time }),
  z.strictObject({ id, visitorid }),
])
export type WorkOrderChange = z.infer<typeof workOrderChange>

/** How a field is compared; dates arrive as 00:00 UTC of the chosen day. */
const operators = {
  equal: 1,
  notequal: 2,
  include: 3,
  noinclude: 4,
  morethan: 7,
  lessthan: 8,
  range: 9,
} as const
export const orderOperator = operators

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
  type: numeric.pipe(z.literal(Object.values(operators))),
  /** A text, ids joined by commas, a day, or two of them joined by "~". */
  value: text(5_000).or(z.number().transform(String)),
  showvalue: text(10_000).optional(),
  selectchoice: numeric.optional(),
})
export type WorkOrderCondition = z.input<typeof condition>
export type CheckedCondition = z.output<typeof condition>

const nothing = z.literal('').transform((): CheckedCondition[] => [])
const conditions = z.array(condition).max(9)

/** Views of the list; `found` is what the conditions of a saved filter find. */
export const orderScope = {
  all: 0,
  unassigned: 1,
  waiting: 2,
  copied: 3,
  created: 4,
  resolved: 5,
  followed: 6,
  found: 7,
} as const
export type OrderScope = (typeof orderScope)[keyof typeof orderScope]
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

export interface WorkOrderPage {
  /** How many orders wait for the agent. */
  statecount: number
  workorders: WorkOrder[]
  count: number
  size: number
  page: number
  templatelist?: WorkOrderTemplate[]
  /** Customer fields as JSON text. */
  fields?: string
}

/** What was said about a work order, and what was done with it. */
export interface WorkOrderMessage {
  id: number
  /** 0 from the customer, 1 from an agent, 2 a line of the log. */
  msgtype: 0 | 1 | 2
  /** `OrderReply` or `OrderActivity` as JSON text. */
  content: string
  senderid: number
  /** The agent's picture. */
  senderavatar: string
  createtime: number
  /** Why an answer didn't reach the customer. */
  unsent?: UnsentReason
}

/** Nobody who could be written to, gone from the page, silent for too long, blocked, or held back by a sensitive word. */
export const unsentReasons = ['nobody', 'gone', 'late', 'blocked', 'held', 'refused'] as const
export type UnsentReason = (typeof unsentReasons)[number]

/** Answers of the stream name the order, since they may arrive when another is open. */
export interface WorkOrderStream {
  workorderid: number
  messages: WorkOrderMessage[]
}

/** 1: a note that stays among agents. */
const replytype = z.literal(1).optional()
const orderReply = z.discriminatedUnion('contenttype', [
  z.object({ contenttype: z.literal(0), replytype, content: text(10_000, 1) }),
  z.object({ contenttype: z.literal(1), replytype, url: webAddress, thumburl: webAddress.optional() }),
])

export interface OrderReply {
  /** 0 a text, 1 a picture; of other forms that customers send only the code is kept. */
  contenttype: number
  replytype?: 1
  content?: string
  url?: string
  thumburl?: string
}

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
})

/** What was done with a work order, by `acttype`. */
export type OrderActivity =
  | { acttype: 1 | 2; assignedoid: number }
  | { acttype: 3; follow: number }
  | { acttype: 4; ccids: string }
  | { acttype: 5; priority: number }
  | { acttype: 6 | 7 }
  | { acttype: 8; newtime: number | string }
  | { acttype: 9; handleroid: number }

/** A customer whom a work order can be for. */
export interface FoundCustomer {
  visitorid: string
  name: string
  phone: string
  /** The agent whom the customer belongs to; 0 for nobody. */
  owneroid: number
}

export interface FoundCustomers {
  customers: FoundCustomer[]
  count: number
  size: number
  page: number
}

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

export interface WorkOrderFile {
  url: string
  name: string
  length: number
}
