import type { ErrorCodeAndData } from '@/contract/answers'
import { accessway } from '@/contract/enums'
import {
  sentTool,
  toolType,
  xiaohongshuKinds,
  type CardFields,
  type KeptTool,
  type OfferedTools,
} from '@/contract/marketing'
import { type ToolQuery } from '@/contract/marketingRequests'
import { api } from '@/www/common/requests/api'
import type { FoundPage } from '@/www/shared/lists/pagedList'
import { cardLook } from './cardLook'
import { wholePage, type CardSearch, type ChoosableCard } from './offered'

/** A card as automations and automatic replies keep it once it is chosen: a `KeptTool` as JSON text. */
export interface ToolCard extends ChoosableCard {
  content: string
}

type Find = (
  appid: string,
  search: CardSearch,
  page: number,
  size: number,
) => Promise<FoundPage<ToolCard> | undefined>

/** What a kept card looks like; nothing for one that can't be read. */
export function toolCard(channel: number, content: string): ToolCard | undefined {
  const sent = sentTool(channel, content)
  const look = sent && cardLook(channel, sent)
  return look && { id: sent.card_id, title: look.title, look, content }
}

const cardsIn = (channel: number, kind: string, records: readonly CardFields[] = []): ToolCard[] =>
  records.flatMap(
    (record) =>
      toolCard(channel, JSON.stringify({ kind, cont: JSON.stringify(record) } satisfies KeptTool)) ?? [],
  )

async function ask<Page>(query: ToolQuery, read: (data: OfferedTools) => Page): Promise<Page | undefined> {
  const answer: ErrorCodeAndData<OfferedTools> = await api.invoke('hostAutomation', 'post gettools', query)
  return answer.error_code === 0 ? read(answer.data) : undefined
}

/** Channels that give all cards of an account at once. */
const findOfType =
  (channel: number, type: 1 | 4, list: 'lz' | 'list'): Find =>
  (appid, { tab }) =>
    ask({ type, appid }, (data) =>
      wholePage(
        cardsIn(
          channel,
          tab,
          data[list]?.filter(({ card_type }) => String(card_type) === tab),
        ),
      ),
    )

const findXiaohongshu: Find = (appid, { tab, title }, page, size) => {
  const channel = accessway.xiaohongshu
  const query = { appid, title, page, size }
  if (tab === '0')
    return ask({ type: toolType.notes, sub_type: 1, ...query }, (found) => ({
      rows: cardsIn(channel, tab, found.list),
      total: found.count ?? 0,
      page: found.page ?? page,
      size: found.size ?? size,
    }))
  return ask({ type: toolType.xiaohongshu, sub_type: tab as '1', ...query }, (data) =>
    wholePage(cardsIn(channel, tab, data[xiaohongshuKinds[Number(tab)]!.list])),
  )
}

/** Finds the cards of an account, or of all without one: `findTools[accessway.douyin](appid, { tab: '0', title: '' }, 1, 20)` */
export const findTools = {
  [accessway.xiaohongshu]: findXiaohongshu,
  [accessway.douyin]: findOfType(accessway.douyin, toolType.douyin, 'lz'),
  [accessway.kuaishou]: findOfType(accessway.kuaishou, toolType.kuaishou, 'list'),
} satisfies Record<number, Find>
