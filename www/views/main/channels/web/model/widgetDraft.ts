import { reactive, watch } from 'vue'
import { jsonRecord } from '@/contract/storedText'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showFailed, showSuccessTip } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { mergedEdit } from '@/www/shared/settings/mergedEdit'
import { joining } from '@/www/shared/settings/joining'
import { readWidgetAgain, widgets } from '../widgets'

/** What `WidgetPage.vue` works with. */
export interface WidgetDraft {
  isChanged(): boolean
  save(): Promise<boolean | Refusal>
}

type Values = Record<string, unknown>

const read = (text: string) => JSON.parse(text) as Values
const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** One setting as it was changed here and by others; menus and texts in several languages are records in JSON text. */
function joinedSetting(mine: unknown, old: unknown, now: unknown, most: number) {
  if (isSame(old, now) || isSame(mine, now)) return { value: mine, clashes: false }
  const records = [mine, old, now].map(jsonRecord)
  if (!records.every((one) => Object.keys(one).length)) return { value: mine, clashes: true }
  const { value, clashes } = mergedEdit(records[0]!, records[1]!, records[2]!)
  // Two can have filled a list beyond what fits into it.
  const isFull = (part: unknown): boolean =>
    Array.isArray(part)
      ? part.length > most
      : Object(part) === part && Object.values(part as object).some(isFull)
  return isFull(value) ? { value: mine, clashes: true } : { value: JSON.stringify(value), clashes }
}

/**
 * What a page changes of the settings of the widget that is being configured; `WidgetPage.vue` saves it. All pages share
 * one record, so only what was changed here goes over what is stored by then.
 *
 *     const draft = useWidgetDraft<BulletinSettings>({ check: (settings) => … })
 *     draft.settings.ntcvisible = 1
 */
export function useWidgetDraft<Settings extends object>({
  prepare = () => {},
  check = () => undefined,
  most = Infinity,
}: {
  /** Brings stored settings into the form in which the page shows and saves them. */
  prepare?(settings: Settings): void
  /** The first field that can't be saved. */
  check?(settings: Settings): Refusal | undefined
  /** How many entries a list can have. */
  most?: number
} = {}) {
  const { appid, apptype } = widgets.current!
  const isOpen = () => widgets.current?.appid === appid

  /** As the page was opened or saved last. */
  let stored: Values
  let shown: string
  const settings = reactive({}) as Settings

  function load(): void {
    stored = read(widgets.current!.settings)
    Object.assign(settings, read(widgets.current!.settings))
    prepare(settings)
    shown = JSON.stringify(settings)
  }
  load()

  const isChanged = () => JSON.stringify(settings) !== shown
  // Another window may have saved them.
  watch(
    () => widgets.current,
    () => isOpen() && !isChanged() && load(),
  )

  const joined = joining(async () => {
    const code = await readWidgetAgain(appid)
    if (code) showFailed(Main_MultiLang.getLngStr('save_failed'))
    return code === 0
  })

  async function save(): Promise<boolean | Refusal> {
    const refusal = check(settings)
    if (refusal) return refusal
    if (!(await joined.read())) return false
    let replaceable: Values = {}
    return joined.store(async () => {
      const latest = read(widgets.current!.settings)
      const changed = Object.entries(settings).filter(([name, value]) => !isSame(value, stored[name]))
      const merged = changed.map(([name, value]) => ({
        name,
        ...joinedSetting(value, stored[name], latest[name], most),
      }))
      const isNewer = merged.some(({ name, clashes }) => clashes && !isSame(latest[name], replaceable[name]))
      if (!(await mayReplace(isNewer)) || !isOpen()) return false
      replaceable = latest
      const edited = Object.fromEntries(merged.map(({ name, value }) => [name, value]))
      return store(JSON.stringify({ ...latest, ...edited }))
    })
  }

  async function store(text: string): Promise<boolean> {
    const sent = JSON.stringify(settings)
    const { error_code } = await api.invoke('hostWebApp', 'post savesettings', {
      appid,
      apptype,
      settings: text,
    })
    if (error_code) {
      showFailed(Main_MultiLang.getLngStr('save_failed'))
      return false
    }
    showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
    shown = sent
    stored = read(text)
    // Meanwhile another widget may have been opened.
    if (isOpen()) widgets.current = { ...widgets.current!, settings: text }
    return true
  }

  return { settings, apptype, isChanged, save }
}
