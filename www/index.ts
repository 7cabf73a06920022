import './assets/styles/base.css'
import './assets/styles/start.css'
import { Start_MultiLang } from '@/www/i18n/start'
import { openPage } from '@/www/window/openPage'

const languages: Record<string, string> = {
  'zh-TW': 'big5',
  'zh-HK': 'big5',
  zh: 'cn',
  ko: 'kr',
  th: 'th',
  vi: 'vi',
}

/** Why no workbench is here: an agent has closed it in a browser's tab, or the address is of an earlier start. */
async function tellWhy(): Promise<void> {
  const why = location.search === '?closed' ? 'closed' : 'expired'
  const { language } = navigator
  await Start_MultiLang.load(languages[language] ?? languages[language.slice(0, 2)] ?? 'en')
  document.documentElement.lang = language
  document.querySelector('p')!.textContent = Start_MultiLang.getLngStr(why)
  document.querySelector('main')!.hidden = false
}

// The host leads a tab on whose address holds the program's key. A closed window comes here without one.
if (location.hash) openPage()
else void tellWhy()
