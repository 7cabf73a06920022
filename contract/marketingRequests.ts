import { z } from 'zod'
import { toolType } from './marketing'
import { count, jsonText, text, time, url } from './schemas'

/** The account that a conversation came through; empty for the cards of all. */
export const cardAccount = z.object({ appid: text(64) })

export const noteQuery = cardAccount.extend({
  page: z.int().min(1),
  size: z.int().min(1).max(100),
  title: text(100),
})
export type NoteQuery = z.infer<typeof noteQuery>

/** The cards that automations can send, of one account or of all. */
export const toolQuery = z.discriminatedUnion('type', [
  cardAccount.extend({ type: z.literal(toolType.douyin) }),
  cardAccount.extend({ type: z.literal(toolType.kuaishou) }),
  noteQuery.extend({ type: z.literal(toolType.notes), sub_type: z.literal(1) }),
  /** `sub_type` is the place in `xiaohongshuKinds`. */
  noteQuery.extend({ type: z.literal(toolType.xiaohongshu), sub_type: z.enum(['1', '2', '3', '4']) }),
])
export type ToolQuery = z.infer<typeof toolQuery>

const media = { src: url.min(1), title: text(500, 1) }

/** A form; `components` are the codes of its fields, from 1. */
export const leadCard = z.object({
  ...media,
  components: z.array(z.int().min(1).max(4)).min(1).max(4),
  media_id: text(200),
})
export type LeadCard = z.infer<typeof leadCard>

export const miniProgramCard = z.object({
  ...media,
  content: text(500, 1),
  app_id: text(100, 1),
  media_id: text(200),
  app_icon_url: url,
  name: text(200),
})
export type MiniProgramCard = z.infer<typeof miniProgramCard>

const saved = { appid: text(64, 1), card_id: text(64, 1).optional() }

/** A message card as it is saved; without an id it is a new one. */
export const savedMessageCard = z.discriminatedUnion('card_type', [
  z.object({ ...saved, card_type: z.literal(0), content: jsonText(leadCard) }),
  z.object({ ...saved, card_type: z.literal(1), content: jsonText(miniProgramCard) }),
])
export type SavedMessageCard = z.infer<typeof savedMessageCard>

/** What somebody writes on the platform: a card of one of `platformCardKinds`. */
export const writtenCard = z.object({
  card_type: count,
  title: text(200, 1),
  fields: z.record(text(40), z.union([url, count])),
})
export type WrittenCard = z.infer<typeof writtenCard>

/** A card as the platform has it. */
export const platformCard = writtenCard.extend({ card_id: text(64), createtime: time })
export type PlatformCard = z.infer<typeof platformCard>
