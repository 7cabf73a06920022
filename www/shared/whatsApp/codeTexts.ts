import type { TemplateParts } from '@/contract/whatsAppTemplates'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { wordGap } from '@/www/common/util/wordGap'

/** What the provider writes around a code; the company only chooses how much of it. */
export function codeTexts({ tip, minutes }: NonNullable<TemplateParts['code']>): {
  body: string
  footer: string
} {
  const { getLngStr } = WhatsApp_MultiLang
  return {
    body: getLngStr('template_107') + (tip ? wordGap() + getLngStr('template_108') : ''),
    footer: minutes ? getLngStr('template_109', minutes) : '',
  }
}
