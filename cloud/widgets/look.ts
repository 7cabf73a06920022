import { accessway, visitorStatus } from '@/contract/enums'
import { languageCode, type VisitorLanguage } from '@/contract/visitorLanguages'
import type { WidgetLook } from '@/contract/visitorLink'
import { widgetTexts, widgetType, type AppearanceSettings, type BulletinSettings } from '@/contract/widgets'
import { accountOf, defaultWidget, type StoredAccount } from '../channels/accounts'
import type { Office } from '../office'
import type { Store } from '../store/store'
import { companyName } from '../visitor/staff'
import { wholeSettings } from './settings'
import type { WidgetDetails } from './widgets'

type StoredWidget = StoredAccount<WidgetDetails>

/** The widget that an address names, or that of every company. */
const widgetAt = (store: Store, appid = defaultWidget(store)?.appid): StoredWidget | undefined =>
  accountOf(store, accessway.web, appid ?? '')

/** Whether nobody may begin a conversation through a widget any more. */
export const isClosed = (store: Store, appid: string): boolean =>
  !!store
    .statement(
      `SELECT 1 FROM channel_accounts
       WHERE kind = ${accessway.web} AND appid = ? AND (state <> 0 OR binding <> 'bound')`,
    )
    .get(appid)

/**
 * The widget through which somebody comes. One that is switched off or gone is none, except for those who are talking:
 * they go on.
 */
export function openWidget(
  { store, chat }: Office,
  appid?: string,
  visitorid = '',
): StoredWidget | undefined {
  const named = widgetAt(store, appid)
  if (named?.state === 0) return named
  const { status } = chat.live.get(visitorid) ?? {}
  const isRunning = status === visitorStatus.chat || status === visitorStatus.wait
  return isRunning ? (named ?? widgetAt(store)) : undefined
}

/** A widget as its visitors see it. */
export function lookOf(
  office: Office,
  { appid, apptype, details }: StoredWidget,
  language: VisitorLanguage | undefined,
): WidgetLook {
  const settings = wholeSettings(details.settings, apptype, companyName(office)) as Partial<
    AppearanceSettings & BulletinSettings
  >
  const code = language ? languageCode(language) : ''
  const textIn = (json: unknown) => {
    const texts = widgetTexts(json) as Record<string, string | undefined>
    return String(texts[code === 'ko' ? 'kr' : code] || texts.default || '')
  }
  const text = Number(settings.ntcvisible) === 1 ? textIn(settings.ntccontent) : ''
  const url = String(settings.ntcurl ?? '')
  return {
    appid,
    colour: String(settings.themecolor),
    title: apptype === widgetType.link ? textIn(settings.title) : '',
    sound: Number(settings.sound) === 1,
    // An address of another kind would run in the visitor's page.
    bulletin: text ? { text, url: /^(?:https?|ftp):\/\//i.test(url) ? url : '' } : undefined,
  }
}
