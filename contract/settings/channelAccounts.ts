import { flag } from './forms'
import { setting, withRight } from './setting'

/** What holds for one account of a channel: whether its automatic replies are on, and to whom and how often they go. */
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
  videowelcome: setting(flag, 1),
  videokeywordreply: setting(flag, 1),
  videomessagereply: setting(flag, 1),
  videocommentreply: setting(flag, 1),
  /** Only who writes for the first time is welcomed; Douyin welcomes everybody. */
  videowelcomenew: setting(flag, 1),
  /** Every message is answered; otherwise one an hour. */
  videomessageeach: setting(flag, 1),
})
