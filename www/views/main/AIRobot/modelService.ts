import { shallowReactive } from 'vue'
import type { ModelConnection, ModelPlatform, OfferedModel } from '@/contract/models'
import { Main_MultiLang } from '@/www/i18n/main'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { api } from '@/www/common/requests/api'
import { platformName, platformNote } from './platforms'
import { failedText, showSuccessTip } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

/** One that came later stands as the service tells of it. */
const inOurWords = (service: ModelPlatform): ModelPlatform => ({
  ...service,
  title: platformName(service.platform) || service.title,
  desc: platformNote(service.platform) || service.desc,
})

/** The platforms of large models, and the company's accounts at them. */
export const modelServices = shallowReactive({
  services: [] as readonly ModelPlatform[],
  list: [] as readonly ModelConnection[],
})

export async function loadServices(): Promise<boolean> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'get custom/list')
  if (error_code === 0) Object.assign(modelServices, { ...data, services: data.services.map(inOurWords) })
  return error_code === 0
}

export const connectionAt = (platform: number): ModelConnection | undefined =>
  modelServices.list.find((one) => one.platform === platform)

/** Text that can't be read names no models. */
export function modelsIn(text = '[]'): OfferedModel[] {
  try {
    return JSON.parse(text) as OfferedModel[]
  } catch {
    return []
  }
}

export interface ServiceDraft {
  /** 0 for a new one. */
  id: number
  platform: number
  apikey: string
  url: string
  /** What the platform calls the chosen models. */
  models: string[]
}

export function draftFor({ platform, url }: ModelPlatform): ServiceDraft {
  const there = connectionAt(platform)
  const models = modelsIn(there?.models).map(({ Value }) => Value)
  return { id: there?.id ?? 0, platform, apikey: there?.apikey ?? '', url: there?.url || url, models }
}

function checked({ platform, apikey, url, models }: ServiceDraft): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  const there = connectionAt(platform)
  if (!apikey.trim()) return { field: 'apikey', error: getLngStr('key_missing') }
  if (!url.trim()) return { field: 'url', error: getLngStr('address_missing') }
  if (apikey === there?.apikey && url.trim() !== there.url)
    return { field: 'apikey', error: Main_MultiLang.getLngStr('secret_again') }
  return models.length ? undefined : { field: 'models', text: getLngStr('models_missing') }
}

export async function saveService(
  draft: ServiceDraft,
  offered: readonly OfferedModel[],
): Promise<true | Refusal> {
  const refusal = checked(draft)
  if (refusal) return refusal
  const models = JSON.stringify(offered.filter(({ Value }) => draft.models.includes(Value)))
  const given = { ...draft, apikey: draft.apikey.trim(), url: draft.url.trim(), models }
  const { error_code } = await api.invoke('hostRobotFlow', 'post custom/save', given)
  if (error_code !== 0) return { field: '', text: failedText(Main_MultiLang.getLngStr('save_failed')) }
  showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
  void loadServices()
  return true
}

/** Whether a model answers with what is typed; nothing is stored. */
export async function tryService(draft: ServiceDraft, model: string): Promise<true | Refusal> {
  const refusal = checked(draft)
  if (refusal) return refusal
  const { id, platform, apikey, url } = draft
  const given = { id, platform, apikey: apikey.trim(), url: url.trim(), model }
  const { error_code } = await api.invoke('hostRobotFlow', 'post custom/test', given)
  return error_code === 0 || { field: '', text: RobotConfig_MultiLang.getLngStr('test_failed') }
}

/** The whole key of a stored account. */
export async function wholeKey(id: number): Promise<string> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'post custom/key', { id })
  return error_code === 0 ? data.apikey : ''
}
