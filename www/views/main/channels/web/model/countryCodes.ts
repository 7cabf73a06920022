import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { inBrackets } from '@/www/common/util/wordGap'

/** The countries offered for a WhatsApp number; their names are `entrance_47` and the following texts. */
const codes = [
  '86',
  '1',
  '1',
  '886',
  '852',
  '853',
  '81',
  '82',
  '44',
  '49',
  '33',
  '39',
  '34',
  '7',
  '61',
  '64',
  '65',
  '60',
  '66',
  '91',
  '62',
  '63',
  '84',
  '90',
  '55',
  '54',
  '52',
  '27',
  '20',
  '966',
  '971',
]
const FIRST_NAME = 47

export interface CountryCode {
  /** The place in the list: two countries share a code. */
  id: number
  code: string
  name: string
}

export const countryCodes = (): CountryCode[] =>
  codes.map((code, id) => ({
    id,
    code,
    name: Settings_Web_MultiLang.lookUp(`entrance_${FIRST_NAME + id}`) + inBrackets(`+${code}`),
  }))
