import { api } from '@/www/common/requests/api'

/** Addresses come from visitors too: only those of web pages become links. */
export const isWebAddress = (address: string | null | undefined): boolean =>
  /^https?:\/\//i.test(address ?? '') && URL.canParse(address!)

function openOutside(event: MouseEvent): void {
  const link = (event.target as Element).closest<HTMLAnchorElement>('a[href]')
  if (!link || link.isContentEditable || !/^(?:https?|ftp|mailto):/i.test(link.getAttribute('href')!)) return
  event.preventDefault()
  api.send('hostMain', 'openURL', link.href)
}

/**
 * Every link to the web or to a mail address, whoever wrote it, opens in the system's own program. Drawers keep clicks to
 * themselves, so these are heard on their way down.
 */
export const openLinksOutside = (): void => document.addEventListener('click', openOutside, { capture: true })
