/*
 * Keeps an agent's general settings as one JSON record and derives from them what the conversation
 * tools read. Reading lays the stored record over the defaults; saving builds on that reading.
 */
import type { GeneralSettings } from '@/contract/personalSettings'
import type { UserSetting } from '@/contract/sharedConfig'
import { readSetting, saveSettings } from '../settings/records'
import type { Store } from '../store/store'

const NAME = 'generalsettings'

const defaults: GeneralSettings = {
  autologin: 0,
  language: 'cn',
  fastReplyInitState: 0,
  fastReplyDbClickSend: '0',
  fastReplyQuoteWay: '0',
  displayInputState: 1,
}

/**
 * A key missing from the stored record takes its default, so older records stay readable when a
 * setting is added.
 */
export const readGeneralSettings = (store: Store, agentid: number): GeneralSettings => ({
  ...defaults,
  ...readSetting<Partial<GeneralSettings>>(store, agentid, NAME, {}),
})

export function saveGeneralSettings(store: Store, agentid: number, changed: Partial<GeneralSettings>): void {
  // The record is written whole, so the changes alone would drop all other settings. Defaults are
  // stored along with them: after a first save, a new default no longer reaches that agent.
  const paramvalue = JSON.stringify({ ...readGeneralSettings(store, agentid), ...changed })
  saveSettings(store, agentid, [{ paramname: NAME, paramvalue, lng: 'none' }])
}

/** The part that the conversation tools read, as numbers, with the keys that act. */
export const userSettingOf = (settings: GeneralSettings): UserSetting => ({
  unreadSwitchShortCut: 'Ctrl+W',
  endChatShortCut: 'Ctrl+J',
  fastReplyQuoteWay: settings.fastReplyQuoteWay === '1' ? 1 : 0,
  fastReplyDbClickSend: settings.fastReplyDbClickSend === '1' ? 1 : 0,
  fastReplyInitState: settings.fastReplyInitState,
  displayInputState: settings.displayInputState,
  promptMode: 0,
})
