import type { FromVisitorPage } from '@/contract/visitorRequests'
import { newlyChosen } from './languageChoice'
import { recall } from './memory'
import { site } from './onSite/site'

/** Widgets name a few languages in their own way. */
const tags: Record<string, string> = { cn: 'zh-CN', big5: 'zh-TW', kr: 'ko' }

/**
 * Who comes, from where and to whom. A chat link names its widget (`appid`), and can name a language (`lng`) for who has
 * chosen none, the page on which it stands (`tp`), the one before it (`tr`), a remark for the agent (`ce`), and an agent
 * (`oid`) or a group (`gid`).
 */
export function visit(token: string | undefined, again: boolean): FromVisitorPage {
  const link = new URLSearchParams(location.search)
  const lng = recall<string>('lng') ?? link.get('lng')
  const who = {
    kind: 'visit',
    token,
    appid: link.get('appid') ?? undefined,
    lng: lng ? (tags[lng] ?? lng) : navigator.language,
    chosen: newlyChosen() || undefined,
    remark: link.get('ce') ?? undefined,
    oid: idIn(link, 'oid'),
    gid: idIn(link, 'gid'),
  } as const
  if (site.page) {
    const { page, address, isOpen, isTold, isSeen } = site
    site.isSeen = isOpen
    return { ...who, page, site: address, shut: !isOpen, again: again || isTold, kept: again && isSeen }
  }
  const frame = framingPage()
  const here = frame === undefined ? { url: location.href, title: document.title } : { url: frame, title: '' }
  const from = link.get('tp')
  return {
    ...who,
    again,
    kept: again,
    page: { ...(from ? { url: from, title: '' } : here), referrer: link.get('tr') ?? document.referrer },
    chatpage: here,
    site: frame,
  }
}

/** The page that shows the chat page in a frame; browsers may tell no more than its site, or nothing. */
function framingPage(): string | undefined {
  if (parent === window) return undefined
  const above = location.ancestorOrigins?.[0] ?? ''
  const told = document.referrer.startsWith(above) ? document.referrer : ''
  const page = told || above || 'unknown'
  return page.startsWith(location.origin) ? undefined : page
}

function idIn(link: URLSearchParams, name: string): number | undefined {
  const id = Number(link.get(name))
  return Number.isSafeInteger(id) && id > 0 ? id : undefined
}
