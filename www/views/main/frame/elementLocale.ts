import type { Language } from 'element-plus/es/locale'

const locales: Record<string, () => Promise<{ default: Language }>> = {
  cn: () => import('element-plus/es/locale/lang/zh-cn'),
  big5: () => import('element-plus/es/locale/lang/zh-tw'),
  kr: () => import('element-plus/es/locale/lang/ko'),
  th: () => import('element-plus/es/locale/lang/th'),
  vi: () => import('element-plus/es/locale/lang/vi'),
}

/** Pickers write the year before the month, where these languages have no word behind it. */
const withBareYear = ['th', 'vi']

/** The component kit's own texts (pickers, pagers) in the window's language; it speaks English by itself. */
export async function loadLocale(lng: string): Promise<Language | undefined> {
  const locale = (await locales[lng]?.())?.default
  if (!locale || !withBareYear.includes(lng)) return locale
  const { datepicker } = locale.el
  return { ...locale, el: { ...locale.el, datepicker: Object.assign({}, datepicker, { year: '' }) } }
}
