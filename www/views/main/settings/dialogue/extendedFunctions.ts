/*
 * Builds the edit blocks for the conversation functions on top of one set of named settings. The
 * block for the translation provider also depends on `apps`, which is read apart from the
 * settings: its check looks there for the chosen line, and its finish takes the account from
 * there. The other blocks need nothing but their own values.
 */
import { shallowRef } from 'vue'
import type { InstalledApp } from '@/contract/appStore'
import { Settings_extendfunction_MultiLang } from '@/www/i18n/main/settings/dialogue/extendfunction'
import { useChangedList } from '@/www/shared/settings/changedLists'
import type { EditBlock } from '@/www/shared/settings/editBlock'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'
import { installedTools, providerOf, translationLines, type Provider } from './translationLines'

const LONGEST = 180

/** What agents and visitors can do in a conversation, as the company settles it. */
export function useExtendedFunctions() {
  const { getLngStr } = Settings_extendfunction_MultiLang
  const settings = useNamedSettings()

  const apps = shallowRef<readonly InstalledApp[]>([])
  // `installedTools` gives an empty list for an answer with an error code, so such an answer
  // clears `apps` rather than keeping the earlier ones.
  const readApps = async () => void (apps.value = await installedTools())
  useChangedList('apps', readApps)
  const provider: EditBlock<Partial<Provider>> = settings.block('tsprovider', {
    blank: {} as Provider,
    check({ channel, mode }) {
      if (channel === undefined) return { field: 'line', text: getLngStr('extendfun_41') }
      // Only a chosen line can be marked `gone`. With apps of states 0 and 1 installed, channel 1
      // with mode 2 is added as gone and refused, while mode 1 passes.
      const line = translationLines(apps.value, { channel, mode }).find(({ gone }) => gone)
      return line && { field: 'line', text: getLngStr('extendfun_42') }
    },
    // The app id is looked up anew on saving, so it belongs to an app in the current list; the
    // built-in line gets none.
    finish: ({ channel, mode }) => providerOf({ channel, mode }, apps.value),
  })

  const recall = settings.block('cmundo', {
    // The range is checked before the fraction is cut off: 180.5 and 0.5 are refused, while 1.9
    // passes and is stored as 1. A value that is not a number fails both comparisons and is
    // refused too.
    check: ({ timespan }) =>
      timespan >= 1 && timespan <= LONGEST
        ? undefined
        : { field: 'timespan', text: getLngStr('extendfun_45') },
    finish: ({ enable, timespan }) => ({ enable, timespan: Math.trunc(timespan) }),
  })

  return {
    provider,
    apps,
    detection: settings.block('lngdetect', {
      finish: ({ enable, deflang, otherlang }) => ({
        enable,
        deflang,
        // A language of the company's own choice holds on every channel.
        otherlang: deflang === 'auto' ? otherlang : undefined,
      }),
    }),
    features: settings.block('cwebfeatures'),
    recall,
    instant: settings.instant(['cmpredict', 'cmfastsave']),

    load(): Promise<boolean> {
      // An app's line shows by the name of its kind, so nothing waits for the apps.
      void readApps()
      return settings.load()
    },
  }
}
