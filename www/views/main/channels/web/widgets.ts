import { shallowReactive } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import type { Widget, WidgetSettings, WidgetType } from '@/contract/widgets'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showConfirm, showDone, showFailed, showLoadFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Settings_Web_MultiLang

/** The list of widgets, and the one that is being configured. */
export const widgets = shallowReactive({
  /** Filters the list; empty for both types. */
  type: '' as '' | `${WidgetType}`,
  rows: undefined as readonly Widget[] | undefined,
  current: null as WidgetSettings | null,
  /** Whether its pages stand there instead of the list. */
  configuring: false,
})

const takeList = newestAnswer()

/** Loads the list and tells whether that worked; a failure leaves the rows that are there. */
export async function loadWidgets(): Promise<boolean> {
  let loaded = true
  await takeList(api.invoke('hostWebApp', 'post list', { apptype: widgets.type }), (answer) => {
    loaded = answer.error_code === 0
    if (loaded) widgets.rows = answer.data?.list ?? []
  })
  return loaded
}

export async function reloadWidgets(): Promise<void> {
  if (!(await loadWidgets())) showLoadFailed()
}

export function filterWidgets(type: typeof widgets.type): void {
  widgets.type = type
  void reloadWidgets()
}

/** Adds a widget, or gives one another name. */
export async function saveWidget(
  widget: Widget | undefined,
  typed: { name: string; type: '' | `${WidgetType}` },
): Promise<boolean | Refusal> {
  const appname = typed.name.trim()
  if (!appname) return { field: 'name', text: getLngStr('web_9') }
  if (!widget && !typed.type) return { field: 'type', text: getLngStr('web_36') }
  const { error_code } = widget
    ? await api.invoke('hostWebApp', 'post rename', { appname, appid: widget.appid })
    : await api.invoke('hostWebApp', 'post create', { appname, apptype: typed.type || '0' })
  if (error_code) showFailed()
  else if (widget) showDone()
  return !error_code
}

export async function switchWidget({ appid, state }: Widget): Promise<void> {
  const { error_code } = await api.invoke('hostWebApp', 'post state', { appid, state: state === 0 ? 1 : 0 })
  if (error_code) showFailed()
  else showDone()
}

export function deleteWidget({ appid }: Widget): void {
  showConfirm('', getLngStr('web_43'), async () => {
    const { error_code } = await api.invoke('hostWebApp', 'post delete', { appid })
    if (error_code) showFailed()
  })
}

const takeSettings = newestAnswer()

/** Reads a widget and makes it the one that is configured; until then everything stays as it is. */
export async function openWidget({ appid }: Pick<Widget, 'appid'>, opened: () => void): Promise<void> {
  await takeSettings(api.invoke('hostWebApp', 'post get', { appid }), ({ error_code, data }) => {
    if (error_code) return showLoadFailed()
    widgets.current = data
    widgets.configuring = true
    opened()
  })
}

/** Reads the widget that is configured once more, and gives the code of a refusal; nothing where another one is by then. */
export async function readWidgetAgain(appid: string): Promise<number | undefined> {
  const { error_code, data } = await api.invoke('hostWebApp', 'post get', { appid })
  if (widgets.current?.appid !== appid) return undefined
  if (!error_code) widgets.current = data
  return error_code
}

/** Other windows change the list, and the widget that is configured here; `lose` is called once that is deleted. */
export async function followWidgets(lose: () => void): Promise<void> {
  void reloadWidgets()
  const appid = widgets.configuring && widgets.current?.appid
  if (appid && (await readWidgetAgain(appid)) === enumErrorCode.appid_error) lose()
}
