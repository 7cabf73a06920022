import { z } from 'zod'
import { count, flag, id, json, numeric, text } from './schemas'
import type { Id } from './sharedConfig'

export interface FastReplyGroup {
  id: number
  name: string
  /** The owner: 0 the company, otherwise an agent. */
  op: number
  seq: number
}

/** 0 text, 1 rich text, 2 picture, 3 file, 4 link card, 5 voice, 6 mini-program card (never offered). */
export type FastReplyKind = 0 | 1 | 2 | 3 | 4 | 5 | 6

export interface FastReply {
  id: number
  groupid: number
  /** 0 the company, otherwise an agent; always the owner of its group. */
  ownerid: number
  title: string
  seq: number
  contenttype: FastReplyKind
  /** The text, the markup, or a record of `FastReplyContents` as JSON text. */
  content: string
  /** Keys joined by "+"; only on an agent's own texts and pictures. */
  hotkeys: string
  /** Copies of quick buttons as JSON text; empty when there are none. */
  buttons: string
  /** The picture's address, where a single reply is asked for. */
  url?: string
}

export interface FastReplyContents {
  2: { url: string; thumburl: string; filename: string; length: number }
  3: { url: string; name: string; savename: string; length: number }
  4: { linkurl: string; imgurl: string; title: string; description: string }
  5: { url: string; content: string; playlength: number; length: number }
}

export interface FastReplyPage {
  groups: FastReplyGroup[]
  replys: FastReply[]
}

export const fastReplyInput = z.object({
  id: numeric,
  groupid: numeric,
  ownerid: numeric,
  title: text(500, 1),
  contenttype: z.literal([0, 1, 2, 3, 4, 5]),
  content: json.min(1),
  hotkeys: text(64).nullish(),
  buttons: json.nullish(),
})
export type FastReplyInput = z.input<typeof fastReplyInput>

/** A button under a message that visitors press. */
export interface QuickButton {
  id: number
  title: string
  remark: string
  style_color: string
  /** 0 outlined, 1 filled. */
  style_type: 0 | 1
  acttype: QuickButtonAction
  content: string
  seq: number
}

export const quickButtonAction = z.enum(['send', 'link', 'call', 'copy', 'layer'])
export type QuickButtonAction = z.infer<typeof quickButtonAction>

export const quickButtonInput = z.object({
  title: text(30, 1),
  remark: text(200),
  style_color: z.string().regex(/^#[0-9a-f]{6}$/i),
  style_type: numeric.pipe(flag),
  acttype: quickButtonAction,
  content: json,
})
export type QuickButtonInput = z.input<typeof quickButtonInput>

export interface QuickButtonPage {
  buttons: QuickButton[]
}

/** A moved entry: only its own place changes. */
export const newPlace = z.object({ id, seq: count })
export type NewPlace = { id: Id; seq: number }
