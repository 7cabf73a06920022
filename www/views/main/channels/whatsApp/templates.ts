import { shallowRef } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import { whatsAppProvider } from '@/contract/whatsApp'
import {
  reviewOf,
  reviewStates,
  templateLanguages,
  type Review,
  type TemplateCategory,
  type TemplatePage,
  type WhatsAppTemplate,
} from '@/contract/whatsAppTemplates'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { api } from '@/www/common/requests/api'
import { showConfirm, showErrorTip, showFailed, showSuccessTip } from '@/www/shared/prompts'
import { pagedList, rowOf } from '@/www/shared/lists/pagedList'
import { isConfirmedFor } from './massSends'

const { getLngStr, lookUp } = WhatsApp_MultiLang

/** The provider whose templates the pages show. */
export const templatePlatform = whatsAppProvider.chatApp
export const TEMPLATES_PER_PAGE = 10

/** The purposes that a template can have, in the editor's words; lists show the provider's. */
export const categoryOptions = (): { id: TemplateCategory; name: string }[] => [
  { id: 'MARKETING', name: getLngStr('template_38') },
  { id: 'UTILITY', name: getLngStr('template_40') },
  { id: 'AUTHENTICATION', name: getLngStr('template_39') },
]

/** The languages that a template can be in, as people know them. */
export const languageOptions = () =>
  templateLanguages.map((id, at) => ({
    id,
    name: lookUp(`template_${53 + at}`),
  }))
export const languageName = (language: string): string =>
  languageOptions().find(({ id }) => id === language)?.name ?? language

const reviewTexts = {
  pass: { filter: 'template_69', row: 'template_69' },
  auditing: { filter: 'template_70', row: 'template_70' },
  fail: { filter: 'template_71', row: 'template_106' },
  unaudit: { filter: 'template_72', row: 'template_105' },
} as const satisfies Record<Review, object>

export const reviewOptions = () => reviewStates.map((id) => ({ id, name: getLngStr(reviewTexts[id].filter) }))

/** What a list tells of a template's review; nothing for a state that nobody knows. */
export function reviewText(status: string): string {
  const review = reviewOf(status)
  return review ? getLngStr(reviewTexts[review].row) : ''
}

export const newTemplateFilter = () => ({ openappid: '', language: '', status: '', name: '' })
type TemplateFilter = ReturnType<typeof newTemplateFilter> & { sendable?: 1 }

/** The templates of the company, with the accounts that they can belong to. */
export function templateList() {
  const accounts = shallowRef<NonNullable<TemplatePage['wabas']>>([])
  const list = pagedList<TemplateFilter, WhatsAppTemplate>(async (search, page, size) => {
    const query = { ...search, platform: templatePlatform, page, size }
    const { error_code, data } = await api.invoke('hostWhatsApp', 'post gettemps', { ...query, init: 1 })
    if (error_code) return undefined
    accounts.value = data.wabas ?? []
    return { rows: data.list, total: data.count, page, size }
  })
  return { list, accounts }
}

export const findTemplate = (id: number) =>
  rowOf(async (page, size) => {
    const query = { ...newTemplateFilter(), platform: templatePlatform, page, size }
    const { error_code, data } = await api.invoke('hostWhatsApp', 'post gettemps', { ...query, init: 1 })
    return error_code ? undefined : { rows: data.list, total: data.count, page, size }
  }, id)

export async function deleteTemplate({ id }: WhatsAppTemplate): Promise<void> {
  if (!(await isConfirmedFor({ tempid: id }, 'template_10', 'template_waiting'))) return
  const { error_code } = await api.invoke('hostWhatsApp', 'post deltemp', { id })
  if (error_code) showFailed()
  else showSuccessTip(getLngStr('message_49'))
}

/** Brings the templates to what the provider knows of them; the list follows once that is done. */
export const syncTemplates = (): void =>
  showConfirm('', getLngStr('template_11'), async () => {
    const { error_code } = await api.invoke('hostWhatsApp', 'post synctemps', { platform: templatePlatform })
    if (error_code === enumErrorCode.limit_error) showErrorTip(getLngStr('template_12'))
    else if (error_code) showFailed()
    else showSuccessTip(getLngStr('template_13'))
  })
