import type { Component } from 'vue'
import { recordsIn } from '@/www/shared/replyContents/contents'

/** Something that a message can be; `contents.ts` lists them. The node's editor, checks and card know nothing else of it. */
export interface ContentKind {
  /** `contenttype` of its messages. */
  code: number
  name: string
  /** Whether new messages can be of it. */
  isOffered: boolean
  /** Edits the content: gets it as `v-model`, with this `kind` and the `name` under which it is refused. */
  field: Component
  /** On the button of the field, where something is uploaded or chosen. */
  choose?: string
  /** Told where nothing was written or chosen. */
  missing: string
  isThere: (content: string) => boolean
  /** Whether quick buttons can stand below it. */
  takesButtons: boolean
  /** What the node's card shows of it. */
  shown: (content: string) => { markup?: string; picture?: string; text?: string }
}

/** A file as the node keeps it. */
export interface SentFile {
  url: string
  thumburl?: string
  name?: string
  length?: number
}

export const fileIn = (content: string): SentFile | undefined =>
  recordsIn<SentFile>(content).find(({ url }) => url)
