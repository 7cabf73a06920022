import type { FromVisitorPage } from '@/contract/visitorLink'

/**
 * Who comes, from where and to whom. A chat link names its widget (`appid`), and can name the page on which it stands (`tp`), the one before it (`tr`),
 * a remark for the agent (`ce`), and an agent (`oid`) or a group (`gid`).
 */
export function visit(token: string | undefined, again: boolean): FromVisitorPage {
  const link = new URLSearchParams(location.search)
  const here = { url: location.href, title: document.title }
  const from = link.get('tp')
  return {
    kind: 'visit',
    token,
    appid: link.get('appid') ?? undefined,
    again,
    lng: navigator.language,
    page: { ...(from ? { url: from, title: '' } : here), referrer: link.get('tr') ?? document.referrer },
    chatpage: here,
    remark: link.get('ce') ?? undefined,
    oid: idIn(link, 'oid'),
    gid: idIn(link, 'gid'),
  }
}

function idIn(link: URLSearchParams, name: string): number | undefined {
  const id = Number(link.get(name))
  return Number.isSafeInteger(id) && id > 0 ? id : undefined
}
