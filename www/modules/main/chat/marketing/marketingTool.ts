import { shallowReactive } from 'vue'
import { accessway } from '@/contract/enums'
import type { MarketingCard } from '@/contract/message'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/modules/common/requests/api'
import { newestAnswer } from '@/www/modules/common/requests/newestAnswer'
import { trimAll } from '@/www/modules/common/util/values'
import { showErrorTip, showFailed } from '../../prompts'
import { settledChat } from '../openChat'
import { sendTools } from '../sending/send'
import { canSend, currentTarget, type Target } from '../sending/target'
import {
  douyinCards,
  kuaishouCards,
  noteCards,
  xiaohongshuCards,
  type Card,
  type CardList,
  type XiaohongshuCards,
} from './cards'

type TextKey = Parameters<typeof Chat_MultiLang.getLngStr>[0]

interface Channel {
  title: TextKey
  api: string
  route: string
  tabs: [list: CardList, name: TextKey][]
  read: (data: unknown) => Card[]
}

/** The channels with cards: where they come from and how they are sorted. */
const channels = new Map<number, Channel>([
  [
    accessway.xiaohongshu,
    {
      title: 'chat_149',
      api: 'xhscardinit',
      route: 'XiaoHongShuSettings',
      tabs: [
        ['note', 'chat_150'],
        ['landing', 'chat_151'],
        ['visiting', 'chat_152'],
        ['trading', 'chat_154'],
        ['leaving', 'chat_153'],
      ],
      read: (data) => xiaohongshuCards(data as XiaohongshuCards),
    },
  ],
  [
    accessway.kuaishou,
    {
      title: 'chat_155',
      api: 'kscardinit',
      route: 'KuaiShouSettings',
      tabs: [
        ['leaving', 'chat_153'],
        ['linking', 'chat_156'],
        ['store', 'chat_157'],
        ['wecom', 'chat_158'],
      ],
      read: (data) => kuaishouCards((data as { card?: MarketingCard[] }).card),
    },
  ],
  [
    accessway.douyin,
    {
      title: 'chat_159',
      api: 'getablemsgcard',
      route: 'DouYinSettings',
      tabs: [
        ['leaving', 'chat_153'],
        ['applet', 'chat_173'],
      ],
      read: (data) => douyinCards(data as MarketingCard[]),
    },
  ],
])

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
    const session = settledChat()
    const target = currentTarget()
    const channel = channels.get(session?.accessway ?? 0)
    if (!session || !target || !channel || !canSend()) return
    const { accessway: way, appid } = session
    Object.assign(marketingTool, {
      open: true,
      channel,
      target: { ...target, accessway: way, appid },
      tab: channel.tabs[0]![0],
      cards: [],
      chosen: undefined,
      notes: usualPage(),
    })
    await load(channel.api, { appid }, (data) => {
      marketingTool.cards = channel.read(data)
      countNotes(data)
    })
  },

  choose(list: CardList): void {
    marketingTool.tab = list
    marketingTool.chosen = undefined
  },

  async loadNotes(change: Partial<ReturnType<typeof usualPage>>): Promise<void> {
    const { target } = marketingTool
    if (!target) return
    marketingTool.notes = { ...marketingTool.notes, ...change }
    const { page, size, title } = marketingTool.notes
    const request = { page, size, appid: target.appid, title: trimAll(title) }
    await load('getnotes', request, (data) => {
      const others = marketingTool.cards.filter(({ list }) => list !== 'note')
      marketingTool.cards = [...noteCards((data as XiaohongshuCards).list), ...others]
      marketingTool.chosen = undefined
      countNotes(data)
    })
  },

  close: (): void => void (marketingTool.open = false),

  confirm(): void {
    const { chosen, target } = marketingTool
    if (!chosen || !target) return showErrorTip(Chat_MultiLang.getLngStr('chat_184'))
    sendTools(target, target.accessway, chosen.sent)
    marketingTool.close()
  },
})

function countNotes(data: unknown): void {
  const { count = 0 } = data as Partial<XiaohongshuCards>
  marketingTool.notes = { ...marketingTool.notes, count }
}

async function load(request: string, data: object, apply: (data: unknown) => void): Promise<void> {
  const { route } = marketingTool.channel!
  marketingTool.loading = true
  await take(api.invoke('hostChat', 'post_withauth', { api: request, data, route }), (answer) => {
    marketingTool.loading = false
    if (answer.error_code === 0) apply(answer.data)
    else showFailed()
  })
}
