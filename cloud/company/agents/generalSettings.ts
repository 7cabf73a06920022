import type { SettingValue } from '@/contract/settings'
import type { UserSetting } from '@/contract/sharedConfig'

/** The part of an agent's general settings that the conversation tools read, as numbers, with the keys that act. */
export const userSettingOf = (settings: SettingValue<'generalsettings'>): UserSetting => ({
  unreadSwitchShortCut: 'Ctrl+W',
  endChatShortCut: 'Ctrl+J',
  fastReplyQuoteWay: settings.fastReplyQuoteWay === '1' ? 1 : 0,
  fastReplyDbClickSend: settings.fastReplyDbClickSend === '1' ? 1 : 0,
  fastReplyInitState: settings.fastReplyInitState,
  displayInputState: settings.displayInputState,
  promptMode: 0,
})
