import { accessway, visitorStatus } from '@/contract/enums'
import { languageCode, type VisitorLanguage } from '@/contract/visitorLanguages'
import type { WidgetLook } from '@/contract/visitorLink'
import type { SelfMenuSettings } from '@/contract/selfMenu'
import type { EntranceSettings, UsabilitySettings, WelcomeSettings } from '@/contract/widgetLook'
import { isWebAddress } from '@/contract/storedText'
import { widgetTexts, widgetType, type AppearanceSettings, type BulletinSettings } from '@/contract/widgets'
import { accountOf, defaultWidget, type StoredAccount } from '@/cloud/channels/accounts/accounts'
import type { LiveSession } from '../chat/liveSessions'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { anyoneOnline } from '@/cloud/company/agents/status'
import { companyOf } from '@/cloud/company/profile/shown'
import { worded } from '@/cloud/language/languages/visitorTexts'
import { isForeignSite } from './domains'
import { agentNumber, entrancesOf } from './entrances'
import { menuButtons } from './selfMenu'
import { wholeSettings } from './settings'
import { siteLook } from './siteLook'
import { welcomePane } from './welcomePane'
import type { WidgetDetails } from './widgets'

type StoredWidget = StoredAccount<WidgetDetails>
export type ShownSettings = AppearanceSettings &
  BulletinSettings &
  SelfMenuSettings &
  WelcomeSettings &
  EntranceSettings &
  UsabilitySettings

/** The widget that an address names, or that of every company. */
export const widgetAt = (store: Store, appid = defaultWidget(store)?.appid): StoredWidget | undefined =>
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
 * The widget through which somebody comes. One that is switched off or gone, or stands on a site that the company
 * doesn't allow, is none, except for those who are talking: they go on.
 */
export function openWidget(
  office: Office,
  { appid, site }: { appid?: string; site?: string },
  visitorid = '',
): StoredWidget | undefined {
  const { store, chat } = office
  const named = widgetAt(store, appid)
  if (named?.state === 0 && !isForeignSite(office, site)) return named
  const { status } = chat.live.get(visitorid) ?? {}
  const isRunning = status === visitorStatus.chat || status === visitorStatus.wait
  return isRunning ? (named ?? widgetAt(store)) : undefined
}

/** What is stored of a widget, and what it would be like where nothing is. */
export const settingsOf = (office: Office, { apptype, details }: StoredWidget): ShownSettings =>
  wholeSettings(details.settings, apptype, companyOf(office)) as ShownSettings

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
  const lng = language && languageCode(language)
  const isPlugin = apptype === widgetType.plugin
  const textIn = (json: unknown) => {
    const texts = widgetTexts(json) as Record<string, unknown>
    const text = [texts[key], texts.default].find((one) => one && typeof one === 'string')
    return (text as string | undefined) ?? ''
  }
  const greetingIn = (json: unknown) => worded(['welcome', 'start'], textIn(json), lng ?? '')
  const text = Number(settings.ntcvisible) === 1 ? textIn(settings.ntccontent) : ''
  const url = String(settings.ntcurl ?? '')
  return {
    appid,
    colour: String(settings.themecolor),
    title: isPlugin ? '' : textIn(settings.title),
    sound: Number(settings.sound) === 1,
    bulletin: text ? { text, url: isWebAddress(url) ? url : '' } : undefined,
    menu: menuButtons(settings, key),
    entrances: entrancesOf(office, settings),
    ...(isPlugin && { site: siteLook(settings, lng), welcome: welcomePane(settings, greetingIn) }),
  }
}

/** Whether visitors may begin a conversation only while an agent is there, and none is. */
export function waitsForAgents(office: Office, appid: string): boolean {
  const widget = widgetAt(office.store, appid)
  return !!widget && Number(settingsOf(office, widget).allowinitchat) === 1 && !anyoneOnline(office)
}

/** The number of the agent who serves the visitor, where the widget tells it before that of the company. */
export function servingNumber(office: Office, session: LiveSession): string {
  const { accessway: channel, appid, currentoperatorid, currentoperatortype } = session
  if (channel !== accessway.web || !currentoperatorid || currentoperatortype) return ''
  const widget = widgetAt(office.store, appid)
  if (!widget) return ''
  const { showtel, telpriority } = settingsOf(office, widget)
  const isTold = Number(showtel) === 1 && Number(telpriority) === 1
  return isTold ? agentNumber(office, currentoperatorid) : ''
}
