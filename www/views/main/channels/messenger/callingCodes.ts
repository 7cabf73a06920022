import { Messenger_MultiLang } from '@/www/i18n/main/channels/messenger'
import { inBrackets } from '@/www/common/util/wordGap'

const { getLngStr } = Messenger_MultiLang

/** In the order in which they are offered. Where two countries share a code, the first stands for it. */
const codes = {
  cn: '+86',
  jp: '+81',
  my: '+60',
  ph: '+63',
  th: '+66',
  vn: '+84',
  hk: '+852',
  kh: '+855',
  in: '+91',
  kr: '+82',
  ru: '+7',
  nl: '+31',
  fr: '+33',
  gb: '+44',
  se: '+46',
  es: '+34',
  de: '+49',
  it: '+39',
  eg: '+20',
  us: '+1',
  ca: '+1',
  mx: '+52',
  ar: '+54',
  br: '+55',
  au: '+61',
  nz: '+64',
} as const

export type Country = keyof typeof codes
const countries = Object.keys(codes) as Country[]

export const codeOf = (country: Country): string => codes[country]
export const countryOf = (code: string): Country => countries.find((one) => codes[one] === code) ?? 'cn'

export const callingCodes = () =>
  countries.map((id) => ({
    id,
    name: codes[id] + inBrackets(getLngStr(`country_${id}`)),
  }))
