import { parsePhoneNumberFromString as parse, type CountryCode, type NumberType } from 'libphonenumber-js/max'
import { narrow, type Contact } from '@/contract/contacts'
import { countryCode } from '@/contract/places/countryNames'
import { isProgramLanguage, programLanguages } from '@/contract/programLanguages'
import type { Store } from '@/cloud/ground/store/store'

/** Kinds of numbers that can be those of a person: also one that nobody knows. */
const personal: readonly NumberType[] = ['MOBILE', 'FIXED_LINE_OR_MOBILE', 'PERSONAL_NUMBER', undefined]

/**
 * How mobile numbers begin where many live. Some pagers, mailboxes and fixed lines begin so too, and are as private: what is known
 * of numbers changes with every edition of the library, and must not uncover any of these. Toll-free ones are left out.
 */
const LIKE_MOBILE = new RegExp(
  `^\\+(?:${[
    '1(?!8(?:00|33|44|55|66|77|88))',
    '7[79]|27[6-8]|316|33[67]|34[67]|393|417|447|467|48[4-8]|491[5-7]|55\\d\\d9',
    '601|614|628|639|642|65[89]|66[689]|81[789]0|8210|84[35789]|905|91[6-9]',
    '852[4-9]|8536|8869|9665|9715',
  ].join('|')})`,
)

export const isPersonal = (value: string): boolean =>
  !value.startsWith('+') || LIKE_MOBILE.test(value) || personal.includes(parse(value)?.getType())

/** Where people are who write a number without its country. */
function homeOf(store: Store): CountryCode {
  const { country, language } = store.first(
    store.query.selectFrom('company').select(['country', 'language']),
  )!
  const { region } = new Intl.Locale(
    isProgramLanguage(language) ? programLanguages[language] : 'en',
  ).maximize()
  return (countryCode(country) ?? region) as CountryCode
}

/** A number as it is dialled at home, no day with something behind it. */
const DIALLED = /(?<![\w+.,-])(?!\d\d([.-])\d\d\1\d{4})\(?0[1-9](?:[ ().-]{0,2}\d){4,10}(?![\d:]|[.,-]\d)/g

/** The mobile numbers in a text as people write them in the company's country, while somebody is typing also the one that they begin. */
export function mobilesAtHome(store: Store, text: string, isTyping = false): Contact[] {
  const found = [...narrow(text).matchAll(DIALLED)]
  const home = found.length ? homeOf(store) : undefined
  return found.flatMap(({ index: from, 0: value }) => {
    const to = from + value.length
    const isBegun = isTyping && /^[ .-]{0,2}$/.test(text.slice(to))
    const isMobile = (isBegun ? ['', '0', '00', '000', '0000', '00000'] : ['']).some(
      (rest) => parse(value + rest, home)?.getType() === 'MOBILE',
    )
    return isMobile ? [{ kind: 'phone', value: value.replace(/\D/g, ''), from, to }] : []
  })
}
