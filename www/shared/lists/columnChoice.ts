import { storage } from '@/www/shared/config/storage'
import { showFailed } from '@/www/shared/prompts'

interface Rules {
  /** The agent's storage key. */
  key: string
  separator: '|' | ','
  /** The first column, where one always shows. */
  fixed?: string
  /** Whether the fixed column is stored with the others. */
  keepsFixed?: boolean
  /** Shown until the agent has chosen. */
  defaults: readonly string[]
}

/** Which columns a list shows, in the agent's order; `ColumnDialog.vue` changes it. */
export function columnChoice({ key, separator, fixed, keepsFixed, defaults }: Rules) {
  const textOf = (fields: readonly string[]) =>
    (fixed && keepsFixed ? [fixed, ...fields] : fields).join(separator)

  const fieldsIn = (text: string) => text.split(separator).filter((field) => field && field !== fixed)

  return {
    textOf,
    /** The chosen columns of a stored text beside the fixed one. */
    fieldsIn,
    read: (): string[] => fieldsIn(storage.get<string>(key) || textOf(defaults)),

    /** Keeps the choice, or tells that it couldn't. */
    save(fields: readonly string[]): boolean {
      const isKept = storage.set(key, textOf(fields))
      if (!isKept) showFailed()
      return isKept
    },
  }
}
