import { chosenIn } from '@/contract/chosenIn'
import { phoneIn } from '@/contract/contacts'
import type { AskedField } from '@/contract/visitorLink'
import { Visitor_MultiLang } from '@/www/i18n/visitor'

const CHOICE = 3
const CHOICES = 4

/** What nobody could be reached by. */
const checks: Record<string, (value: string) => boolean> = {
  phone: (value) => phoneIn(value) !== undefined,
  email: (value) => /^\S+@\S+\.\S+$/.test(value),
}

/** What of it fits the questions as they are by now: a choice that is gone counts as none. */
export function fittingIn(
  fields: readonly AskedField[],
  told: Record<string, string>,
): Record<string, string> {
  const known = fields.filter(({ key, kind, items }) => {
    const value = told[key] ?? ''
    return kind === CHOICE ? items.includes(value) : kind !== CHOICES || chosenIn(items, value)
  })
  return Object.fromEntries(known.map(({ key }) => [key, told[key] ?? '']))
}

/** What a visitor still has to put right in a form, in words. */
export function problemIn(fields: readonly AskedField[], told: Record<string, string>): string {
  for (const { key, title, must } of fields) {
    const value = told[key]?.trim()
    if (must && !value) return Visitor_MultiLang.getLngStr('leave_missing', title)
    if (value && checks[key]?.(value) === false) return Visitor_MultiLang.getLngStr('leave_wrong', title)
  }
  return ''
}

/** What was typed into a form, as lines of a message. */
export const inLines = (fields: readonly AskedField[], told: Record<string, string>): string =>
  fields
    .filter(({ key }) => told[key]?.trim())
    .map(({ key, title }) => `${title} ${told[key]!.trim()}`)
    .join('\n')
