import { contentType } from '@/contract/enums'
import type { Answered } from '@/contract/message'
import { email, mobile, qq } from '@/www/modules/common/util/validate'
import type { Store } from '../store/store'
import { readSetting } from '../settings/records'
import { canHold } from './fields'

/** What visitors tell of themselves, by the customer fields that take it. */
export type Told = Record<string, string>

const found = (pattern: RegExp, text: string, isValid: (value: string) => boolean) =>
  [...text.matchAll(pattern)].map(([, value]) => value!).find(isValid)

const NUMBER = /(?<![\d.])(?:\+?86[ -]?)?(1[3-9]\d(?:[ -]?\d{4}){2})(?!\d)/g
const ADDRESS = /([\w.-]+@[\w.-]+\.[a-z]{2,9})(?![\w@])/gi
const QQ_NUMBER = /qq\s*(?:号码?|number)?\s*(?:是|为|is)?\s*[:：]?\s*([1-9]\d{4,9})(?!\d)/gi
const WECHAT =
  /(?:微信|wechat|weixin|\bvx\b|\bwx\b)\s*(?:号|id)?\s*(?:是|为|is)?\s*[:：]?\s*([a-z][-\w]{5,19})/gi

/** The ways to reach somebody that a text holds. */
export function contactsIn(text: string): Told {
  const contacts = {
    phone: found(NUMBER, text, (number) => mobile(number.replace(/\D/g, '')))?.replace(/\D/g, ''),
    email: found(ADDRESS, text, email),
    qq: found(QQ_NUMBER, text, qq),
    // A plain word behind it is mostly no name.
    weixin: found(WECHAT, text, (name) => /[\d_-]/.test(name)),
  }
  return Object.fromEntries(Object.entries(contacts).filter(([, value]) => value)) as Told
}

/** What was filled in: by the names of the company's fields, and the contacts among the rest. */
function toldIn(store: Store, rows: readonly Answered[]): Told {
  const fields = readSetting(store, 'customerfields')
  const told: Told = {}
  for (const { title, value } of rows) {
    const text = String(value ?? '').trim()
    const field = fields.find(({ name }) => name === title.trim())?.field
    if (field && text && canHold(store, field, text)) told[field] = text
    else Object.assign(told, { ...contactsIn(text), ...told })
  }
  return told
}

/** What a message tells of its visitor; texts are read only where the company wants it. */
export function toldBy(store: Store, type: number, content: string): Told {
  try {
    const { content: inner } = JSON.parse(content) as { content: string }
    switch (type) {
      case contentType.txt:
        return readSetting(store, 'customerccenable') ? contactsIn(inner) : {}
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
