/*
 * Holds the state of the dialog from which an agent picks a platform's card and sends it to a
 * visitor. Opening it finds the channel by the session's accessway, fixes the target and asks for
 * the cards; confirming sends the chosen one. Each channel brings its own request, and its answer
 * passes through the same reader and the same load step, which keep the loading flag, the failure
 * notice and the count of notes in one place. Notes can then be fetched page by page without
 * asking for the other cards again.
 */
import { shallowReactive } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import { accessway } from '@/contract/enums'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/modules/common/requests/api'
import { newestAnswer } from '@/www/modules/common/requests/newestAnswer'
import { trimAll } from '@/www/modules/common/util/values'
import { showErrorTip, showFailed } from '../../prompts'
import { openChat } from '../openChat'
import { sendTools } from '../sending/send'
import { canSend, currentTarget, type Target } from '../sending/target'
import { douyinCards, kuaishouCards, noteCards, xiaohongshuCards, type Card, type CardList } from './cards'

type TextKey = Parameters<typeof Chat_MultiLang.getLngStr>[0]

interface Channel {
  title: TextKey
  tabs: [list: CardList, name: TextKey][]
  /** The cards of an account; the first page of those that come by pages. */
  ask(appid: string): Promise<ErrorCodeAndData<Loaded>>
}

interface Loaded {
  cards: readonly Card[]
  count?: number
}

/** Reads the answer of a request into cards. */
async function read<Data>(
  answer: Promise<ErrorCodeAndData<Data>>,
  reader: (data: Data) => Loaded,
): Promise<ErrorCodeAndData<Loaded>> {
  // The reader runs only on success, so it need not cope with the data of a failed answer.
  const { error_code, data } = await answer
  return { error_code, data: error_code ? { cards: [] } : reader(data) }
}

/** The channels with cards: where they come from and how they are sorted. */
const channels = new Map<number, Channel>([
  [
    accessway.xiaohongshu,
    {
      title: 'chat_149',
      tabs: [
        ['note', 'chat_150'],
        ['landing', 'chat_151'],
        ['visiting', 'chat_152'],
        ['trading', 'chat_154'],
        ['leaving', 'chat_153'],
      ],
      ask: (appid) =>
        read(api.invoke('hostChat', 'post_withauth XiaoHongShuSettings:xhscardinit', { appid }), (found) => ({
          cards: xiaohongshuCards(found),
          count: found.count,
        })),
    },
  ],
  [
    accessway.kuaishou,
    {
      title: 'chat_155',
      tabs: [
        ['leaving', 'chat_153'],
        ['linking', 'chat_156'],
        ['store', 'chat_157'],
        ['wecom', 'chat_158'],
      ],
      ask: (appid) =>
        read(api.invoke('hostChat', 'post_withauth KuaiShouSettings:kscardinit', { appid }), ({ card }) => ({
          cards: kuaishouCards(card),
        })),
    },
  ],
  [
    accessway.douyin,
    {
      title: 'chat_159',
      tabs: [
        ['leaving', 'chat_153'],
        ['applet', 'chat_173'],
      ],
      ask: (appid) =>
        read(api.invoke('hostChat', 'post_withauth DouYinSettings:getablemsgcard', { appid }), (cards) => ({
          cards: douyinCards(cards),
        })),
    },
  ],
])

/**
 * Shared by the first load and by the later pages of notes, so both kinds of request go through
 * the same gate.
 */
const take = newestAnswer()
const usualPage = () => ({ page: 1, size: 20, count: 0, title: '' })

/** The cards that a visitor's platform lets the company send. */
export const marketingTool = shallowReactive({
  open: false,
  loading: false,
  channel: undefined as Channel | undefined,
  /** To whom the chosen card goes, whoever is open by then. */
  target: undefined as (Target & { accessway: number; appid: string }) | undefined,
  tab: 'leaving' as CardList,
  cards: [] as readonly Card[],
  chosen: undefined as Card | undefined,
  /** Notes are many and come by pages. */
  notes: usualPage(),

  async show(): Promise<void> {
    const session = openChat.current
    const target = currentTarget()
    const channel = channels.get(session?.accessway ?? 0)
    if (!session || !target || !channel || !canSend()) return
    const { accessway: way, appid } = session
    // Everything left from the last opening is reset before the request, since closing only hides
    // the dialog. The first tab is the one shown, so a channel needs at least one.
    Object.assign(marketingTool, {
      open: true,
      channel,
      target: { ...target, accessway: way, appid },
      tab: channel.tabs[0]![0],
      cards: [],
      chosen: undefined,
      notes: usualPage(),
    })
    await load(channel.ask(appid), ({ cards }) => (marketingTool.cards = cards))
  },

  // Dropping the choice keeps a card of the tab just left from being sent unseen.
  choose(list: CardList): void {
    marketingTool.tab = list
    marketingTool.chosen = undefined
  },

  // Takes only what changes: { page: 2 } keeps the size and the title. A new title keeps the page
  // too, unless the caller passes one with it.
  async loadNotes(change: Partial<ReturnType<typeof usualPage>>): Promise<void> {
    const { target } = marketingTool
    if (!target) return
    // The object is replaced whole because shallowReactive doesn't notice changes inside it.
    marketingTool.notes = { ...marketingTool.notes, ...change }
    const { page, size, title } = marketingTool.notes
    const request = { page, size, appid: target.appid, title: trimAll(title) }
    const found = api.invoke('hostChat', 'post_withauth XiaoHongShuSettings:getnotes', request)
    await load(
      read(found, ({ list, count }) => ({ cards: noteCards(list), count })),
      ({ cards }) => {
        // The new page takes the place of the former notes, while landing pages, name cards and
        // the rest stay.
        const others = marketingTool.cards.filter(({ list }) => list !== 'note')
        marketingTool.cards = [...cards, ...others]
        marketingTool.chosen = undefined
      },
    )
  },

  close: (): void => void (marketingTool.open = false),

  confirm(): void {
    const { chosen, target } = marketingTool
    if (!chosen || !target) return showErrorTip(Chat_MultiLang.getLngStr('chat_184'))
    sendTools(target, target.accessway, chosen.sent)
    marketingTool.close()
  },
})

/**
 * On failure the cards and the count stay as they were, and the agent gets a notice.
 */
async function load(
  answer: Promise<ErrorCodeAndData<Loaded>>,
  apply: (found: Loaded) => void,
): Promise<void> {
  marketingTool.loading = true
  await take(answer, ({ error_code, data }) => {
    marketingTool.loading = false
    if (error_code !== 0) return showFailed()
    apply(data)
    // Spread from the present notes, so page and title survive; channels that report no count get
    // 0.
    marketingTool.notes = { ...marketingTool.notes, count: data.count ?? 0 }
  })
}
