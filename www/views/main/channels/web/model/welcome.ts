import { computed } from 'vue'
import { jsonRecord } from '@/contract/storedText'
import type { WelcomeApps, WelcomeLink, WelcomeSettings } from '@/contract/widgetLook'
import { widgetTexts, type AppearanceSettings, type WidgetTexts } from '@/contract/widgets'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { isPageAddress } from '@/contract/text/links'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { useWidgetDraft } from './widgetDraft'

const { getLngStr } = Settings_Web_MultiLang

export const MOST_LINKS = 10

/** What visitors see before the conversation. */
export function useWelcome() {
  const draft = useWidgetDraft<WelcomeSettings & AppearanceSettings>({
    check: checkGreetings,
    most: MOST_LINKS,
  })
  const { settings } = draft

  const greetings = computed({
    get: () => widgetTexts(settings.wlcmcontent),
    set: (texts: WidgetTexts) => (settings.wlcmcontent = JSON.stringify(texts)),
  })
  const apps = computed(() => {
    const { chat, links } = jsonRecord(settings.wlcmapps) as Partial<WelcomeApps>
    return { chat: { ...chat, title: chat?.title ?? {} }, links: { ...links, items: links?.items ?? [] } }
  })
  /** Changes what the chat button or the links say and whether they are there. */
  const change = <App extends keyof WelcomeApps>(app: App, changes: Partial<NonNullable<WelcomeApps[App]>>) =>
    (settings.wlcmapps = JSON.stringify({
      ...jsonRecord(settings.wlcmapps),
      [app]: { ...apps.value[app], ...changes },
    }))
  return { draft, greetings, apps, change }
}

/** Of the default greeting every blank counts. */
function checkGreetings(settings: WelcomeSettings): Refusal | undefined {
  const texts = Object.entries(widgetTexts(settings.wlcmcontent)).map(([language, text]) => [
    language,
    language === 'default' ? text : text.trim(),
  ])
  const empty = texts.find(([, text]) => !text)
  if (empty) return { field: `wlcmcontent.${empty[0]}`, text: getLngStr('welcome_18') }
  settings.wlcmcontent = JSON.stringify(Object.fromEntries(texts))
  return undefined
}

/** The titles of the chat button as they are kept, the default one last; or the one that is missing. */
export function checkTitles({ default: first = '', ...others }: WidgetTexts): WidgetTexts | Refusal {
  const titles = Object.entries({ ...others, default: first }).map(([language, text]) => [
    language,
    text.trim(),
  ])
  const empty =
    titles.find(([language, text]) => !text && language === 'default') ?? titles.find(([, text]) => !text)
  if (empty) return { field: `title.${empty[0]}`, text: getLngStr('welcome_14') }
  return Object.fromEntries(titles) as WidgetTexts
}

/** The links as they are kept, or the last one that can't be. */
export function checkLinks(links: readonly WelcomeLink[]): WelcomeLink[] | Refusal {
  const trimmed = links.map(({ title, url }) => ({ title: title.trim(), url: url.trim() }))
  const place = trimmed.findLastIndex(({ title, url }) => !title || !isPageAddress(url))
  const wrong = trimmed[place]
  if (!wrong) return trimmed
  return wrong.title
    ? { field: `${place}.url`, text: getLngStr('welcome_17') }
    : { field: `${place}.title`, text: getLngStr('welcome_15') }
}
