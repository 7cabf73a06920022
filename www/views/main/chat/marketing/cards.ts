/*
 * Offers the marketing cards of a channel account, sorted into tabs and found page by page.
 * `cardsOffered` looks the channel up and gives its title, its tabs and a `find` method. Most
 * cards come from one request for the whole account, which `find` keeps and filters by tab;
 * Xiaohongshu notes are asked for page by page instead. Answers of different shapes are first
 * brought to one list of cards, by `read` or `sentCards`.
 */
import type { ErrorCodeAndData } from '@/contract/answers'
import { accessway } from '@/contract/enums'
import { sentXiaohongshuCard, xiaohongshuKinds, type XiaohongshuCards } from '@/contract/marketing'
import type { MarketingCard } from '@/contract/message'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { trimAll } from '@/www/common/util/values'
import type { FoundPage } from '@/www/shared/lists/pagedList'
import {
  offeredCards,
  wholePage,
  type CardSearch,
  type OfferedCard,
} from '@/www/shared/marketingCards/offered'

/**
 * Ties the titles and tab names below to keys the language table accepts, so a mistyped key fails
 * to compile.
 */
type TextKey = Parameters<typeof Chat_MultiLang.getLngStr>[0]

interface Channel {
  title: TextKey
  /** The types of cards in the order of their tabs. */
  tabs: [card_type: number, name: TextKey][]
  /** All cards of an account; of those that come by pages, the first. */
  ask(appid: string): Promise<ErrorCodeAndData<readonly MarketingCard[]>>
}

/**
 * Card type 0 as a string, because tabs are told apart by string ids.
 */
const NOTE = '0'

/** Reads the answer of a request into cards. */
async function read<Data>(
  answer: Promise<ErrorCodeAndData<Data>>,
  reader: (data: Data) => readonly MarketingCard[],
): Promise<ErrorCodeAndData<readonly MarketingCard[]>> {
  const { error_code, data } = await answer
  // The reader runs only on success, as the data of a failed answer may not have the expected
  // shape.
  return { error_code, data: error_code ? [] : reader(data) }
}

/**
 * A list that is absent counts as empty, so a caller may pass just one of them, as the search for
 * notes does.
 */
export const sentCards = (found: Partial<XiaohongshuCards>): MarketingCard[] =>
  xiaohongshuKinds.flatMap((kind) =>
    (found[kind.list] ?? []).map((record) => sentXiaohongshuCard(kind, record)),
  )

/** The channels with cards: where they come from and how they are sorted. */
const channels = new Map<number, Channel>([
  [
    accessway.xiaohongshu,
    {
      title: 'chat_149',
      tabs: [
        [0, 'chat_150'],
        [1, 'chat_151'],
        [2, 'chat_152'],
        [4, 'chat_154'],
        [3, 'chat_153'],
      ],
      ask: (appid) =>
        read(api.invoke('hostChat', 'post_withauth XiaoHongShuSettings:xhscardinit', { appid }), sentCards),
    },
  ],
  [
    accessway.kuaishou,
    {
      title: 'chat_155',
      tabs: [
        [0, 'chat_153'],
        [1, 'chat_156'],
        [2, 'chat_157'],
        [3, 'chat_158'],
      ],
      // The cards stand under `card` in this answer, so they are unwrapped.
      ask: (appid) =>
        read(
          api.invoke('hostChat', 'post_withauth KuaiShouSettings:kscardinit', { appid }),
          ({ card }) => card,
        ),
    },
  ],
  [
    accessway.douyin,
    {
      title: 'chat_159',
      tabs: [
        [0, 'chat_153'],
        [1, 'chat_173'],
      ],
      ask: (appid) =>
        read(
          api.invoke('hostChat', 'post_withauth DouYinSettings:getablemsgcard', { appid }),
          (cards) => cards,
        ),
    },
  ],
])

/**
 * The host does the paging and the title search here; page, size and total are handed on from its
 * answer, not from the request.
 */
async function findNotes(
  appid: string,
  title: string,
  page: number,
  size: number,
): Promise<FoundPage<OfferedCard> | undefined> {
  const query = { page, size, appid, title: trimAll(title) }
  const { error_code, data } = await api.invoke(
    'hostChat',
    'post_withauth XiaoHongShuSettings:getnotes',
    query,
  )
  // A failure gives undefined, which differs from a page without rows.
  if (error_code !== 0) return undefined
  const rows = offeredCards(accessway.xiaohongshu, sentCards({ list: data.list }))
  return { rows, total: data.count, page: data.page, size: data.size }
}

/** What an account of a channel has to send; nothing for channels without cards. */
export function cardsOffered(way: number, appid: string) {
  const channel = channels.get(way)
  if (!channel) return undefined
  const { getLngStr } = Chat_MultiLang
  const hasNotes = way === accessway.xiaohongshu
  // Shared by all tabs and pages of this one offer; another call of `cardsOffered` starts with its
  // own.
  let asked: ReturnType<Channel['ask']> | undefined

  return {
    title: getLngStr(channel.title),
    tabs: channel.tabs.map(([type, name]) => ({
      id: String(type),
      text: getLngStr(name),
      search: hasNotes && String(type) === NOTE ? getLngStr('chat_183') : undefined,
    })),

    /** Everything but notes is asked for once. */
    async find({ tab, title }: CardSearch, page: number, size: number) {
      // Type 0 means notes for Xiaohongshu alone; in the other channels tab 0 is filtered from the
      // full list like the rest.
      if (hasNotes && tab === NOTE) return findNotes(appid, title, page, size)
      // The promise is kept, not its result, so a second tab opened while the request is still
      // running waits for the same answer.
      const { error_code, data } = await (asked ??= channel.ask(appid))
      if (error_code === 0)
        return wholePage(
          offeredCards(
            way,
            data.filter(({ card_type }) => String(card_type) === tab),
          ),
        )
      // After an error code the kept answer is dropped, so the next search sends a new request
      // instead of meeting the same error.
      asked = undefined
      return undefined
    },
  }
}
