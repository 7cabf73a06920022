import { flag } from './forms'
import { setting, withRight } from './setting'

/** What holds for one account of a channel: whether its automatic replies are on. */
export const channelAccounts = withRight('k46', {
  linekeywordswitch: setting(flag, 1),
  telegramkeywordswitch: setting(flag, 1),
  wechatsubscribereply: setting(flag, 1),
  wechatkeywordreply: setting(flag, 1),
  wechatmessage: setting(flag, 1),
  wechatlocationreply: setting(flag, 0),
  wxkfwelcomeopen: setting(flag, 0),
  wxkfkeywordreply: setting(flag, 1),
  wxkefumessage: setting(flag, 1),
})
