import { ref } from 'vue'
import { languageCode, languageOf } from '@/contract/visitorLanguages'
import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { noteChoice } from './languageChoice'
import { recall, remember } from './memory'

/** The page's languages, each by its own name and the tag that screen readers know. */
export const pageLanguages: Record<string, [name: string, tag: string]> = {
  cn: ['简体中文', 'zh-CN'],
  big5: ['繁體中文', 'zh-TW'],
  en: ['English', 'en'],
  ja: ['日本語', 'ja'],
  vi: ['Tiếng Việt', 'vi'],
  id: ['Bahasa Indonesia', 'id'],
  th: ['ไทย', 'th'],
  ru: ['Русский', 'ru'],
  kr: ['한국어', 'ko'],
  pt: ['Português', 'pt'],
  tr: ['Türkçe', 'tr'],
  bn: ['বাংলা', 'bn'],
  de: ['Deutsch', 'de'],
}

/** The language of the page; texts are drawn anew when it changes. */
export const pageLanguage = ref('')

/** What the visitor chose before, else what the address asks for, else the first one known of the browser's. */
function wanted(): string {
  const asked = new URLSearchParams(location.search).get('lng') ?? ''
  const own = navigator.languages.map((tag) => {
    const language = languageOf(tag)
    return language === 'ko' ? 'kr' : language && languageCode(language)
  })
  return (
    [recall<string>('lng'), asked, ...own].find((lng) => lng && Object.hasOwn(pageLanguages, lng)) ?? 'en'
  )
}

/** Every table of the page. */
const tables: Pick<typeof Visitor_MultiLang, 'load'>[] = [Visitor_MultiLang]

async function show(lng: string): Promise<void> {
  await Promise.all(tables.map((table) => table.load(lng)))
  document.documentElement.lang = pageLanguages[lng]![1]
  pageLanguage.value = lng
}

/** Loads the page's own tables beside those of the chat. */
export function loadLanguage(...more: typeof tables): Promise<void> {
  tables.push(...more)
  return show(wanted())
}

/** The address keeps the choice as well, for browsers that remember nothing. */
export async function chooseLanguage(lng: string): Promise<void> {
  noteChoice()
  await show(lng)
  remember('lng', lng)
  const address = new URL(location.href)
  address.searchParams.set('lng', lng)
  history.replaceState(history.state, '', address)
}
