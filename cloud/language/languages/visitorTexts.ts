import big5 from '@/contract/languages/visitor/visitor_big5.json'
import bn from '@/contract/languages/visitor/visitor_bn.json'
import cn from '@/contract/languages/visitor/visitor_cn.json'
import de from '@/contract/languages/visitor/visitor_de.json'
import en from '@/contract/languages/visitor/visitor_en.json'
import id from '@/contract/languages/visitor/visitor_id.json'
import ja from '@/contract/languages/visitor/visitor_ja.json'
import kr from '@/contract/languages/visitor/visitor_kr.json'
import pt from '@/contract/languages/visitor/visitor_pt.json'
import ru from '@/contract/languages/visitor/visitor_ru.json'
import th from '@/contract/languages/visitor/visitor_th.json'
import tr from '@/contract/languages/visitor/visitor_tr.json'
import vi from '@/contract/languages/visitor/visitor_vi.json'
import type { Answered } from '@/contract/message'
import type { AskedField } from '@/contract/visitorLink'

const tables: Record<string, typeof en> = { big5, bn, cn, de, id, ja, ko: kr, pt, ru, th, tr, vi }

/** A text of the visitor's page, for what the service writes in a visitor's language. */
export const visitorText = (key: keyof typeof en, lng = ''): string => (tables[lng] ?? en)[key]

/**
 * A form as its visitor reads it: what the company has left as the system words it stands in that language, its customer fields
 * too. All else is as the company has written it.
 */
export const inLanguage = <Form extends { tip: string; fields: readonly AskedField[] }>(
  form: Form,
  lng: string,
): Form => ({
  ...form,
  tip: worded(['form_tip', 'leave_tip'], form.tip, lng),
  fields: form.fields.map((field) => ({ ...field, title: titleFor(field, lng) })),
})

const all = [en, ...Object.values(tables)]

const titleFor = ({ key, title }: AskedField, lng: string): string =>
  worded([`field_${key}` as 'field_name'], title, lng)

/** Whether the company has left a text as the system words it, in whatever language. */
export const isSystems = (key: keyof typeof en, written: string): boolean =>
  all.some((table) => table[key] === written)

/** An answer as it is kept: under the company's name for the field, and by the field itself where that is the usual name. */
export const answered = ({ key, title }: Pick<AskedField, 'key' | 'title'>, value: string): Answered =>
  isSystems(`field_${key}` as 'field_name', title) ? { title, value, field: key } : { title, value }

/** A text in the visitor's language, if that is known, where it is one of the system's own. */
export function worded(keys: readonly (keyof typeof en)[], written: string, lng: string): string {
  const own = keys.find((key) => isSystems(key, written))
  return own && lng ? visitorText(own, lng) : written
}

const formTexts = (Object.keys(en) as (keyof typeof en)[]).filter(
  (key) => key.startsWith('field_') || key === 'leave_text',
)

/** What visitors have filled in is kept under the company's names, and shown to them as they were asked. */
export const answersInLanguage = (rows: readonly Answered[], lng: string): Answered[] =>
  rows.map((row) => ({ ...row, title: worded(formTexts, row.title, lng) }))
