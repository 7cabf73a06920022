import { watchVisitor, type Given } from './seen'
import type { FromSite, ToSite } from './talk'

const FIRST_WAIT = 5_000

/** The frame that holds the chat, and the talk with it. */
export function chatFrame(
  service: string,
  given: Given,
  notes: () => string | undefined,
  take: (message: ToSite) => void,
) {
  const { appid = '', lng } = given
  const element = document.createElement('iframe')
  const address = new URL(`window?appid=${encodeURIComponent(appid)}`, service)
  if (lng) address.searchParams.set('lng', lng)
  element.src = address.href
  element.allow = 'microphone; autoplay; clipboard-write; fullscreen'

  let isReady = false
  let wait = FIRST_WAIT
  // After an error of the line or the service the frame has loaded too. Put in anew, it adds nothing to the tab's history.
  const again = () => isReady || element.parentNode!.append(element)
  element.addEventListener('load', () => {
    if (!isReady) setTimeout(again, wait)
    wait *= 2
  })

  const say = (message: FromSite) => element.contentWindow?.postMessage(message, address.origin)

  const look = watchVisitor(given)
  let shown = ''
  let before = document.referrer
  function tellPage(): void {
    if (!isReady || shown === location.href) return
    const referrer = shown || before
    before = shown = location.href
    say({ kind: 'page', page: { url: shown, title: document.title, referrer }, notes: notes() })
  }

  // Focus that goes to the chat itself leaves the page, as the chat knows.
  const tellAttention = (isHere: boolean) => isReady && say({ kind: 'attention', isHere })
  addEventListener('focus', () => tellAttention(true))
  addEventListener('blur', () => tellAttention(false))

  addEventListener('message', ({ source, origin, data }: MessageEvent<ToSite>) => {
    if (source !== element.contentWindow || origin !== address.origin) return
    if (data.kind === 'look around') return say({ kind: 'seen', ...look() })
    if (data.kind === 'ready') {
      isReady = true
      shown = ''
      tellPage()
      tellAttention(document.hasFocus())
    }
    take(data)
  })
  // Sites that change their pages without loading them set the title a moment later.
  const follow = () => setTimeout(tellPage, 300)
  const { navigation } = window as { navigation?: EventTarget }
  if (navigation) navigation.addEventListener('navigatesuccess', follow)
  else setInterval(() => shown === location.href || follow(), 1_000)
  return { element, say }
}
