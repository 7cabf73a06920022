/*
 * Connects Telegram bots to the shared account list and publishes the channel under a name for
 * other screens. The list gets its pages through `find`, while binding a bot is a request of its
 * own that answers with an outcome or a refusal. Binding doesn't reload the list here.
 */
import type { ListedAccount } from '@/contract/channelAccounts'
import { accessway } from '@/contract/enums'
import { TelegramBot_MultiLang } from '@/www/i18n/main/channels/telegrambot'
import { api, publish } from '@/www/common/requests/api'
import { showOutcome } from '@/www/shared/prompts'
import { accountChannel } from '@/www/shared/channels/accountChannel'
import { serviceDoor } from '@/www/shared/channels/serviceDoor'
import { pageIn } from '@/www/shared/lists/pagedList'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { botMenus } from './menu'

const { getLngStr } = TelegramBot_MultiLang

/** The company's Telegram bots. */
export const telegramBots = accountChannel<ListedAccount>({
  kind: accessway.telegram,
  menus: botMenus,
  size: 10,

  async find(content, page, size) {
    return pageIn(await api.invoke('hostTelegram', 'post page', { content, page, size }), page, size)
  },
})

/** The Telegram channel, as its pages and other screens know it by name. */
export const JSTelegramBot = publish('JSTelegramBot', serviceDoor('hostTelegram'))

/**
 * A blank token is refused at its field without a request. Otherwise the token goes out trimmed,
 * and the success or failure text is chosen by whether `error_code` is 0.
 */
export async function bindBot(typed: string): Promise<boolean | Refusal> {
  const token = typed.trim()
  if (!token) return { field: 'token', error: getLngStr('telegrambot_18') }
  const { error_code } = await api.invoke('hostTelegram', 'post auth', { token })
  return showOutcome(error_code === 0, [getLngStr('telegrambot_23'), getLngStr('telegrambot_24')])
}
