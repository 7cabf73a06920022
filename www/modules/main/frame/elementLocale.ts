import type { Language } from 'element-plus/es/locale'

const locales: Record<string, () => Promise<{ default: Language }>> = {
  cn: () => import('element-plus/es/locale/lang/zh-cn'),
  big5: () => import('element-plus/es/locale/lang/zh-tw'),
  kr: () => import('element-plus/es/locale/lang/ko'),
  th: () => import('element-plus/es/locale/lang/th'),
  vi: () => import('element-plus/es/locale/lang/vi'),
}

/** The component kit's own texts (pickers, pagers) in the window's language; it speaks English by itself. */
export const loadLocale = async (lng: string): Promise<Language | undefined> =>
  (await locales[lng]?.())?.default
