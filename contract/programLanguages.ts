/** The languages of the program: the code in its settings and file names, and the tag that browsers know. */
export const programLanguages = {
  cn: 'zh-CN',
  big5: 'zh-TW',
  en: 'en',
  kr: 'ko',
  th: 'th',
  vi: 'vi',
} as const

export type ProgramLanguage = keyof typeof programLanguages

export const isProgramLanguage = (code: unknown): code is ProgramLanguage =>
  typeof code === 'string' && Object.hasOwn(programLanguages, code)
