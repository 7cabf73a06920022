import { shallowReactive } from 'vue'
import { settingIn, settingRecord, type SettingValue, type SystemSettingRecord } from '@/contract/settings'
import type { Flag, SharedConfig } from '@/contract/sharedConfig'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showDone, showFailed } from '@/www/shared/prompts'
import { useInstantSettings } from '@/www/shared/settings/instantSettings'
import { joining } from '@/www/shared/settings/joining'
import { mergedList } from '@/www/shared/settings/mergedEdit'

export type DockedPage = SettingValue<'dapages'>[number]

interface DockSettings {
  dapages: readonly DockedPage[]
  /** Whether the pages get the access key. */
  dasecretenable: Flag
}

/** The key that proves where a request comes from; empty until one was made. */
export const access = shallowReactive({ key: '', busy: false })

let saving = 0
const settings = useInstantSettings<DockSettings>(async (changed) => {
  const { dapages, dasecretenable } = changed
  const record = dapages
    ? settingRecord('dapages', [...dapages])
    : settingRecord('dasecretenable', dasecretenable!)
  saving++
  const { code } = await api.invoke('hostInfoDock', 'saveSystemSettings', [record]).finally(() => saving--)
  if (code === 0) showDone()
  else showFailed()
  return code === 0
})

export const isEnabled = (): Flag => settings.values.value?.dasecretenable ?? 0
export const enableKey = (on: Flag): Promise<boolean> => settings.set('dasecretenable', on)

/** In their order; none before they are loaded. */
export const dockedPages = (): readonly DockedPage[] => settings.values.value?.dapages ?? []

type Edit = (pages: readonly DockedPage[]) => readonly DockedPage[]

/** Saves the whole list, and shows what is stored when that fails. */
export const savePages = (edit: Edit): Promise<boolean> => settings.set('dapages', edit(dockedPages()))
/** The same for what needs no dialog: done again to the list of by now where a colleague was faster. */
export const changePages = (edit: Edit): Promise<boolean> => joined.store(() => savePages(edit))
export function arrangePages(rows: readonly DockedPage[]): void {
  const seen = dockedPages()
  void changePages((pages) => mergedList(rows, seen, pages))
}

type Loaded = [records: SystemSettingRecord[] | null, code: number]
const loaded = answersInTurn<Loaded>()
export const initCallback = (...answer: Loaded): void => loaded.arrive(answer)

const joined = joining(async () => {
  const wanted = (['dasecretenable', 'dasecret', 'dapages'] as const).map((paramname) => ({ paramname }))
  const [records] = await loaded.after(() => api.send('hostInfoDock', 'infoDockInit', wanted))
  if (!records) return false
  access.key = settingIn(records, 'dasecret')
  settings.load({
    dapages: settingIn(records, 'dapages'),
    dasecretenable: settingIn(records, 'dasecretenable'),
  })
  return true
})
export const loadDock = joined.read

export const findPage = async (id: number) =>
  storedIn((await loadDock()) ? dockedPages() : undefined, (page) => page.id === id)

/** What another window has saved must not be undone by the next change here. */
export function takeOver({
  DataAccessPages: paramvalue = '',
  DataAccessSecret = '',
  DataAccessSecretEnable: dasecretenable = 0,
}: Partial<SharedConfig>): void {
  access.key = DataAccessSecret
  if (!settings.values.value || saving) return
  const dapages = settingIn([{ paramname: 'dapages', paramvalue }], 'dapages')
  settings.load({ dapages, dasecretenable })
}

export async function makeKey(): Promise<void> {
  access.busy = true
  const wanted = { lng: 'none', paramname: 'dasecret' } as const
  const { code, data } = await api
    .invoke('hostInfoDock', 'saveDasecret', wanted)
    .finally(() => (access.busy = false))
  if (code) return showFailed()
  access.key = data
  showDone()
}
