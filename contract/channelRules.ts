import { accessway, contentType } from './enums'
import type { Flag } from './sharedConfig'

const { colleague, web, mp, wxopen, wework, douyin, weibo, applet, app, bdbcp, wxkefu } = accessway
const { toutiaoapp, kuaishou, messenger, whatsapp, line, feishu, xiaohongshu, wxshop } = accessway

export type Channel = keyof typeof accessway

/** Names of products, the same in every language. */
export const productNames: Partial<Record<Channel, string>> = {
  messenger: 'Messenger',
  line: 'LINE',
  whatsapp: 'WhatsApp',
  telegram: 'Telegram',
}

/** What only some channels let agents do or send; texts, pictures and videos pass on every one. */
const able = {
  richText: [web, colleague],
  /** Links within plain texts. */
  textLinks: [mp, wxkefu],
  file: [web, colleague, mp, wework, applet, app, wxkefu],
  voice: [web, colleague, mp, wework, applet, app, wxshop, wxkefu],
  link: [web, colleague, mp, applet, app, wxkefu],
  douyinCard: [douyin],
  kuaishouCard: [kuaishou],
  xiaohongshuCard: [xiaohongshu],
  recall: [web, douyin, xiaohongshu],
  quote: [web],
  edit: [web],
  readMark: [web, applet, bdbcp],
} satisfies Record<string, number[]>

export type ChannelAbility = keyof typeof able

export const channelCan = (channel: number, ability: ChannelAbility): boolean =>
  (able[ability] as number[]).includes(channel)

/** For how many minutes agents can take back what they sent; nothing where they can't. */
export const recallMinutes = (
  channel: number,
  rule: { enable: boolean | Flag; timespan: number } | undefined,
): number | undefined =>
  rule?.enable && channelCan(channel, 'recall') ? Number(rule.timespan) || 2 : undefined

/** For how many minutes what went out can be worded anew. */
export const EDIT_MINUTES = 30

export const webChannels: readonly number[] = [web, bdbcp]

/** On the company's own pages visitors are seen before they write, with their browser and the way they came. */
export const isWebChannel = (channel: number): boolean => webChannels.includes(channel)

/** Whether the pages through which a visitor came are known. */
export const tellsPages = (channel: number): boolean => isWebChannel(channel) || channel === wxopen

const limitedForms: Partial<Record<number, ChannelAbility>> = {
  [contentType.file]: 'file',
  [contentType.voice]: 'voice',
  [contentType.imgtxtlink]: 'link',
  [contentType.dymsgcard]: 'douyinCard',
  [contentType.kscard]: 'kuaishouCard',
  [contentType.xhsmsgtool]: 'xiaohongshuCard',
}

/** Whether a message of this form reaches the channel's customers. */
export function channelTakes(channel: number, form: number): boolean {
  const ability = limitedForms[form]
  return !ability || channelCan(channel, ability)
}

/** Some platforms show only the first few of the buttons below a message. */
export const shownButtons = <Button>(channel: number, buttons: readonly Button[]): Button[] =>
  buttons.slice(0, channel === line ? 4 : channel === messenger || channel === whatsapp ? 3 : undefined)

const twoDays: number[] = [
  wxkefu,
  mp,
  wxopen,
  wework,
  weibo,
  toutiaoapp,
  line,
  feishu,
  applet,
  kuaishou,
  wxshop,
]
const oneDay: number[] = [messenger, whatsapp, douyin]

/** How many hours after a customer's last message the platform still takes answers; no limit on other channels. */
export function replyHours(channel: number): number | undefined {
  if (twoDays.includes(channel)) return 48
  return oneDay.includes(channel) ? 24 : undefined
}

const HOUR = 3_600_000

/** After how many hours of the customer's silence the platform has stopped taking answers; nothing as long as it takes them. */
export function closedAfter(
  { accessway: channel, heardtime }: { accessway: number; heardtime: number },
  now: number,
): number | undefined {
  const hours = replyHours(channel)
  return hours && heardtime && now - heardtime >= hours * HOUR ? hours : undefined
}

/** The channels that people can choose from where something is settled for each. */
export const offeredChannels: readonly number[] = [
  accessway.web,
  accessway.mp,
  accessway.wxopen,
  accessway.wxkefu,
  accessway.douyin,
  accessway.wxshop,
  accessway.xiaohongshu,
  accessway.kuaishou,
  accessway.whatsapp,
  accessway.telegram,
  accessway.line,
]
