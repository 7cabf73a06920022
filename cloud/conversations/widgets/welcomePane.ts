/*
 * Turns the stored welcome settings into the pane that a visitor's page draws, dropping whatever
 * isn't of the expected kind.
 */
import type { WelcomeApps, WelcomePane, WelcomeSettings } from '@/contract/widgetLook'
import { isWebAddress, jsonRecord } from '@/contract/storedText'

/** What stands before the conversation; `textIn` reads a text in the visitor's language. */
export function welcomePane(
  { wlcmvisible, wlcmlogo, wlcmcontent, wlcmapps }: WelcomeSettings,
  textIn: (texts: unknown) => string,
): WelcomePane | undefined {
  if (Number(wlcmvisible) !== 1) return undefined
  const { chat, links } = jsonRecord(wlcmapps) as Partial<WelcomeApps>
  // An `items` that is no array, such as `{}`, would make `filter` throw below, so it counts as an
  // empty list.
  const items = Array.isArray(links?.items) ? links.items : []
  return {
    logo: /^(?:https?:|\/)/i.test(wlcmlogo) ? wlcmlogo : '',
    greeting: textIn(wlcmcontent),
    ...(Number(chat?.visible) === 1 && { start: textIn(JSON.stringify(chat!.title ?? {})) }),
    links: Number(links?.visible) === 1 ? items.filter((link) => isWebAddress(link?.url)) : [],
  }
}
