import { Main_MultiLang } from '@/www/i18n/main'
import { clearHtmlTag } from '@/www/common/util/plainText'

const tokens = {
  FACE: 'string35',
  IMG: 'string36',
  FILE: 'string37',
  VOICE: 'string39',
  VIDEO: 'string43',
  UNDOMSG: 'string40',
  FORM: 'string41',
  LEAVEFORM: 'string42',
  IMGTXTLINK: 'string44',
  IMGTXT: 'string38',
  APPCARD: 'string46',
  TXTLIST: 'string47',
  LOCATION: 'string45',
  TEMPLATE: 'string49',
  CARD: 'string49',
  COMMENT: 'string50',
} as const

const anyToken = new RegExp(`\\[(${Object.keys(tokens).join('|')})\\]`, 'g')

/** The marks of pictures, files and the like in the agent's language. */
export const namedTokens = (text: string): string =>
  text.replace(anyToken, (_, name: keyof typeof tokens) => Main_MultiLang.getLngStr(tokens[name]))

/** A last message in one line of markup; `LastMessage.vue` draws it. */
export function formatLastMsg(message: string | null | undefined): string {
  const text = (message ?? '').replace(/<img[^<>]*>/gi, (image) =>
    /\/Web\/images\/faces\//i.test(image) ? '[FACE]' : '[IMG]',
  )
  return namedTokens(clearHtmlTag(text))
}
