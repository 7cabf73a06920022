/*
 * Handles the tools of the app center: which are installed, the accounts a company has at each,
 * and installing, changing and removing them. A tool is identified to the host by `apptype` and
 * `subtype`, and that pair also selects its fields from `toolFields`. `saveApp` checks a typed
 * account against the stored one before sending it, and gives a refusal with the field at fault,
 * or whether saving worked. None of the changes touch `kinds`, which only `loadKinds` replaces.
 */
import { shallowRef } from 'vue'
import { appType, MOST_APPS, toolFields, type InstalledApp } from '@/contract/appStore'
import { enumErrorCode } from '@/contract/enums'
import { isMask } from '@/contract/secrets'
import { Main_MultiLang } from '@/www/i18n/main'
import { AppCenter_MultiLang } from '@/www/i18n/main/channels/appCenter'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showConfirm, showErrorTip, showFailed, showLoadFailed, showSuccessTip } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import type { Tool } from './catalogue'

const text = AppCenter_MultiLang.getLngStr

/** A tool that is installed with an account. */
export type OutsideTool = Tool & { apptype: number; subtype: number }

/**
 * The subtype alone decides, and it narrows the type for the functions that take an `OutsideTool`.
 */
export const needsAccount = (tool: Tool): tool is OutsideTool => tool.subtype !== undefined

/**
 * Replaced as a whole, because a `shallowRef` doesn't notice changes inside its list.
 */
const kinds = shallowRef<{ apptype: number; state: number }[]>([])

/**
 * A tool without an `apptype` is never installed, and one that needs no account always is. For the
 * rest a reported pair must match, where `state` holds the subtype: type 2 with state 1 doesn't
 * install type 2, subtype 3.
 */
export const isInstalled = (tool: Tool): boolean =>
  tool.apptype !== undefined &&
  (!needsAccount(tool) ||
    kinds.value.some(({ apptype, state }) => apptype === tool.apptype && state === tool.subtype))

const take = newestAnswer()

/** Learns which tools are installed; a failure leaves those that are known. */
export const loadKinds = (): Promise<void> =>
  take(api.invoke('hostAppStore', 'get apptypes'), ({ error_code, data }) => {
    if (error_code) showLoadFailed()
    else kinds.value = data.list ?? []
  })

export async function loadApps({
  apptype,
  subtype,
}: OutsideTool): Promise<readonly InstalledApp[] | undefined> {
  const { error_code, data } = await api.invoke('hostAppStore', 'post apps', { apptype, subtype })
  // No apps give an empty list, a failure gives undefined, so callers can tell the two apart.
  if (!error_code) return data.list ?? []
  showLoadFailed()
  return undefined
}

/** The company's account at a tool while it is typed, by the names of `toolFields`. */
export type Account = Record<string, string>

/**
 * The table must have an entry for the pair; an `apptype` without a row would throw here.
 */
export const fieldsOf = ({ apptype, subtype }: OutsideTool): readonly string[] =>
  toolFields[apptype]![subtype]!

const labels: Record<string, string> = {
  token: 'token',
  access_token: 'Access_Token',
  bot_id: 'Bot_ID',
  apikey: 'APIKey',
  appid: 'AppID',
  secret: 'Secret',
}
/**
 * A field without a label gets the text for the address, and this is how `apiurl` is named.
 */
export const labelOf = (field: string): string => labels[field] ?? text('api_url')

/** An agent of one's own may be open to everybody. */
export const isOptional = (field: string): boolean => field === 'token'

/**
 * A new app has no settings and starts as an empty account.
 */
export const accountOf = (app?: InstalledApp): Account => JSON.parse(app?.settings ?? '{}') as Account

function refusalOf(tool: OutsideTool, account: Account, stored: Account): Refusal | undefined {
  const isAi = tool.apptype === appType.ai
  // Comes before the fields of the tool, so a missing name is told first.
  if (isAi && !account.appname) return { field: 'appname', text: text('name_empty') }
  // Finds the first empty field in the order of `toolFields`, passing over an empty `token`.
  const empty = fieldsOf(tool).find((field) => !account[field] && !isOptional(field))
  if (!empty) {
    const { apiurl, token } = account
    // A token that is still as stored may not go to another address: changing `apiurl` from A to B
    // with the token untouched asks for it again. An empty token is let through, as is a newly
    // typed one.
    const isOld = token && token === stored.token && apiurl !== stored.apiurl
    return isOld ? { field: 'token', text: Main_MultiLang.getLngStr('secret_again') } : undefined
  }
  return {
    field: empty,
    text: empty === 'apiurl' ? text('api_url_empty') : text('empty', labelOf(empty)),
  }
}

/** Installs an app of a tool, or changes one. */
export async function saveApp(
  tool: OutsideTool,
  app: InstalledApp | undefined,
  typed: Account,
): Promise<boolean | Refusal> {
  // What an account that a colleague has deleted showed of its secrets is none.
  const stored = accountOf(app)
  // A masked value is accepted only if it equals what this app has stored. For a new app `stored`
  // is empty, so each masked field is refused.
  const lost = fieldsOf(tool).find((field) => isMask(typed[field] ?? '') && typed[field] !== stored[field])
  if (lost) {
    // Clears the field in the caller's own object, so the form loses the mask and the secret has
    // to be typed again.
    typed[lost] = ''
    return { field: lost, text: text('empty', labelOf(lost)) }
  }
  const isAi = tool.apptype === appType.ai
  // AI accounts are sent just as typed; for the others each value is trimmed first, so one made of
  // spaces counts as empty in the check that follows.
  const account = isAi
    ? typed
    : Object.fromEntries(Object.entries(typed).map(([name, value]) => [name, value.trim()]))
  const refusal = refusalOf(tool, account, stored)
  if (refusal) return refusal
  // The subtype travels as `state`, and the whole account as JSON text, which `accountOf` can read
  // back. Only AI apps carry a name of their own; the others take the tool's title.
  const request = {
    apptype: tool.apptype,
    state: tool.subtype,
    appname: isAi ? account.appname! : tool.title,
    settings: JSON.stringify(account),
  }
  const { error_code } = app
    ? await api.invoke('hostAppStore', 'post update', { ...request, appid: app.appid })
    : await api.invoke('hostAppStore', 'post auth', request)
  if (!error_code) showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
  else if (error_code === enumErrorCode.limit_error) showErrorTip(text('limit'))
  else if (error_code === enumErrorCode.token_error) {
    // Names the secret to look at: Access_Token if the tool has such a field, otherwise APIKey for
    // AI tools and both names for the rest.
    const secret = fieldsOf(tool).includes('access_token')
      ? 'Access_Token'
      : isAi
        ? 'APIKey'
        : 'Secret / APIKey'
    showErrorTip(text('key_invalid', secret))
  } else showFailed(Main_MultiLang.getLngStr('save_failed'))
  return !error_code
}

/** Whether another app fits; tells it when none does. */
export function hasRoom(apps: readonly InstalledApp[]): boolean {
  // The limit applies to the list that is passed in, so with a limit of 5 a fifth app fits and a
  // sixth doesn't.
  if (apps.length < MOST_APPS) return true
  showErrorTip(text('limit'))
  return false
}

export const deleteApp = ({ appid }: InstalledApp): void =>
  showConfirm('', text('delete_question'), async () => {
    // Removes a single account by its `appid`, unlike `unloadTool`, which names the tool.
    const { error_code } = await api.invoke('hostAppStore', 'post unbind', { appid })
    if (error_code) showFailed(text('delete_failed'))
    else showSuccessTip(text('delete_done'))
  })

export const unloadTool = ({ apptype, subtype }: OutsideTool): void =>
  showConfirm('', text('unload_question'), async () => {
    // Sends no `appid`: the request is about the tool as a whole. The question comes first, and
    // its answer starts the request.
    const { error_code } = await api.invoke('hostAppStore', 'post unload', { apptype, subtype })
    if (error_code) showFailed(text('unload_failed'))
    else showSuccessTip(text('unload_done'))
  })
