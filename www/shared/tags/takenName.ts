import { Settings_MultiLang } from '@/www/i18n/main/settings'
import type { Refusal } from '../settings/editBlock'

interface Named {
  id: number
  name: string
}

/** Refuses a name that another of the list has: nobody could tell the two apart. One that is stored already may stay. */
export function refuseTaken(
  name: string,
  id: number | undefined,
  list: readonly Named[],
): Refusal | undefined {
  const namesakes = list.filter((one) => one.name === name)
  if (!namesakes.length || namesakes.some((one) => one.id === id)) return undefined
  return { field: 'name', text: Settings_MultiLang.getLngStr('name_taken') }
}
