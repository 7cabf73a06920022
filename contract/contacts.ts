/** A way to reach somebody, and where it stands in a text. */
export interface Contact {
  /** The customer field that takes it. */
  kind: 'phone' | 'email' | 'qq' | 'weixin'
  /** Mobile numbers of the mainland have 11 digits, all others begin with "+" and their country. */
  value: string
  from: number
  to: number
}

const AREA = String.raw`(?!8(?:33|44|55|66|77|88))[2-9](?!00)[0-8]\d`
/**
 * A number as North Americans write it, without its country, up to its last four digits. Service numbers are left out: those of
 * the mainland look the same.
 */
const AMERICAN = String.raw`(?<![\w+.-])(?:1[ .-]?)?(?:\(${AREA}\) ?|${AREA}[ .-])[2-9]\d\d[.-]`

// Every part of these patterns has an end or leaves the next one nothing to take, so that no text keeps them busy.
const NUMBER = new RegExp(
  [
    /(?<!\d)(?:(?:\+|00) ?86[ )-]{0,2}|86)?(1[3-9]\d(?:[ .-]{0,2}\d{4}){2})(?!\d)/.source,
    /(?<!\d)(\+ ?(?:1(?! ?\(0)(?:[ ().-]{0,3}\d){10}|[1-9](?:[ ()./-]{0,3}\d){7,14}))(?!\d)/.source,
    String.raw`(${AMERICAN}\d{4})(?![.-]?\d)`,
  ].join('|'),
  'g',
)
const ADDRESS = /\w+(?:[.+-]\w+)*(@(?:[\w-]+\.)+(?:xn--[a-z\d-]{2,59}|[a-z]{2,24}))?/gi
const FILLING = String.raw`\s{0,3}(?:号码?|id|number)?\s{0,3}(?:是|为|is)?\s{0,3}:?\s{0,3}`
const QQ_NUMBER = new RegExp(String.raw`qq${FILLING}([1-9]\d{4,9})(?!\d)`, 'gi')
const WECHAT = new RegExp(
  String.raw`(?:微信|wechat|weixin|\bvx|\bwx)${FILLING}([a-z][-\w]{5,19})(?![-\w@])`,
  'gi',
)

/** Full-width signs as their usual ones, each at its place. */
export const narrow = (text: string): string =>
  text
    .replace(/[！-～]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))
    .replace(/[\u00a0\u3000]/g, ' ')
    .replace(/[‐-―−]/g, '-')

function numberIn([, mainland, abroad = '', american]: RegExpExecArray): string {
  if (mainland) return mainland.replace(/\D/g, '')
  if (american) return `+1${american.replace(/\D/g, '').slice(-10)}`
  return abroad
    .replace('(0)', '')
    .replace(/[^\d+]/g, '')
    .replace(/^\+86(?=1[3-9]\d{9}$)/, '')
}

/** Numbers of North America have ten digits behind their country, and whole ones of the mainland are kept without theirs. */
const WRONG_LENGTH = /^\+(?:1(?!\d{10}$)|861[3-9])/

/** All the ways to reach somebody that a text holds: numbers, addresses, then names that are called QQ or WeChat. */
export const contactsIn = (text: string): Contact[] =>
  nearlyContactsIn(text).filter(({ kind, value }) => kind !== 'phone' || !WRONG_LENGTH.test(value))

/** The same with numbers by which nobody can be called, as a digit is missing: the rest could be guessed. */
export function nearlyContactsIn(text: string): Contact[] {
  const plain = narrow(text)
  const found = (kind: Contact['kind'], pattern: RegExp): Contact[] =>
    [...plain.matchAll(pattern)].map(({ index, 0: whole, 1: value = '' }) => {
      const to = index + whole.length
      return { kind, value, from: to - value.length, to }
    })
  return [
    ...[...plain.matchAll(NUMBER)].map((match) => ({
      kind: 'phone' as const,
      value: numberIn(match),
      from: match.index,
      to: match.index + match[0].length,
    })),
    // Words without a domain are matched too, and left out: each sign is then read once.
    ...[...plain.matchAll(ADDRESS)].flatMap(({ index, 0: value, 1: domain }) =>
      domain ? [{ kind: 'email' as const, value, from: index, to: index + value.length }] : [],
    ),
    ...found('qq', QQ_NUMBER),
    // A plain word behind it is mostly no name.
    ...found('weixin', WECHAT).filter(({ value }) => /[\d_-]/.test(value)),
  ]
}

const begun = {
  phone: new RegExp(
    String.raw`(?<=(?:^|\D)(?:(?:00)?86)?)1[3-9](?:[ .-]{0,2}\d){5,8}(?=[ .-]{0,2}$)|${AMERICAN}\d{0,3}$`,
  ),
  email: /(?<![\w.+-])[\w.+-]{1,64}@[\w.-]{0,255}$/,
}

/**
 * The mobile number or address that somebody is typing at the end of a text, from where the rest could be guessed. Shorter numbers
 * are sums and years as often, and those from abroad count as whole after eight digits.
 */
export function begunContacts(text: string): Omit<Contact, 'value'>[] {
  const plain = narrow(text)
  return (['phone', 'email'] as const).flatMap((kind) => {
    const found = begun[kind].exec(plain)
    return found ? { kind, from: found.index, to: found.index + found[0].length } : []
  })
}

export const firstContact = (kind: Contact['kind'], text: string): string | undefined =>
  contactsIn(text).find((contact) => contact.kind === kind)?.value

/** What lacks digits or has too many: a number with its country, a mobile one of the mainland, one of North America. */
const NOT_WHOLE = /^(?:\+|\(?1[3-9]|\(?[2-9]\d\d\)?[ .-][2-9]\d\d[ .-]\d{1,2}$)/

/** The number of whoever was asked for one: also that of a house, with its area. */
export function phoneIn(text: string): string | undefined {
  // Only in North America does an area in brackets follow a 1.
  const plain = narrow(text).replace(/(?<![+\d] ?)1(?=[ -]?\(\d{3}\))/, '+1')
  const other = /\+?\(?\d[\d\s()./-]{5,20}\d/.exec(plain)?.[0] ?? ''
  const digits = NOT_WHOLE.test(other) ? '' : other.replace(/\D/g, '')
  return firstContact('phone', plain) ?? (digits.length > 6 ? digits : undefined)
}
