/*
 * Feeds systemLanguage made-up Linux environments and checks which of cn, big5 and en comes out.
 */
import { expect, it } from 'vitest'
import { systemLanguage } from './systemLanguage'

it.each([
  [{}, 'cn'],
  [{ LANG: 'C.UTF-8', LANGUAGE: 'en_US:en' }, 'cn'],
  [{ LANG: 'POSIX' }, 'cn'],
  [{ LANG: 'zh_CN.UTF-8' }, 'cn'],
  [{ LANG: 'zh_TW.UTF-8' }, 'big5'],
  [{ LANG: 'zh_HK' }, 'big5'],
  [{ LANG: 'en_GB.UTF-8' }, 'en'],
  [{ LANG: 'de_DE.UTF-8@euro' }, 'en'],
  [{ LANG: 'ca_ES' }, 'en'],
  [{ LANG: 'en_US.UTF-8', LANGUAGE: 'zh_CN:en' }, 'cn'],
  [{ LANG: 'en_US.UTF-8', LC_MESSAGES: 'zh_CN.UTF-8' }, 'cn'],
  [{ LANG: 'zh_CN.UTF-8', LC_ALL: 'en_US.UTF-8' }, 'en'],
])('speaks the language of the system: %o', (env, language) => {
  // With linux as platform neither Intl nor the Mac's settings are asked, so env alone decides the
  // result.
  expect(systemLanguage({ platform: 'linux', env } as never)).toBe(language)
})
