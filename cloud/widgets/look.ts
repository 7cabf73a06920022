import { accessway, visitorStatus } from '@/contract/enums'
import { languageCode, type VisitorLanguage } from '@/contract/visitorLanguages'
import type { WidgetLook } from '@/contract/visitorLink'
import type { SelfMenuSettings } from '@/contract/selfMenu'
import {
  isWebAddress,
  widgetTexts,
  widgetType,
  type AppearanceSettings,
  type BulletinSettings,
} from '@/contract/widgets'
import { accountOf, defaultWidget, type StoredAccount } from '../channels/accounts'
import type { Office } from '../office'
import type { Store } from '../store/store'
import { companyName } from '../visitor/staff'
import { menuButtons } from './selfMenu'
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

export type ShownSettings = Partial<AppearanceSettings & BulletinSettings & SelfMenuSettings>

export const settingsOf = (office: Office, { apptype, details }: StoredWidget): ShownSettings =>
  wholeSettings(details.settings, apptype, companyName(office))

/** The key under which a widget has its texts for a visitor's language. */
export function textKey(language: VisitorLanguage | undefined): string {
  const code = language ? languageCode(language) : ''
  return code === 'ko' ? 'kr' : code
}

/** A widget as its visitors see it. */
export function lookOf(
  office: Office,
  widget: StoredWidget,
  language: VisitorLanguage | undefined,
): WidgetLook {
  const { appid, apptype } = widget
  const settings = settingsOf(office, widget)
  const key = textKey(language)
  const textIn = (json: unknown) => {
    const texts = widgetTexts(json) as Record<string, string | undefined>
    return String(texts[key] || texts.default || '')
  }
  const text = Number(settings.ntcvisible) === 1 ? textIn(settings.ntccontent) : ''
  const url = String(settings.ntcurl ?? '')
  return {
    appid,
    colour: String(settings.themecolor),
    title: apptype === widgetType.link ? textIn(settings.title) : '',
    sound: Number(settings.sound) === 1,
    bulletin: text ? { text, url: isWebAddress(url) ? url : '' } : undefined,
    menu: menuButtons(settings, key),
  }
}
