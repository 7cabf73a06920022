import { contactsIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Answered } from '@/contract/message'
import { localNumberIn } from '@/cloud/language/words/smallTalk'
import type { Store } from '@/cloud/ground/store/store'
import { readSetting } from '@/cloud/ground/settings/records'
import { canHold } from './fields'
import { mobilesAtHome } from '@/cloud/language/words/mobiles'

/** What visitors tell of themselves, by the customer fields that take it. */
export type Told = Record<string, string>

/** The first way of each kind to reach somebody that a text holds. */
export function contactsTold(text: string): Told {
  const contacts = contactsIn(text)
  const phone = contacts.length ? undefined : localNumberIn(text)
  return phone ? { phone } : Object.fromEntries(contacts.toReversed().map(({ kind, value }) => [kind, value]))
}

function toldAtHome(store: Store, text: string): Told {
  const told = contactsTold(text)
  const [mobile] = Object.keys(told).length ? [] : mobilesAtHome(store, text)
  return mobile ? { phone: mobile.value } : told
}

/** What was filled in: by the names of the company's fields, and the contacts among the rest. */
function toldIn(store: Store, rows: readonly Answered[]): Told {
  const fields = readSetting(store, 'customerfields')
  const told: Told = {}
  for (const { title, value } of rows) {
    const text = String(value ?? '').trim()
    const field = fields.find(({ name }) => name === title.trim())?.field
    if (field && text && canHold(store, field, text)) told[field] = text
    else Object.assign(told, { ...contactsTold(text), ...told })
  }
  return told
}

/** What a message tells of its visitor; texts are read only where the company wants it. */
export function toldBy(store: Store, type: number, content: string): Told {
  try {
    const { content: inner } = JSON.parse(content) as { content: string }
    switch (type) {
      case contentType.txt:
        return readSetting(store, 'customerccenable') ? toldAtHome(store, inner) : {}
      case contentType.form:
      case contentType.leaveform:
        return toldIn(store, JSON.parse(inner) as Answered[])
      case contentType.dymsgcard: {
        const { clist = [] } = JSON.parse(inner) as { clist?: { label: string; value: string }[] }
        return toldIn(
          store,
          clist.map(({ label, value }) => ({ title: label, value })),
        )
      }
    }
  } catch {
    // What can't be read tells nothing.
  }
  return {}
}
