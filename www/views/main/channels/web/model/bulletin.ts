import {
  widgetTexts,
  type AppearanceSettings,
  type BulletinSettings,
  type WidgetTexts,
} from '@/contract/widgets'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { isPageAddress } from '@/contract/text/links'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { useWidgetDraft } from './widgetDraft'

const { getLngStr } = Settings_Web_MultiLang

/** The settings of the text above the conversation. */
export const useBulletin = () => useWidgetDraft<BulletinSettings & AppearanceSettings>({ check })

/** The text is needed even while it isn't shown; of the default one every blank counts. */
function check(settings: BulletinSettings): Refusal | undefined {
  const texts = Object.entries(widgetTexts(settings.ntccontent)).map(([language, text]) => [
    language,
    language === 'default' ? text : text.trim(),
  ])
  const [empty] = texts.length ? (texts.find(([, text]) => !text) ?? []) : ['default']
  if (empty) return { field: `ntccontent.${empty}`, text: getLngStr('notice_3') }
  if (settings.ntcurl && !isPageAddress(settings.ntcurl))
    return { field: 'ntcurl', text: getLngStr('notice_6') }
  settings.ntccontent = JSON.stringify(Object.fromEntries(texts) as WidgetTexts)
  return undefined
}
