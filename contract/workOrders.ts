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
  /** The customer's language, if it is known. */
  lng: string
}

/** What agents still hear of a work order that they may no longer see: who has it. */
export type LostWorkOrder = Pick<WorkOrder, 'id' | 'assignedoid' | 'assignedgid' | 'handleroid'>

/** Where a customer's conversation stands now, and who serves it. */
export type CustomerServed = Pick<WorkOrder, 'visitorid' | 'status' | 'currentoperatorid'>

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

/** What the company's rules on repeated orders and escalations refuse. */
export const REFUSED_BY_RULE = '1016'
/** The form of a new work order was begun with a template that is gone. */
export const TEMPLATE_GONE = 'template gone'
/** Something has become required since the form of a new work order was opened. */
export const FORM_OUTDATED = 'form outdated'

/** "1016": a second order for the same customer, or a second escalation, within the period in which that is refused. */
export interface WorkOrderRefusal {
  description: string
  /** Those of the template as they are now, where the form was outdated. */
  fields?: string
}

/** How a field is compared; dates arrive as 00:00 UTC of the chosen day. */
export const orderOperator = {
  equal: 1,
  notequal: 2,
  include: 3,
  noinclude: 4,
  morethan: 7,
  lessthan: 8,
  range: 9,
} as const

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

/** A template that was deleted. */
export interface FormerTemplate {
  id: number
  name: string
}

export interface WorkOrderPage {
  /** How many orders wait for the agent. */
  statecount: number
  workorders: WorkOrder[]
  count: number
  size: number
  page: number
  templatelist?: WorkOrderTemplate[]
  formertemplates?: FormerTemplate[]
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
  /** What the agent typed, where the answer went out translated. */
  original?: string
}

/** Nobody who could be written to, gone from the page, silent for too long, blocked, or held back by a sensitive word. */
export const unsentReasons = ['nobody', 'gone', 'late', 'blocked', 'held', 'refused'] as const
export type UnsentReason = (typeof unsentReasons)[number]

/** Answers of the stream name the order, since they may arrive when another is open. */
export interface WorkOrderStream {
  workorderid: number
  /** As it stands by now. */
  order?: WorkOrder
  messages: WorkOrderMessage[]
}

export interface OrderReply {
  /** 0 a text, 1 a picture; other forms that customers send have a whole `content` as JSON text. */
  contenttype: number
  replytype?: 1
  content?: string
  url?: string
  thumburl?: string
}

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

export interface WorkOrderFile {
  url: string
  name: string
  length: number
}
