import { z } from 'zod'
import { isTooLong, MOST_BUTTONS } from './quickReplyLimits'
import { count, flag, id, json, jsonText, numeric, text, url } from './schemas'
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

const fileAddress = url.regex(/^https?:\/\//i)
/** The content of kinds that are more than a text, as records. */
export const fastReplyContents = {
  2: z.object({ url: fileAddress, thumburl: url, filename: text(255), length: count }),
  3: z.object({ url: fileAddress, name: text(255), savename: text(255), length: count }),
  4: z.object({
    linkurl: url.min(1),
    imgurl: fileAddress,
    title: text(64, 1),
    description: text(200, 1),
  }),
  5: z.object({ url: fileAddress, content: text(255), playlength: count, length: count }),
}
export type FastReplyContents = {
  [Kind in keyof typeof fastReplyContents]: z.infer<(typeof fastReplyContents)[Kind]>
}

/** Whether a content has the form of its kind; the message is read from it later. */
export function isFastReplyContent(kind: number, content: string): boolean {
  if (kind === 0 || kind === 1) return content !== '' && !isTooLong({ contenttype: kind, content })
  const form = fastReplyContents[kind as keyof FastReplyContents]
  return form !== undefined && jsonText(form).safeParse(content).success
}

export interface FastReplyPage {
  groups: FastReplyGroup[]
  replys: FastReply[]
}

/** What a reply keeps of a quick button, so that it stays as it was when the button changes. */
const buttonCopy = z.object({
  id: numeric,
  title: text(30),
  acttype: text(16),
  style_color: text(16),
  style_type: numeric.pipe(flag),
  content: json,
})
export type ButtonCopy = z.infer<typeof buttonCopy>

export const fastReplyInput = z
  .object({
    id: numeric,
    groupid: numeric,
    ownerid: numeric,
    title: text(10_000, 1),
    contenttype: z.literal([0, 1, 2, 3, 4, 5]),
    content: json.min(1),
    hotkeys: text(64).nullish(),
    buttons: z
      .literal('')
      .or(jsonText(z.array(buttonCopy).max(MOST_BUTTONS)).transform((list) => JSON.stringify(list)))
      .nullish(),
  })
  .refine(({ contenttype, content }) => isFastReplyContent(contenttype, content))
export type FastReplyInput = z.input<typeof fastReplyInput>

/** A row of a workbook as the host read it; the kind is null where its name is unknown. */
export const importedReply = z.object({
  row: count,
  group: text(200_000),
  title: text(200_000),
  contenttype: z.literal([0, 1, 2, 3, 4, 5]).nullable(),
  content: json,
  hotkeys: text(200_000),
  /** Titles of quick buttons. */
  buttons: z.array(text(200_000)),
})
export type ImportedReply = z.infer<typeof importedReply>

/** Why a row was left out: what is missing or wrong in it, that the reply exists, or that no more are taken. */
export type ImportProblem = 'group' | 'title' | 'kind' | 'content' | 'buttons' | 'exists' | 'full'

export interface ImportOutcome {
  taken: number
  /** How many of those stand beside an earlier reply of the same group and title, as when a text was corrected. */
  alike: number
  refused: { row: number; problem: ImportProblem }[]
}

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

const quickButtonAction = z.enum(['send', 'link', 'call', 'copy', 'layer'])
export type QuickButtonAction = z.infer<typeof quickButtonAction>

export const quickButtonInput = z.object({
  title: text(30, 1),
  remark: text(200),
  style_color: z.string().regex(/^#[0-9a-f]{6}$/i),
  style_type: numeric.pipe(flag),
  acttype: quickButtonAction,
  content: json,
})

export interface QuickButtonPage {
  buttons: QuickButton[]
}

/** A moved entry: only its own place changes. */
export const newPlace = z.object({ id, seq: count })
export type NewPlace = { id: Id; seq: number }
