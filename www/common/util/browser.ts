/*
 * Answers questions about a user agent text by matching patterns, reading a missing text as empty
 * in its own patterns. Tests for browser families go through the imported getBrowserName, while
 * getBrowserWithVersion searches its own table of patterns. Only callCamera reads the running
 * browser itself, and it changes the page.
 */
import { getBrowserName, getOSName, type UserAgent } from '@/contract/visits/userAgent'

export { getBrowserName, getOSName }

/**
 * Order matters, as the first match wins: Edge and Opera also name Chrome, so "Chrome/64.0
 * Safari/537.36 Edge/17.1" must meet Edge first to give "Edge 17.1".
 */
const versions: [name: string, pattern: RegExp][] = [
  ['IE', /(?:rv:(?=[\d.]+\) like gecko)|msie )([\d.]+)/i],
  ['Edge', /edge\/([\d.]+)/i],
  ['Firefox', /firefox\/([\d.]+)/i],
  ['Opera', /(?:opera|opr).([\d.]+)/i],
  ['Chrome', /chrome\/([\d.]+)/i],
  ['Safari', /version\/([\d.]+).*safari/i],
]

export function getBrowserWithVersion(userAgent: UserAgent): string {
  for (const [name, pattern] of versions) {
    const version = pattern.exec(userAgent ?? '')?.[1]
    if (version) return `${name} ${version}`
  }
  return 'unknown'
}

const named =
  (...names: string[]) =>
  (userAgent: UserAgent) =>
    names.includes(getBrowserName(userAgent))

export const isIE = named('IE', 'IE11')
export const isEdge = named('Edge')
export const isSafari = named('Safari')
export const isChrome = named('Chrome')
export const isFirefox = named('Firefox')
export const isOpera = named('Opera')

/**
 * Patterns passed here need to stay without the g flag, or test would remember a position between
 * calls.
 */
const holding = (pattern: RegExp) => (userAgent: UserAgent) => pattern.test(userAgent ?? '')

export const isWechat = holding(/MicroMessenger/i)
export const isMac = holding(/Mac OS X/i)
export const isWindows = holding(/Windows NT/i)
export const isLinux = holding(/Linux/i)
export const isMobile = holding(
  /phone|pad|pod|ios|Android|Mobile|BlackBerry|MQQBrowser|JUC|Fennec|wOSBrowser|BrowserNG|WebOS|Symbian/i,
)

export function isAndroid(userAgent: UserAgent): boolean {
  return getOSName(userAgent) === 'Android'
}

export function isUNIX(userAgent: UserAgent): boolean {
  // X11 counts only without Linux: "X11; FreeBSD" passes, "X11; Linux" doesn't.
  return /UNIX/i.test(userAgent ?? '') || (/X11/i.test(userAgent ?? '') && !isLinux(userAgent))
}

/** True for any text that contains a web address, a whole sentence too. */
export function isURL(text: string | null | undefined): boolean {
  return /https?:\/\/(?:localhost|[^/.]+\.[^]+?\w)/i.test(text ?? '')
}

/** On iOS a file field that asks for the camera offers no stored pictures. */
export function callCamera(): void {
  if (!/iPhone|iPad|iPod/i.test(navigator.userAgent)) return
  document.querySelectorAll('input[capture="camera"]').forEach((input) => input.removeAttribute('capture'))
}
