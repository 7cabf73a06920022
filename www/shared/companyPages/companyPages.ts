import { shallowReactive } from 'vue'
import type { DataAccessPage } from '@/contract/dockingPage'
import type { Session } from '@/contract/session'
import { JSConfig } from '@/www/shared/config/config'
import { getVisitorName } from '@/www/shared/config/lookups'
import { isWebAddress } from '@/www/common/shell/outsideLinks'
import { parsePagerefer } from '../presentation'

/** The screens that show company pages, by their numbers in the settings. */
export const pageModule = { conversation: 1, customer: 3, leaveMessage: 5 } as const

/** What a page can learn about the conversation, in the order in which its address tells it. */
const facts: Record<string, (session: Session) => string | number | undefined> = {
  visitorid: ({ visitorid }) => visitorid,
  name: getVisitorName,
  ip: ({ ip }) => ip,
  area: ({ country, province, city }) =>
    [country, province].map((part) => part && `${part} `).join('') + city,
  source: ({ accessway }) => accessway,
  pageurl: ({ pageurl }) => pageurl,
  chatpage: ({ chatpage }) => chatpage,
  keyword: ({ pagerefer }) => parsePagerefer(pagerefer).engine_word,
  operatorid: ({ currentoperatorid }) => currentoperatorid,
  appid: ({ appid }) => appid,
  openid: ({ openid }) => openid,
  extra: ({ extra }) => extra,
}

/** The address of a page with the facts that it asks for; the company's key proves where they come from. */
export function addressOf({ url, params }: DataAccessPage, session: Session): string {
  const { DataAccessSecret, DataAccessSecretEnable } = JSConfig
  const told = Object.entries(facts).filter(([name]) => params.includes(name))
  const pairs = told.map(([name, tell]) => `${name}=${encodeURIComponent(tell(session) ?? '')}`)
  if (DataAccessSecretEnable && DataAccessSecret)
    pairs.unshift(`secret=${encodeURIComponent(DataAccessSecret)}`)
  if (!pairs.length) return url
  return `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

const pagesOf = (screens: readonly number[]) =>
  (JSON.parse(JSConfig.DataAccessPages || '[]') as DataAccessPage[]).filter(
    ({ modules, state, url }) =>
      state === 1 && screens.some((screen) => modules.includes(screen)) && isWebAddress(url),
  )

/** The company's own pages that are meant for any of these screens; `CompanyPages.vue` shows them. */
export function companyPages(...screens: readonly number[]) {
  const tabs = shallowReactive({
    /** A change of the settings shows with the next conversation: a page in use isn't taken away. */
    pages: undefined as readonly DataAccessPage[] | undefined,
    active: 0,
    session: null as Session | null,
    /**
     * Where the pages lead that were opened beside the conversation, by their places. They stay as they are, also when the visitor
     * browses on or gets another name: a page that is loaded anew forgets what was typed in it.
     */
    opened: shallowReactive(new Map<number, string>()),

    setPage(session: Session): void {
      const { visitorid, sessionid } = tabs.session ?? {}
      if (tabs.pages?.length && session.visitorid === visitorid && session.sessionid === sessionid) return
      tabs.pages = pagesOf(screens)
      tabs.session = session
      tabs.opened.clear()
      tabs.activateTab(Math.min(tabs.active, Math.max(0, tabs.pages.length - 1)))
    },

    activateTab(index: number): void {
      tabs.active = index
      const page = tabs.pages?.[index]
      if (page && tabs.session && !tabs.opened.has(index))
        tabs.opened.set(index, addressOf(page, tabs.session))
    },
  })
  return tabs
}

export type CompanyPageTabs = ReturnType<typeof companyPages>
