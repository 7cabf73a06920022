/*
 * Decides from the company's settings whether a visitor is kept out, without any block by an
 * agent. Each rule takes the session and reads its settings when asked, so a changed setting also
 * counts for conversations that run already. Colleagues are exempt, the region counts for
 * everybody else, and the remaining rules apply to visitors from the web.
 */
import { accessway } from '@/contract/enums'
import { liesInAny } from '@/contract/places/regions'
import type { LiveSession } from '../chat/liveSessions'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { fitsPattern } from './patterns'

type Rule = (office: Office, session: LiveSession) => boolean

const LINK = 1
const TRAIL = 'SELECT pageurl, pagerefer FROM page_visits WHERE sessionid = ?'

const fitsAny = (patterns: readonly string[], texts: readonly string[]) =>
  texts.some((text) => patterns.some((pattern) => fitsPattern(pattern, text)))

const isFromBlockedRegion: Rule = ({ store }, { country, province, city }) =>
  liesInAny([country, province, city], readSetting(store, 'antiblockarea'))

const hasBlockedBrowser: Rule = ({ store }, { useragent }) =>
  fitsAny(readSetting(store, 'antiblockuseragent'), [useragent])

const wasOnBlockedPage: Rule = ({ store }, { sessionid, pagerefer, pageurl }) => {
  const patterns = readSetting(store, 'antiblockurl')
  // Without patterns nothing can fit, so the visited pages needn't be read.
  if (!patterns.length) return false
  const trail = store.statement(TRAIL).all(sessionid) as Record<'pageurl' | 'pagerefer', string>[]
  return fitsAny(patterns, [
    pagerefer,
    pageurl,
    ...trail.flatMap((visit) => [visit.pageurl, visit.pagerefer]),
  ])
}

const cameByBlockedLink: Rule = ({ store }, { apptype, chatpage }) => {
  if (!readSetting(store, 'antiblockchaturlenable')) return false
  // With the mode off, coming by a link is enough; with it on, the chat page must also fit one of
  // the patterns.
  if (!readSetting(store, 'antiblockchaturlmode')) return apptype === LINK
  return fitsAny(readSetting(store, 'antiblockchaturl'), [chatpage])
}

const ofTheWeb = [hasBlockedBrowser, wasOnBlockedPage, cameByBlockedLink]

/** Whether a rule of the company's own keeps the visitor out: by region, browser, pages or chat link. */
export const isRuledOut: Rule = (office, session) =>
  session.accessway !== accessway.colleague &&
  (isFromBlockedRegion(office, session) ||
    (session.accessway === accessway.web && ofTheWeb.some((rule) => rule(office, session))))
