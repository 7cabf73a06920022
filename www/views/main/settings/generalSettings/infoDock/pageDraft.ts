import { Settings_infoDock_MultiLang } from '@/www/i18n/main/settings/generalSettings/infoDock'
import { isPageAddress } from '@/contract/text/links'
import { showConfirm, showFailed } from '@/www/shared/prompts'
import { pageModule } from '@/www/shared/companyPages/companyPages'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { changePages, dockedPages, savePages, type DockedPage } from './dock'

const { getLngStr, lookUp } = Settings_infoDock_MultiLang

export const MOST = 10

/** The screen's name, by its number in the settings. */
export const moduleName = (code: number): string => lookUp(`infoDock_${code}`)
/** The screens that can show a page. */
export const modules: readonly number[] = Object.values(pageModule)

/** What a page can learn, in the order in which its address tells it; their names begin at that key. */
const FIRST_NAME = 31
export const params = [
  'visitorid',
  'name',
  'ip',
  'area',
  'source',
  'pageurl',
  'chatpage',
  'keyword',
  'operatorid',
  'appid',
  'openid',
  'extra',
]
export const paramName = (param: string): string => lookUp(`infoDock_${FIRST_NAME + params.indexOf(param)}`)

/** A page while it is added or edited; new ones have no id. */
export type PageDraft = Pick<DockedPage, 'title' | 'url' | 'modules' | 'params'> & { id?: number }

export const newPage = (): PageDraft => ({ title: '', url: '', modules: [...modules], params: [...params] })

const withoutBlanks = (text: string) => text.replace(/\s/g, '')
const chosenOf = <T>(all: readonly T[], chosen: readonly T[]) => all.filter((one) => chosen.includes(one))

/** Systems of the company can have a name that only its own network knows: "http://crm:8080/". */
const isReachable = (address: string) =>
  isPageAddress(address) || isPageAddress(address.replace(/^https?:\/\/[\w-]+(?=[:/?#]|$)/, '$&.local'))

export async function savePage(draft: PageDraft): Promise<boolean | Refusal> {
  const page = {
    title: withoutBlanks(draft.title),
    url: withoutBlanks(draft.url),
    modules: chosenOf(modules, draft.modules),
    params: chosenOf(params, draft.params),
  }
  if (!page.title) return { field: 'title', text: getLngStr('infoDock_13') }
  if (!page.url) return { field: 'url', text: getLngStr('infoDock_12') }
  if (!isReachable(page.url)) return { field: 'url', text: getLngStr('url_tip') }
  if (!page.modules.length) return { field: 'modules', text: getLngStr('infoDock_11') }

  const isNew = draft.id === undefined
  // A colleague has deleted it meanwhile.
  if (!isNew && !dockedPages().some(({ id }) => id === draft.id)) {
    showFailed()
    return false
  }
  const save = isNew ? changePages : savePages
  return save((pages) =>
    isNew
      ? [...pages, { id: Date.now(), ...page, state: 1 }]
      : pages.map((other) => (other.id === draft.id ? { ...other, ...page } : other)),
  )
}

export const togglePage = ({ id, state }: DockedPage): void =>
  void changePages((pages) =>
    pages.map((page) => (page.id === id ? { ...page, state: state === 0 ? 1 : 0 } : page)),
  )

export const deletePage = ({ id }: DockedPage): void =>
  showConfirm(
    '',
    getLngStr('del_tip'),
    () => void changePages((pages) => pages.filter((page) => page.id !== id)),
  )
