import type { SettingName } from '@/contract/settings'
import type { Id } from '@/contract/sharedConfig'

export interface SettingEvents {
  /** `before` is the text that stood there; `owner` whose setting it is, where it isn't the company's. */
  settingSaved: { name: SettingName; before: string | undefined; owner?: Id }
}
