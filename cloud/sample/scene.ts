import type { CustomerColumn } from '@/cloud/crm/customers/schema'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import type { Visit } from '@/cloud/conversations/chat/visitors/visits'
import type { Clip } from '@/cloud/ground/sampleCompany/clips'
import type { Picture } from '@/cloud/ground/sampleCompany/pictures'

/** Who says it: the visitor, an agent by name, or the robot. A "note" stays among agents. */
type Speaker = 'visitor' | 'robot' | (string & {})

export type Said =
  | string
  | { picture: Picture }
  | { file: string; text: string }
  /** Read by a voice, where the machine has one. */
  | { voice: string }
  /** The id of a marketing card of the channel's account. */
  | { card: string }
  | { lead: [label: string, value: string][] }
  | { questions: string[]; heading: string }
  | { note: string }
  | { video: Clip }
  | { link: string; title: string; description: string }
  /** What the visitor filled in. */
  | { form: [title: string, value: string][] }
  /** What was left as a message while nobody was there. */
  | { left: [title: string, value: string][]; picture?: Picture }

/** Minutes after the beginning of the talk, who, and what. */
export type Line = [minute: number, who: Speaker, said: Said]

export interface Talk {
  /** How many minutes ago it began. */
  ago: number
  /** Who serves the visitor; nobody while they wait. */
  by?: Speaker
  /** Who received the visitor first, and handed them over. */
  from?: Speaker
  lines: Line[]
  tags?: string[]
  visit?: Visit
  summary?: string
  ends?: 'agent' | 'visitor'
  rating?: { score: 0 | 1; tags: string[]; remark: string }
}

export interface Scene {
  visitor: Partial<VisitorTable> & Pick<VisitorTable, 'nickname' | 'accessway'>
  tags: string[]
  customer?: Partial<Record<CustomerColumn, string>>
  talks: Talk[]
  /** How many minutes ago the visitor only looked around. */
  looks?: number
}
