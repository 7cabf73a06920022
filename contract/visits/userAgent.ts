/**
 * Names the operating system and the browser that a user agent string tells of, by searching it
 * for known words. Both searches end at the first hit, so the order of the patterns and questions
 * is part of the result. A text with no known word gives "unknown".
 */
export type UserAgent = string | null | undefined

/**
 * Narrow patterns stand before wide ones: "Linux; Android 13" has to meet Android before Linux,
 * and an iPhone's "like Mac OS X" has to meet iPhone before macOS.
 */
const systems: [pattern: RegExp, name: string][] = [
  [/android/i, 'Android'],
  [/iphone/i, 'iPhone'],
  [/symbianos/i, 'SymbianOS'],
  [/windows phone/i, 'Windows Phone'],
  [/ipad/i, 'iPad'],
  [/ipod/i, 'iPod'],
  [/windows nt (?:10\.0|6\.4)/i, 'Windows 10'],
  [/windows nt 6\.3/i, 'Windows 8.1'],
  [/windows nt 6\.2/i, 'Windows 8'],
  [/windows nt 6\.1/i, 'Windows 7'],
  [/windows nt 6\.0/i, 'Windows Vista'],
  [/windows nt 5\.2/i, 'Windows Server 2003'],
  [/windows nt 5\.1/i, 'Windows XP'],
  [/windows nt 5\.0/i, 'Windows 2000'],
  [/mac/i, 'macOS'],
  [/unix/i, 'UNIX'],
  [/linux/i, 'Linux'],
  [/x11/i, 'UNIX'],
]

export function getOSName(userAgent: UserAgent): string {
  return systems.find(([pattern]) => pattern.test(userAgent ?? ''))?.[1] ?? 'unknown'
}

/** Most browsers also name others, so the order of the questions decides. */
function browserThat(names: (word: string) => boolean): string {
  if (names('Opera') || names('OPR')) return 'Opera'
  if (names('compatible') && names('MSIE')) return 'IE'
  if (names('Edge')) return 'Edge'
  if (names('Firefox')) return 'Firefox'
  // Chrome names Safari as well, so "Chrome/120.0 Safari/537.36" is Chrome, and Safari is what
  // remains without that word.
  if (names('Safari')) return names('Chrome') ? 'Chrome' : 'Safari'
  return names('Trident') ? 'IE11' : 'unknown'
}

export function getBrowserName(userAgent: UserAgent): string {
  const text = (userAgent ?? '').toLowerCase()
  return browserThat((word) => text.includes(word.toLowerCase()))
}

/** As `getBrowserName`, but for names written as the browsers write them. */
export function getExploreName(userAgent: string = navigator.userAgent): string {
  return browserThat((word) => userAgent.includes(word))
}
