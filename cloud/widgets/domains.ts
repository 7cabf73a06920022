import { accessway } from '@/contract/enums'
import { fitsPattern } from '../blacklist/patterns'
import type { LiveSession } from '../chat/liveSessions'
import type { Office } from '../office'
import { readSetting } from '../settings/records'

const CURRENT_PAGE = 'SELECT pageurl FROM page_visits WHERE sessionid = ? ORDER BY id DESC LIMIT 1'

/** Whether a host is the domain or lies below it; "*" in the domain stands for one label, or a part of it. */
export function covers(domain: string, host: string): boolean {
  const wanted = domain.split('.').reverse()
  const labels = host.split('.').reverse()
  return labels.length >= wanted.length && wanted.every((label, place) => fitsPattern(label, labels[place]!))
}

/** Whether the company lets nobody begin a conversation on the page where the visitor is. */
export function isOnForeignPage({ store }: Office, session: LiveSession): boolean {
  if (session.accessway !== accessway.web) return false
  const { enable, domains } = readSetting(store, 'dwhitelist')
  if (!enable) return false
  const visit = store.statement(CURRENT_PAGE).get(session.sessionid) as { pageurl: string } | undefined
  const page = visit?.pageurl ?? session.pageurl
  if (!URL.canParse(page)) return true
  const { hostname, pathname } = new URL(page)
  // The service's own chat page stands for no site.
  const isChatPage = pathname === '/chat' && page === session.chatpage
  return !isChatPage && !domains.some((domain) => covers(domain, hostname))
}
