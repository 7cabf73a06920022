import { computed, shallowRef } from 'vue'
import { accessway } from '@/contract/enums'
import { Platforms_MultiLang } from '@/www/i18n/platforms'
import applet from '@/www/assets/images/avatar/applet_wx.png'
import baidu from '@/www/assets/images/avatar/bcp_pc.png'
import douyin from '@/www/assets/images/avatar/douyin.png'
import kuaishou from '@/www/assets/images/avatar/kuaishou.png'
import line from '@/www/assets/images/avatar/line.png'
import messenger from '@/www/assets/images/avatar/messenger.png'
import mp from '@/www/assets/images/avatar/mp.png'
import telegram from '@/www/assets/images/avatar/telegram.png'
import whatsapp from '@/www/assets/images/avatar/whatsapp.png'
import wxkf from '@/www/assets/images/avatar/wxkf.png'
import shop from '@/www/assets/images/avatar/wxshop.png'
import xiaohongshu from '@/www/assets/images/avatar/xiaohongshu.png'
import { recall, remember } from '../visitor/memory'
import { fetchWithKey } from './playKey'

export interface Platform {
  channel: number
  /** The key of its name, or the name itself where it is the same in every language. */
  name: string
  image: string
  /** The colour of its chats. */
  color: string
}

export const platforms: Platform[] = [
  { channel: accessway.mp, name: 'mp', image: mp, color: '#07a955' },
  { channel: accessway.wxopen, name: 'wxopen', image: applet, color: '#07a955' },
  { channel: accessway.wxkefu, name: 'wxkefu', image: wxkf, color: '#07a955' },
  { channel: accessway.wxshop, name: 'wxshop', image: shop, color: '#c25a00' },
  { channel: accessway.whatsapp, name: 'WhatsApp', image: whatsapp, color: '#075e54' },
  { channel: accessway.messenger, name: 'Messenger', image: messenger, color: '#0b62d6' },
  { channel: accessway.line, name: 'LINE', image: line, color: '#05833f' },
  { channel: accessway.telegram, name: 'Telegram', image: telegram, color: '#1f75a8' },
  { channel: accessway.douyin, name: 'douyin', image: douyin, color: '#161823' },
  { channel: accessway.kuaishou, name: 'kuaishou', image: kuaishou, color: '#c2410c' },
  { channel: accessway.xiaohongshu, name: 'xiaohongshu', image: xiaohongshu, color: '#d3173a' },
  { channel: accessway.bdbcp, name: 'bdbcp', image: baidu, color: '#2a4fd0' },
]

export const platformName = ({ name }: Platform): string => Platforms_MultiLang.lookUp(name) || name

/** The address tells the platform, and the company's account there, so that several can be tried side by side. */
const address = new URLSearchParams(location.search)
const asked = Number(address.get('channel'))
export const platform = platforms.find(({ channel }) => channel === asked) ?? platforms[0]!
export const account = address.get('account') ?? undefined
/** What the link that led here asks them to subscribe to. */
export const notification = address.get('notification') ?? undefined
/** The one of WeChat's customer service that was opened. */
export const link = address.get('link') ?? undefined

const PHONE = 'whatsapp-phone'

/** Becomes another customer on WhatsApp, where they are known by their numbers; without one a new one. */
export function changePhone(number = newNumber()): void {
  remember(PHONE, number)
  address.delete('phone')
  location.search = String(address)
}

/** One of those that no telephone company gives to anybody. */
const newNumber = () => `447700900${String(Math.floor(Math.random() * 1_000)).padStart(3, '0')}`

function ownPhone(): string {
  const number = address.get('phone') ?? recall<string>(PHONE) ?? newNumber()
  remember(PHONE, number)
  return number
}
export const phone = platform.channel === accessway.whatsapp ? ownPhone() : undefined

/** The accounts that the company has on this platform. */
export const accounts = shallowRef<{ appid: string; appname: string }[]>([])
/** The one to which customers write here: the first, where the address names none. */
export const writtenTo = computed(
  () => accounts.value.find(({ appid }) => appid === account) ?? accounts.value[0],
)

export async function loadAccounts(): Promise<void> {
  const answer = await fetchWithKey(`platforms/accounts/${platform.channel}`)
  if (answer?.ok) accounts.value = (await answer.json()) as typeof accounts.value
}
