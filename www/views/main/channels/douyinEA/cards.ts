import { shallowRef } from 'vue'
import { accessway } from '@/contract/enums'
import type { MessageCard } from '@/contract/marketing'
import type { LeadCard, MiniProgramCard } from '@/contract/marketingRequests'
import type { Id } from '@/contract/sharedConfig'
import { DouYin_MultiLang } from '@/www/i18n/main/channels/douyinEA'
import { api } from '@/www/common/requests/api'
import { tellOutcome } from '@/www/shared/prompts'
import { pagedList, rowOf } from '@/www/shared/lists/pagedList'
import type { CardLook } from '@/www/shared/marketingCards/cardLook'
import { offeredCards, wholePage, type OfferedCard } from '@/www/shared/marketingCards/offered'
import type { Refusal } from '@/www/shared/settings/editBlock'

/** A message card with what Douyin says of it. */
export interface ReviewedCard extends OfferedCard, Pick<MessageCard, 'status' | 'reject_reason'> {
  createtime: number
}

/** How many cards an account can have. */
export const cardLimit = shallowRef(0)

/** The fields of a lead card by their codes, from 1. */
export const leadLabels = () =>
  (['string43', 'string44', 'string45', 'string46'] as const).map((key) => DouYin_MultiLang.getLngStr(key))

/** A card whose fields are called what they are in its form. */
export function withLabels(look: CardLook): CardLook {
  const labels = leadLabels()
  const fields = look.fields?.map((field) => ({
    ...field,
    text: DouYin_MultiLang.getLngStr('lead_field', labels[field.code - 1]),
  }))
  return fields ? { ...look, fields } : look
}

async function findCards({ appid }: { appid: string }) {
  const { error_code, data } = await api.invoke('hostChannels', 'post DouYinSettings:getmsgcard', { appid })
  if (error_code !== 0) return undefined
  cardLimit.value = data.max
  const rows = data.cards.flatMap(({ status, reject_reason, createtime, ...sent }) =>
    offeredCards(accessway.douyin, [sent]).map((card) => ({
      ...card,
      look: withLabels(card.look),
      status,
      reject_reason,
      createtime: Date.parse(createtime),
    })),
  )
  return wholePage(rows)
}

/** The message cards of the Douyin account whose pages are open. */
export const messageCards = pagedList<{ appid: string }, ReviewedCard>(findCards)

/** One as it is stored by now: null once it was deleted, nothing if it can't be had. */
export const findCard = (appid: string, id: Id) => rowOf(() => findCards({ appid }), id)

/** What the form of a card holds, whichever of the two types it is. */
export interface CardDraft {
  card_type: 0 | 1
  title: string
  cover?: { url: string; thumburl?: string }
  components: number[]
  content: string
  app_id: string
}

const contentOf = ({ sent }: OfferedCard) => JSON.parse(sent.content) as Partial<LeadCard & MiniProgramCard>

export function draftOf(card?: OfferedCard): CardDraft {
  const { title = '', src, components = [], content = '', app_id = '' } = card ? contentOf(card) : {}
  const card_type = Number(card?.sent.card_type) === 1 ? 1 : 0
  return { card_type, title, cover: src ? { url: src } : undefined, components, content, app_id }
}

/** The first thing that a card lacks. */
export function missingIn({
  card_type,
  cover,
  title,
  components,
  content,
  app_id,
}: CardDraft): Refusal | undefined {
  const { getLngStr } = DouYin_MultiLang
  if (!cover) return { field: 'cover', text: getLngStr('string59') }
  if (!title) return { field: 'title', text: getLngStr('string60') }
  if (card_type === 0)
    return components.length ? undefined : { field: 'components', text: getLngStr('string61') }
  if (!content) return { field: 'content', text: getLngStr('string62') }
  return app_id ? undefined : { field: 'app_id', text: getLngStr('string50') }
}

/** The card as Douyin takes it. What it gave for a picture goes on with that picture, also into another card. */
export function contentFor(
  draft: CardDraft,
  stored: readonly OfferedCard[] = [],
): LeadCard | MiniProgramCard {
  const { card_type, title, components, content, app_id } = draft
  const src = draft.cover?.url ?? ''
  const known = stored.map(contentOf).find((card) => card.src === src)
  const media_id = known?.media_id ?? ''
  if (card_type === 0) return { src, title, components: components.toSorted(), media_id }
  const { app_icon_url = '', name = '' } = known ?? {}
  return { src, title, content, app_id, media_id, app_icon_url, name }
}

export function saveCard(appid: string, card_id: Id | undefined, draft: CardDraft): Promise<boolean> {
  const card = JSON.stringify({
    appid,
    card_id: card_id === undefined ? undefined : String(card_id),
    card_type: draft.card_type,
    content: JSON.stringify(contentFor(draft, messageCards.rows)),
  })
  return tellOutcome(api.invoke('hostChannels', 'post DouYinSettings:addorupdatemsgcard', { card }))
}

export const removeCard = (appid: string, { id, sent }: ReviewedCard): Promise<boolean> =>
  tellOutcome(
    api.invoke('hostChannels', 'post DouYinSettings:delmsgcard', {
      appid,
      ctype: Number(sent.card_type) === 1 ? 1 : 0,
      cardid: String(id),
    }),
  )
