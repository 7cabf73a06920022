import type { FromVisitorPage } from '@/contract/visitorLink'

/**
 * Who comes, and from where. A chat link can name the page on which it stands (`tp`), the one before it (`tr`) and
 * a remark for the agent (`ce`).
 */
export function visit(token: string | undefined, again: boolean): FromVisitorPage {
  const link = new URLSearchParams(location.search)
  const here = { url: location.href, title: document.title }
  const from = link.get('tp')
  return {
    kind: 'visit',
    token,
    again,
    lng: navigator.language,
    page: { ...(from ? { url: from, title: '' } : here), referrer: link.get('tr') ?? document.referrer },
    chatpage: here,
    remark: link.get('ce') ?? undefined,
  }
}
