import { reactive } from 'vue'
import type { Flag } from '@/contract/sharedConfig'
import { JSConfig } from '@/www/shared/config/config'
import { storage } from '@/www/shared/config/storage'

const KEY = 'sendShortCut'

const config = reactive({
  /** 0: Enter sends and Ctrl+Enter begins a new line; 1: the other way round. */
  send: 0 as Flag,
  get unreadswitch() {
    return JSConfig.UserSetting?.unreadSwitchShortCut || 'Ctrl+W'
  },
  previouschat: 'Ctrl+Up',
  nextchat: 'Ctrl+Down',
  get endchat() {
    return JSConfig.UserSetting?.endChatShortCut || 'Ctrl+J'
  },
  search: 'Ctrl+Shift+F',
})

type Shortcuts = typeof config

/** Whether keys, named as `getShortcut` does, already do something on every screen. */
export const isWorkbenchKey = (keys: string): boolean =>
  (['unreadswitch', 'endchat', 'search'] as const).some((name) => config[name] === keys)

/** The keys of the conversation page. Every input area follows `get('send')`. */
export const shortcuts = {
  init(): void {
    if (storage.get(KEY) === 1) config.send = 1
  },

  getAll: (): Shortcuts => ({ ...config }),

  get: <Name extends keyof Shortcuts>(name: Name): Shortcuts[Name] => config[name],

  /** Only the send key can be chosen. False when nothing was changed. */
  set(name: string, value: unknown): boolean {
    if (name !== 'send') {
      console.error('只能修改 send')
      return false
    }
    if (value !== 0 && value !== 1) {
      console.error('sendShortCut 只能设置为 0 或 1')
      return false
    }
    const stored = storage.set(KEY, value)
    if (stored) config.send = value
    return stored
  },
}
