import type { InstalledApp } from '@/contract/appStore'
import type { SettingValue } from '@/contract/settings'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_extendfunction_MultiLang } from '@/www/i18n/main/settings/dialogue/extendfunction'
import { api } from '@/www/common/requests/api'

export type Provider = NonNullable<SettingValue<'tsprovider'>>
type Which = Pick<Provider, 'channel' | 'mode'>

const APP = 1
const tools = ['tspovider_st_bd', 'tspovider_st_gg', 'tspovider_st_dp'] as const

/** Who can translate: the service itself, or a kind of installed tool. */
export interface Line extends Which {
  name: string
  /** Its app is no longer installed. */
  gone?: boolean
}

/** The translation tools that the company has installed; none when they can't be told. */
export async function installedTools(): Promise<InstalledApp[]> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'post appstore/apps', { apptype: 2 })
  return error_code === 0 ? (data.list ?? []).toSorted((a, b) => a.state - b.state) : []
}

const isSame = (a: Partial<Which>, b: Which) => a.channel === b.channel && a.mode === b.mode

/** The lines to choose from, with the chosen one though its app may be gone. */
export function translationLines(apps: readonly InstalledApp[], chosen: Partial<Which>): Line[] {
  const lineOf = (mode: number): Line => ({
    channel: APP,
    mode: mode as Provider['mode'],
    name: Main_MultiLang.getLngStr(tools[mode]!),
  })
  const builtIn = Settings_extendfunction_MultiLang.getLngStr('extendfun_36')
  const installed = new Set(apps.map(({ state }) => state))
  const lines: Line[] = [{ channel: 0, mode: 0, name: builtIn }, ...[...installed].map(lineOf)]
  const isGone = chosen.channel === APP && !lines.some((line) => isSame(chosen, line))
  return isGone ? [...lines, { ...lineOf(chosen.mode!), gone: true }] : lines
}

/** The setting for a line; a tool works with the account of the first app of its kind. */
export function providerOf({ channel, mode }: Which, apps: readonly InstalledApp[]): Provider {
  const app = channel === APP ? apps.find(({ state }) => state === mode) : undefined
  return { channel, mode, appid: app?.appid }
}
