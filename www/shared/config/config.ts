import { reactive } from 'vue'
import type { SharedConfig } from '@/contract/sharedConfig'
import { publish } from '@/www/common/requests/api'

/** What a page leaves for the material picker that it opens. */
interface MaterialPickerRequest {
  Media_Type: number
  Messenger_Media_Type: number
  Multiple: number
  callback: (material: unknown) => void
}

/** The configuration that every screen of the main window reads; keys are absent until the host sent them. */
export const JSConfig = publish('JSConfig', reactive<Partial<SharedConfig & MaterialPickerRequest>>({}))

/** Replaces each key that `record` holds; nested records are replaced whole. */
export function mergeConfig(record: Partial<SharedConfig> | null | undefined): void {
  if (record) Object.assign(JSConfig, record)
}
