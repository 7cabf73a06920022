/*
 * Loads the general settings from the host and sends changed ones back, telling the agent each
 * time whether they were stored.
 */
import type { GeneralSettings } from '@/contract/personalSettings'
import { api } from '@/www/common/requests/api'
import { useInstantSettings } from '@/www/shared/settings/instantSettings'
import { showDone, showFailed } from '@/www/shared/prompts'

export function useGeneralSettings() {
  const settings = useInstantSettings<GeneralSettings>(async (changed) => {
    const stored = await api.invoke('hostMain', 'saveSettings', changed)
    if (stored) showDone()
    else showFailed()
    // The host's answer is passed on, so useInstantSettings learns the outcome as well.
    return stored
  })

  async function load(): Promise<boolean> {
    const loaded = await api.invoke('hostMain', 'getSettings')
    if (loaded) settings.load(loaded)
    // Null means that nothing could be loaded; the settings then stay untouched.
    return loaded !== null
  }

  return { ...settings, load }
}
