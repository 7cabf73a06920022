import { widgetLanguages } from '@/contract/widgets'
import { Main_MultiLang } from '@/www/i18n/main'
import type { LanguageName } from '@/www/shared/settings/languageTexts'

/** The languages for which widgets have texts, in the agent's own; everywhere else Korean is "ko". */
export const widgetLanguageNames = (): LanguageName[] =>
  widgetLanguages.map((key) => ({
    key,
    name: Main_MultiLang.lookUp(`syslng_${key === 'kr' ? 'ko' : key}`),
  }))
