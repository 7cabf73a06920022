import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { Track } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { deviceLanguage } from '@/contract/visitorLanguages'
import type { FromVisitorPage, VisitedPage } from '@/contract/visitorRequests'
import type { StoredAccount } from '@/cloud/channels/accounts/accounts'
import { getBrowserName, getOSName } from '@/contract/visits/userAgent'
import { withoutAnchor } from '@/contract/visits/withoutAnchor'
import { requestChat } from '@/cloud/conversations/chat/acts/request'
import { serveQueue } from '@/cloud/conversations/chat/queue'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { addMessage } from '@/cloud/conversations/chat/messages/messages'
import { searchWord } from '@/cloud/conversations/chat/visitors/pageVisits'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { isPaidSearch } from '@/cloud/conversations/figures/sources'
import { changeVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { beginVisit, moveVisit } from '@/cloud/conversations/chat/visitors/visits'
import { isLearnt } from '@/cloud/language/languages/learnt'
import type { Office } from '../office'
import { placeOf, placeText } from '@/cloud/ground/place'
import { readSetting } from '@/cloud/ground/settings/records'
import { isAsked } from '@/cloud/crm/visitorForms/asking'
import type { Caller } from './door'
import { addVisitor, findVisitor } from '@/cloud/conversations/chat/visitors/identity'

export type Visit = Extract<FromVisitorPage, { kind: 'visit' }>

/** What a connection tells of itself. */
export interface Origin {
  ip: string
  useragent: string
}

/** A web visitor opens the chat of a widget: known by the token, or made known now. */
export function arrive(
  caller: Caller,
  visit: Visit,
  { appid, appname, apptype }: StoredAccount,
): { visitorid: string; token: string } {
  const { office, origin } = caller
  const { store, chat, events } = office
  return store.write(() => {
    const known = visit.token && findVisitor(office, visit.token, accessway.web)
    const session = chat.live.get(known ?? '')
    const isNew = !session || session.status === visitorStatus.leave
    // A conversation stays with the widget through which it began.
    const facts = { ...factsOf(visit, origin), ...(isNew && { appid, appname, apptype }) }
    const who = known
      ? { visitorid: known, token: visit.token! }
      : addVisitor(office, { ...facts, accessway: accessway.web })
    if (known) {
      const { lng, ...others } = facts
      keepFacts(office, known, isLearnt(store, known) ? others : facts)
      // Whoever answers has to know at once.
      if (visit.chosen) changeVisitor(office, known, { lng })
    }

    const current = isNew ? beginWebVisit(office, who.visitorid, visit, !!known) : session
    if (isNew || !visit.again) {
      visitPage(caller, current, visit.page)
      moveVisit(office, current, { ...placeAndAim(visit), ...chosenAim(office, current, visit) })
      events.tell('came', { visitorid: who.visitorid, sessionid: current.sessionid, isNew })
    }
    if (!visit.shut) openChat(office, who.visitorid, visit.kept)
    return who
  })
}

/** The visitor has the chat before them; `isKept` when they had so before the page was cut off. */
export function openChat(office: Office, visitorid: string, isKept = false): void {
  office.store.write(() => {
    const session = office.chat.live.get(visitorid)
    if (session && !isKept) office.events.tell('opened', { visitorid, sessionid: session.sessionid })
    requestUnasked(office, visitorid)
  })
}

const CHOSE = `SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = ${msgType.formmenuclick} LIMIT 1`

/** Whoever has said what it is about isn't asked again on the next page, unless a link leads to somebody else. */
function chosenAim({ store }: Office, { sessionid, wantedoid, wantedgid }: LiveSession, { oid, gid }: Visit) {
  return !oid && !gid && store.statement(CHOSE).get(sessionid) ? { wantedoid, wantedgid } : {}
}

/** Where the conversation is held, and with whom it shall be. */
const placeAndAim = ({ oid = 0, gid = 0, site = '', page, chatpage = page }: Visit) => ({
  site,
  chatpage: chatpage.url,
  chatpagetitle: chatpage.title,
  wantedoid: oid,
  wantedgid: gid,
})

/**
 * Where the company wants that, the visitor gets a conversation before the first message, once in a visit and after all
 * that is asked first; who may have none still may look.
 */
export function requestUnasked(office: Office, visitorid: string): void {
  const session = office.chat.live.get(visitorid)
  if (!session || readSetting(office.store, 'nomsgfilter')) return
  if (session.status !== visitorStatus.visit || session.requesttime || session.unserved) return
  if (isAsked(office, session)) return
  const refusal = office.store.attempt(() => {
    serveQueue(office)
    requestChat(office, session)
  })
  if (refusal && !(refusal instanceof ServiceError)) throw refusal
}

function factsOf({ lng }: Visit, { ip, useragent }: Origin) {
  const place = placeOf(ip)
  return {
    ip,
    useragent,
    os: getOSName(useragent),
    browser: getBrowserName(useragent),
    lng: deviceLanguage(lng),
    iplocation: placeText(place),
    ...place,
  }
}

function keepFacts({ store, chat }: Office, visitorid: string, facts: Partial<VisitorTable>): void {
  const session = chat.live.get(visitorid)
  if (session) return chat.live.changeVisitor(session, facts)
  store.run(store.query.updateTable('visitors').set(facts).where('visitorid', '=', visitorid))
}

function beginWebVisit(
  office: Office,
  visitorid: string,
  { page, remark }: Visit,
  isKnown: boolean,
): LiveSession {
  const { store } = office
  if (isKnown) {
    store.statement('UPDATE visitors SET visittimes = visittimes + 1 WHERE visitorid = ?').run(visitorid)
  }
  const session = beginVisit(office, visitorid, {
    pagerefer: page.referrer,
    pageurl: page.url,
    pagetitle: page.title,
    searchkey: searchWord(page.referrer),
    scene: Number(isPaidSearch(page.referrer, page.url)),
  })
  if (remark) {
    addMessage(office, session, {
      msgtype: msgType.chatexplain,
      content: JSON.stringify({ content: remark }),
    })
  }
  return session
}

/** The visitor opened a page; too many are left out. */
export function visitPage({ office, guard, origin }: Caller, session: LiveSession, page: VisitedPage): void {
  if (guard.pageVisits.take([session.visitorid, origin.ip])) addTrack(office, session, page)
}

/**
 * A site has changed its page without loading it; a conversation stays with the page on which it began. Whoever jumps to another
 * place of the same page opens none.
 */
export function turnPage(caller: Caller, session: LiveSession, page: VisitedPage): void {
  if (withoutAnchor(page.url) === withoutAnchor(page.referrer)) return
  const { office } = caller
  office.store.write(() => {
    visitPage(caller, session, page)
    moveVisit(office, session, { chatpage: page.url, chatpagetitle: page.title })
  })
}

const LAST_PAGE = 'SELECT pageurl FROM page_visits WHERE sessionid = ? ORDER BY id DESC LIMIT 1'

/** Keeps a page that the visitor opened; a referrer of the same site is none. */
export function addTrack(office: Office, session: LiveSession, { url, title, referrer }: VisitedPage): void {
  const { store, clock, events } = office
  const { visitorid, sessionid } = session
  const track: Track = {
    pageurl: url,
    pagetitle: title,
    pagerefer: siteOf(referrer) === siteOf(url) ? '' : referrer,
    createtime: clock.now().getTime(),
  }
  store.write(() => {
    const last = store.statement(LAST_PAGE).get(sessionid) as { pageurl: string } | undefined
    addMessage(office, session, { msgtype: msgType.trackmsg, content: JSON.stringify(track) })
    events.tell('pageOpened', { visitorid, sessionid, url, before: last?.pageurl ?? '' })
  })
}

const siteOf = (address: string) => (URL.canParse(address) ? new URL(address).host : '')
