/** Whether a page may lead to an address: our own pages, and web pages of the hosts that the program allows. */
export function mayNavigate(address: string, hosts: readonly string[], own = location.origin): boolean {
  if (!URL.canParse(address, own)) return false
  const { origin, protocol, hostname } = new URL(address, own)
  return origin === own || (/^https?:$/.test(protocol) && hosts.includes(hostname))
}

const opensWindow = (event: MouseEvent, link: HTMLAnchorElement | SVGAElement) =>
  !['', '_self', '_top', '_parent'].includes(link.getAttribute('target') ?? '') ||
  event.button === 1 ||
  event.ctrlKey ||
  event.metaKey ||
  event.shiftKey

/** Refuses, without a word, navigation to other hosts and every new window. */
export function guardNavigation(allowedHosts: () => readonly string[]): void {
  window.navigation?.addEventListener('navigate', (event) => {
    if (!mayNavigate(event.destination.url, allowedHosts())) event.preventDefault()
  })
  window.open = () => null
  const refuseWindow = (event: MouseEvent) => {
    const link = (event.target as Element | null)?.closest?.<HTMLAnchorElement>('a[href]')
    if (link && opensWindow(event, link)) event.preventDefault()
  }
  // Captured, so that a screen that stops the event can't let the window through.
  addEventListener('click', refuseWindow, true)
  addEventListener('auxclick', refuseWindow, true)
}
