const browsers: [pattern: RegExp, style: string][] = [
  [/chrome/i, 'chrome'],
  [/Edge/i, 'browser-Edge'],
  [/safari/i, 'browser-safari'],
  [/IE/i, 'browser-IE'],
  [/Firefox/i, 'browser-firefox'],
  [/Sogou/i, 'browser-sougou'],
  [/BaiduBrowser|bidubrowser|baiduboxapp|BaiduHD/i, 'browser-baiduBrowser'],
  [/MQQBrowser/i, 'browser-qq'],
  [/UCBrowser/i, 'browser-uc'],
  [/Opera/i, 'browser-Opera'],
  [/LBBROWSER/i, 'browser-cheetah'],
]

/** The icon of a visitor's browser; `ClientIcon.vue` draws it. */
export function getBrowserStyle(name: string | null | undefined): string {
  return browsers.find(([pattern]) => pattern.test(name ?? ''))?.[1] ?? 'browser-unknown'
}
