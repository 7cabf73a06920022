/*
 * Connects an AI employee to an app of an outside agent platform and keeps that connection as one
 * setting. `useOutsideAgent` returns a reactive object: `load` fetches the stored connection and
 * the installed apps, `save` and `cut` write to the service first and change `value` only once it
 * agreed. The app's id and name aren't kept apart but read out of the connection's `configs` text.
 */
import { computed, reactive, shallowRef } from 'vue'
import type { InstalledApp } from '@/contract/appStore'
import { settingIn, settingText, settingValue, type SettingValue } from '@/contract/settings'
import type { Flag } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { api } from '@/www/common/requests/api'
import { showConfirm, showLoadFailed, showSuccessTip } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { onSavedElsewhere } from '@/www/shared/settings/savedElsewhere'
import { openRobot } from './openRobot'

type Connection = SettingValue<'advanced_third'>
const paramname = 'advanced_third'

/** The platforms of outside agents under their codes. */
export function agentKind(kind = -1): string {
  const { getLngStr } = RobotConfig_MultiLang
  // Without a kind, -1 finds nothing in the list and the name is empty, as it is for any code
  // beyond 3.
  return [getLngStr('agent_0'), getLngStr('agent_1'), 'FastGPT', 'Dify'][kind] ?? ''
}

/** Text that can't be read names no app. */
function appIn({ configs = '{}' }: Connection): { appid?: string; appname?: string } {
  try {
    return JSON.parse(configs) as { appid?: string; appname?: string }
  } catch {
    return {}
  }
}

/** The outside agent of the open AI employee. */
export function useOutsideAgent() {
  // Read once, so later requests stay with this employee even when another one is opened; one must
  // be open at this point.
  const robotid = openRobot.value!.id
  const value = shallowRef<Connection>(settingValue(paramname, undefined))
  const apps = shallowRef<readonly InstalledApp[]>([])
  // Tells a list that is really empty from one that never arrived. Only with a loaded list may
  // `save` conclude that an app is gone.
  let hasApps = false
  const app = computed(() => appIn(value.value))

  // `reactive` unwraps the refs inside, so users read `agent.appid` without `.value`, while the
  // methods here set the refs themselves.
  const agent = reactive({
    value,
    apps,
    isConnected: computed(() => value.value.kind !== undefined),
    appid: computed(() => app.value.appid ?? ''),
    /** As the app is called today, or was when it was connected. */
    name: computed(
      () => apps.value.find(({ appid }) => appid === app.value.appid)?.appname ?? app.value.appname ?? '',
    ),

    async load(): Promise<boolean> {
      const [stored, installed] = await Promise.all([
        api.invoke('hostRobotFlow', 'post param/get', { robotid, paramnames: [paramname] }),
        api.invoke('hostRobotFlow', 'post appstore/apps', { apptype: 1 }),
      ])
      // A failure here doesn't fail the load: the name then comes from what was stored with the
      // connection.
      if (installed.error_code === 0) {
        apps.value = installed.data.list
        hasApps = true
      }
      if (stored.error_code === 0) value.value = settingIn(stored.data.list, paramname)
      return stored.error_code === 0
    },

    async save(appid: string | undefined, triggertype: Flag, enabled: Flag): Promise<true | Refusal> {
      const chosen = apps.value.find((one) => one.appid === appid)
      // The app may have been removed since it was connected.
      if (!appid || (hasApps && !chosen))
        return { field: 'appid', text: RobotConfig_MultiLang.getLngStr('outside_missing') }
      // The app's own settings are spread last, so a key that they share with `appid` or `appname`
      // wins.
      const given = chosen && {
        kind: chosen.state as Connection['kind'],
        configs: JSON.stringify({
          appid,
          appname: chosen.appname,
          ...(JSON.parse(chosen.settings || '{}') as object),
        }),
      }
      // With the same app, `false` is spread and adds nothing: `kind` and `configs` stay as stored
      // and only the trigger and the switch change. Another app replaces both.
      const changed = { ...value.value, ...(appid !== app.value.appid && given), triggertype, enabled }
      const record = { robotid, paramname, paramvalue: settingText(paramname, changed) } as const
      const { error_code } = await api.invoke('hostRobotFlow', 'post param/set', record)
      if (error_code !== 0) return { field: '', text: Main_MultiLang.getLngStr('string8') }
      value.value = changed
      showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
      return true
    },

    cut(): void {
      const { getLngStr } = RobotConfig_MultiLang
      showConfirm('', getLngStr('outside_cut_ask'), async () => {
        const { error_code } = await api.invoke('hostRobotFlow', 'post param/del', { robotid, paramname })
        if (error_code !== 0) return showLoadFailed()
        // Back to the value of a setting that was never stored, the same with which the agent
        // began.
        value.value = settingValue(paramname, undefined)
        showSuccessTip(getLngStr('outside_cut_done'))
      })
    },
  })
  onSavedElsewhere((isSaved) => {
    // Loads anew only when this very setting was saved; nobody waits for the result.
    if (isSaved(paramname)) void agent.load()
  })
  return agent
}
export type OutsideAgent = ReturnType<typeof useOutsideAgent>
