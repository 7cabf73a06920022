import type { AskedField } from '@/contract/visitorLink'
import type { Store } from '@/cloud/ground/store/store'
import { maskWords } from './filter'

/** Titles of fields in which a number or an address is wanted. */
const ASKS_FOR_CONTACT =
  /电话|電話|手机|手機|邮箱|郵箱|邮件|郵件|phone|mobile|e-?mail|điện thoại|\btel\b|전화|휴대폰|이메일|โทร|อีเมล/i

/** Puts stars in what a visitor wrote into a field, but for the numbers and addresses that the company asked for. */
export const maskAnswer = (
  store: Store,
  channel: number,
  { key, title }: Pick<AskedField, 'key' | 'title'>,
  text: string,
): string =>
  key === 'phone' || key === 'email' || ASKS_FOR_CONTACT.test(title)
    ? text
    : maskWords(store, 'visitor', channel, text)

/** The same for what was filled in on a card of a platform, as JSON text. */
export function maskCard(store: Store, channel: number, text: string): string {
  const card = JSON.parse(text) as { clist?: { label: string; value: string }[] }
  const masked = card.clist?.map(({ label, value }) =>
    maskAnswer(store, channel, { key: '', title: label }, String(value)),
  )
  if (!masked?.some((value, place) => value !== String(card.clist![place]!.value))) return text
  return JSON.stringify({
    ...card,
    clist: card.clist!.map((row, place) => ({ ...row, value: masked[place] })),
  })
}
