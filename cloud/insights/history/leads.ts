import { phoneIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Answered } from '@/contract/message'

/** One contact of a lead; without a title it is named by the customer field `name`. */
export interface LeadItem {
  name: string
  title: string
  value: string
}

const contacts = ['phone', 'weixin', 'qq', 'email'] as const

export type Contacts = Record<(typeof contacts)[number], string>

/** What the visitor filled in during a conversation: an answered form or lead card as it is stored. */
function answersIn(contenttype: number, content: string): LeadItem[] {
  const { content: text } = JSON.parse(content) as { content: string }
  const read: unknown = JSON.parse(text)
  const rows =
    contenttype === contentType.form
      ? (read as Answered[])
      : ((read as { clist?: { label: string; value: string }[] }).clist ?? []).map(({ label, value }) => ({
          title: label,
          value,
        }))
  return (rows as Answered[])
    .filter(({ value }) => value)
    .map(({ title, value, field = '' }) => ({ name: field, title: field ? '' : title, value: String(value) }))
}

/** Numbers in one spelling, however they were typed; a text that only holds one has more to tell. */
const spelled = (value: string) => (/\p{L}/u.test(value) ? value : (phoneIn(value) ?? value))

/** The lead of a conversation: what its visitor filled in, then the contacts that the customer's record holds beside. */
export function leadOf(
  filledIn: readonly { contenttype: number; content: string }[],
  customer: Contacts | undefined,
): LeadItem[] {
  const items = filledIn.flatMap(({ contenttype, content }) => {
    try {
      return answersIn(contenttype, content)
    } catch {
      return []
    }
  })
  const known = new Set(items.map(({ value }) => spelled(value)))
  for (const name of contacts) {
    const value = customer?.[name]
    if (value && !known.has(spelled(value))) items.push({ name, title: '', value })
  }
  return items
}
