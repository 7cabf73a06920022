/*
 * Finds the marketing cards that a message can carry and reads back the one it holds.
 * toolChannels() describes the channels with their tabs and a find(); find() asks the host, and
 * cardsIn() turns the records it gets into cards. Each card carries its content as text, and
 * chosenTool() later rebuilds card and tab from that text alone. The id of a tab is therefore part
 * of the stored data, not just a matter of display.
 */
import { sentContent } from '@/contract/automations'
import type { ErrorCodeAndData } from '@/contract/answers'
import { accessway } from '@/contract/enums'
import {
  sentTool,
  toolType,
  xiaohongshuKinds,
  type CardFields,
  type KeptTool,
  type OfferedTools,
  type ToolQuery,
} from '@/contract/marketing'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { api } from '@/www/modules/common/requests/api'
import type { FoundPage } from '@/www/shared/lists/pagedList'
import { cardLook } from '@/www/shared/marketingCards/cardLook'
import { wholePage, type CardSearch, type ChoosableCard } from '@/www/shared/marketingCards/offered'

/** A card as the node keeps it once it is chosen. */
export interface ToolCard extends ChoosableCard {
  /**
   * The stored text: JSON with the tab as kind and, under cont, the record as JSON inside that
   * JSON.
   */
  content: string
}

export interface ToolChannel {
  /** `contenttype` of its messages. */
  code: number
  /** The channel's code. */
  channel: number
  name: string
  /** On the filter by account. */
  account: string
  /**
   * Only the first Xiaohongshu tab sets search.
   */
  tabs: { id: string; text: string; search?: string }[]
  /**
   * Gives undefined when the request fails. Channels that return all cards at once ignore page and
   * size.
   */
  find(
    appid: string,
    search: CardSearch,
    page: number,
    size: number,
  ): Promise<FoundPage<ToolCard> | undefined>
}

/**
 * Both fresh records and stored messages pass through here, so a card looks the same in the
 * chooser and in the node. It gives undefined when the content yields no sent card or no look.
 */
function toolCard(channel: number, content: string): ToolCard | undefined {
  const sent = sentTool(channel, content)
  const look = sent && cardLook(channel, sent)
  return look && { id: sent.card_id, title: look.title, look, content }
}

/**
 * A record that makes no card is dropped: the `?? []` lets flatMap add nothing for it. The rows
 * can thus be fewer than the records.
 */
const cardsIn = (channel: number, kind: string, records: readonly CardFields[] = []): ToolCard[] =>
  records.flatMap(
    (record) =>
      toolCard(channel, JSON.stringify({ kind, cont: JSON.stringify(record) } satisfies KeptTool)) ?? [],
  )

/**
 * On an error code, read() is not called and nobody is told here; the caller sees undefined.
 */
async function ask<Page>(query: ToolQuery, read: (data: OfferedTools) => Page): Promise<Page | undefined> {
  const answer: ErrorCodeAndData<OfferedTools> = await api.invoke('hostAutomation', 'post gettools', query)
  return answer.error_code === 0 ? read(answer.data) : undefined
}

/** Channels that give all cards of an account at once. */
const findOfType =
  (channel: number, type: 1 | 4, list: 'lz' | 'list'): ToolChannel['find'] =>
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

/**
 * Tab '0' holds the notes, which the host hands out page by page. The other tabs take the list
 * they get as the whole.
 */
const findXiaohongshu: ToolChannel['find'] = (appid, { tab, title }, page, size) => {
  const channel = accessway.xiaohongshu
  const query = { appid, title, page, size }
  // Without figures in the answer, the total counts as 0 and the page and size asked for stand in.
  if (tab === '0')
    return ask({ type: toolType.notes, sub_type: 1, ...query }, (found) => ({
      rows: cardsIn(channel, tab, found.list),
      total: found.count ?? 0,
      page: found.page ?? page,
      size: found.size ?? size,
    }))
  // The cast only satisfies the type; the real tab is sent. Tab '2' asks for sub_type '2' and
  // reads the list that xiaohongshuKinds names at place 2.
  return ask({ type: toolType.xiaohongshu, sub_type: tab as '1', ...query }, (data) =>
    wholePage(cardsIn(channel, tab, data[xiaohongshuKinds[Number(tab)]!.list])),
  )
}

/** The channels whose marketing cards a message can be. */
export function toolChannels(): ToolChannel[] {
  const { getLngStr } = Automation_MultiLang
  // The place of a text becomes the id of its tab: four texts give '0' to '3'. These ids are
  // compared with card_type, sent as sub_type and stored as kind, so a text put in the middle
  // would shift the meaning of those after it.
  const tabsOf = (...texts: string[]) => texts.map((text, kind) => ({ id: String(kind), text }))
  // The first tab is split off because it alone gets a search text below.
  const [notes, ...others] = tabsOf(
    getLngStr('node_message_34'),
    getLngStr('node_message_35'),
    getLngStr('node_message_36'),
    getLngStr('node_message_37'),
    getLngStr('node_message_38'),
  )
  return [
    {
      code: sentContent.xiaohongshuCard,
      channel: accessway.xiaohongshu,
      name: getLngStr('node_message_27'),
      account: getLngStr('node_message_60'),
      tabs: [{ ...notes!, search: getLngStr('node_message_63') }, ...others],
      find: findXiaohongshu,
    },
    {
      code: sentContent.douyinCard,
      channel: accessway.douyin,
      name: getLngStr('node_message_28'),
      account: getLngStr('node_message_61'),
      tabs: tabsOf(getLngStr('node_message_36'), getLngStr('node_message_56')),
      find: findOfType(accessway.douyin, toolType.douyin, 'lz'),
    },
    {
      code: sentContent.kuaishouCard,
      channel: accessway.kuaishou,
      name: getLngStr('node_message_29'),
      account: getLngStr('node_message_62'),
      tabs: tabsOf(
        getLngStr('node_message_36'),
        getLngStr('node_message_57'),
        getLngStr('node_message_58'),
        getLngStr('node_message_59'),
      ),
      find: findOfType(accessway.kuaishou, toolType.kuaishou, 'list'),
    },
  ]
}

/** The card that a message holds, with the tab on which it stands. */
export function chosenTool(
  { channel }: ToolChannel,
  content: string,
): (ToolCard & { tab: string }) | undefined {
  // Empty content ends here, so JSON.parse below runs only on text that has already yielded a
  // card. Its kind is the id of the tab on which the card was found.
  const card = content ? toolCard(channel, content) : undefined
  return card && { ...card, tab: String((JSON.parse(content) as KeptTool).kind) }
}
