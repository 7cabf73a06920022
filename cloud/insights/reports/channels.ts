/*
 * Counts conversations and messages by channel, as a trend over time and as rows. Without a
 * channel in the query the rows are channels; with one, the counting is narrowed to it and the
 * rows are its accounts. Trend and rows take their filter from the same wantedIn, so they cover
 * the same conversations.
 */
import type { ChannelPoint, ChannelReport, ChannelReportQuery, ChannelRow } from '@/contract/reports/channels'
import { chatTrend, countChatsBy } from '@/cloud/conversations/figures/chats'
import { unitOf } from '@/cloud/conversations/figures/periods'
import type { Store } from '@/cloud/ground/store/store'
import { wantedBy } from './query'

/** An opened channel is asked for alone. */
const wantedIn = (query: ChannelReportQuery) => ({
  ...wantedBy(query),
  ...(query.accessway && { channels: [Number(query.accessway)] }),
})

/**
 * The unit comes from the query's type and decides how many points there are. Messages of visitors
 * and of agents are counted apart and added up for each point.
 */
export const channelTrend = (store: Store, query: ChannelReportQuery): ChannelPoint[] =>
  chatTrend(store, ['chats', 'visitorMessages', 'agentMessages'], wantedIn(query), unitOf(query.type)).map(
    ({ time, chats, visitorMessages, agentMessages }) => ({
      time,
      chatcount: chats,
      msgcount: visitorMessages + agentMessages,
    }),
  )

/** Conversations and messages of each channel, or of each account of an opened one. */
export function channelReport(store: Store, query: ChannelReportQuery): ChannelReport {
  const list = channelTrend(store, query)
  // Kept as a constant tuple so that rowOf can demand exactly these names from what was counted.
  const figures = [
    'chats',
    'valid',
    'missed',
    'visitorMessages',
    'agentMessages',
    'chatTime',
    'timedChats',
  ] as const
  // Both kinds of rows share this shape. What differs is accessway, which holds the channel's
  // number in one and an account's appid in the other.
  const rowOf = (
    accessway: ChannelRow['accessway'],
    counted: Record<(typeof figures)[number], number>,
  ): ChannelRow => ({
    accessway,
    chatnum: counted.chats,
    validchatcount: counted.valid,
    omissionchatcount: counted.missed,
    vcount: counted.visitorMessages,
    ocount: counted.agentMessages,
    chaspan: counted.chatTime,
    timedchatnum: counted.timedChats,
  })
  // Channels without a conversation in the period are left out instead of shown as zeros.
  if (!query.accessway)
    return {
      list,
      list2: countChatsBy(store, 'channel', figures, wantedIn(query))
        .filter(({ chats }) => chats)
        .map((counted) => rowOf(counted.accessway, counted)),
    }
  // Filtered once and used twice, so that list2 and thirds hold the same accounts in the same
  // order and each row's appid finds its name.
  const accounts = countChatsBy(store, 'account', figures, wantedIn(query)).filter(({ chats }) => chats)
  return {
    list,
    list2: accounts.map((counted) => rowOf(counted.appid, counted)),
    thirds: accounts.map(({ appid, appname }) => ({ appid, appname })),
  }
}
