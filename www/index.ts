import { Start_MultiLang } from '@/www/i18n/start'
import { openPage } from '@/www/modules/common/openPage'

const languages: Record<string, string> = {
  'zh-TW': 'big5',
  'zh-HK': 'big5',
  zh: 'cn',
  ko: 'kr',
  th: 'th',
  vi: 'vi',
}

/** The page of a tab that has no window yet: the host leads it on, if its address holds the program's key. */
openPage()

const { language } = navigator
await Start_MultiLang.load(languages[language] ?? languages[language.slice(0, 2)] ?? 'en')
document.documentElement.lang = language
document.querySelector('p')!.textContent = Start_MultiLang.getLngStr('closed')
