/*
 * Lets agents list, bind and remove Telegram bots, and opens the door to which Telegram pushes
 * messages. The token given when binding is kept among the account's secrets; the door names that
 * same secret for checking who pushes, then hands the message on to `takePushed`.
 */
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { accountOf, bindAccount, changeAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { listAccounts } from '@/cloud/channels/accounts/pages'
import { pushDoor } from '../incoming/pushed'
import { botOf } from '@/cloud/channels/platformStandIn/telegram'
import { isSigned, takePushed } from './pushed'

const { telegram: kind } = accessway

/** Bots on Telegram: whoever writes to one reaches the agents. */
export const telegram: Area = {
  answers: [
    answers('hostTelegram', {
      'post page': ({ store }, { content, ...page }) =>
        listAccounts(store, kind, { ...page, name: content.trim() }),
      'post auth'(desk, { token }) {
        // The bot is looked up first: an unknown one is bound, a known one with the same token is
        // refused, and one with another token just gets its secrets replaced.
        const bot = botOf(token)
        const known = accountOf(desk.store, kind, bot.appid)
        if (!known) return bindAccount(desk, desk.agent.id, { ...bot, kind, secrets: { token } })
        if (desk.secrets.open(known.secrets).token === token) throw new ServiceError('app_is_exist')
        changeAccount(desk, kind, bot.appid, { secrets: { token } })
      },
      'post remove': (desk, { appid }) => unbindAccount(desk, desk.agent.id, kind, appid),
    }),
  ],
  routes: pushDoor('/api/telegram', { kind, secret: 'token', isSigned, take: takePushed }),
}
