import type { MessageButton } from '../message'
import type { MatchRule } from '../rules/matchRules'
import type { SettingValue } from '../settings'
import type { Flag } from '../sharedConfig'
import type { NodeSettings } from './document'
import type { FlowRow } from './records'

/** An automation in its list, with its nodes as they run: the list tells whom it is for and what sets it off. */
export interface AutomationRow extends FlowRow {
  /** 0 in use, 1 switched off. */
  state: Flag
  flow_data: string
  /** It came ready-made, and nobody has given it a keyword: no message sets it off. */
  lackskeyword: boolean
}

/** A node as it runs. `target` is the node behind its plain output. */
export interface AutomationNode {
  id: string
  type: string
  data: Record<string, unknown>
  target: string | null
}

/** The nodes of a stored automation; none when they can't be read. */
export function nodesIn(flow_data: string): AutomationNode[] {
  try {
    const nodes: unknown = JSON.parse(flow_data)
    return Array.isArray(nodes) ? (nodes as AutomationNode[]) : []
  } catch {
    return []
  }
}

/** Whom an automation is for. */
export interface StartSettings {
  /** 0 everybody, 1 who meets the rules. */
  kind?: Flag
  /** `type` 0: one rule is enough, 1: all must hold. */
  rules?: { type?: Flag; condtions?: MatchRule[] }
}

/** What sets an automation off. */
export const triggerType = {
  message: 1,
  visitorSilent: 2,
  agentSilent: 3,
  opened: 4,
  endedByAgent: 5,
  endedByService: 6,
} as const
export type TriggerType = (typeof triggerType)[keyof typeof triggerType]

export const triggerRule = { any: 0, keywords: 1, types: 2 } as const

export interface Keyword {
  /** 0 contains, 1 lacks, 2 equals, 3 differs. */
  option: number
  value: string
}

/** An event with a branch of its own; the first that fits is taken. It has only the fields of its type and rule. */
export interface Trigger {
  type: TriggerType
  key: string
  /** Of messages: 0 the first alone, 1 each. Of a visitor's silence: 0 each, 1 once in a conversation. */
  limit?: Flag
  rule?: (typeof triggerRule)[keyof typeof triggerRule]
  /** 0 one keyword is enough, 1 all must hold. */
  condition?: Flag
  values?: Keyword[]
  /** Content types of messages. */
  types?: number[]
  /** Seconds of silence. */
  timeout?: number
  /** The node that its branch leads to, once it runs. */
  target?: string | null
}

export const triggersIn = (settings: NodeSettings): Trigger[] =>
  (settings.triggers as Trigger[] | undefined) ?? []

/** What a node sends has codes of its own, not those of messages. */
export const sentContent = {
  text: 0,
  picture: 1,
  file: 2,
  video: 3,
  xiaohongshuCard: 4,
  douyinCard: 5,
  kuaishouCard: 6,
} as const

export interface SentMessage {
  contenttype: number
  /** Markup, or a record of its kind as JSON text. */
  content: string
  /** Quick buttons as they were when they were chosen. */
  buttons?: MessageButton[]
}

/** Messages in a row. Below the last one stand buttons, each with a branch of its own. */
export interface MessageSettings {
  messages?: SentMessage[]
  feedbacks?: { key: string; name: string; target?: string | null }[]
}

/** Agents to whom a node hands conversations over. */
export interface AssignSettings {
  /** Their ids, joined by commas; the order counts. */
  operators?: string
  /** How they share. */
  rule?: SettingValue<'allotbasescheme'>
  /** When none of them is free: 0 the visitor leaves a message, 1 it may also be one who serves enough, 2 a branch. */
  other?: 0 | 1 | 2
  /** '1' conversations that an agent serves, '2' all others, '1,2' both. */
  apply?: string
  othertarget?: string | null
}

/** Seconds of silence that can set an automation off. */
export const silenceLimits = [1, 180] as const
