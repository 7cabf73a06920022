/*
 * Holds one shared offer of models and turns it into what a picker shows. `loadModels` fills
 * `models`, `modelGroups` sorts that into groups of entries, and `modelName` looks a stored choice
 * up among those entries. A choice and its entry meet through the text that `modelKey` makes, so
 * both must be built with it. Until the offer is loaded the groups have no entries.
 */
import { shallowReactive } from 'vue'
import { modelPlatforms, type ModelOffer, type OfferedModel } from '@/contract/models'
import type { ModelChoice } from '@/contract/settings/robots'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { api } from '@/www/common/requests/api'
import { platformName } from '../platforms'

/** The large models that can be chosen, and what holds until one is. */
export const models = shallowReactive<ModelOffer>({
  platforms: [],
  system: { platform: 0, model: '', ragpmt: '', chatpmt: '' },
  myservices: [],
})

export async function loadModels(): Promise<boolean> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'get param/aiplatform/list', {
    lng: RobotConfig_MultiLang.lng,
  })
  // Assigning into the same object keeps every importer on the live offer; after a failure the
  // former offer stays.
  if (error_code === 0) Object.assign(models, data)
  return error_code === 0
}

export const usualModel = (): ModelChoice => {
  const { platform, model } = models.system
  return { type: 0, platform, model }
}

interface Entry {
  id: string
  name: string
  choice: ModelChoice
}

/**
 * Missing parts count as 0 or empty, so `{}` gets the same key as type 0, platform 0 and no model.
 */
export const modelKey = ({ type = 0, platform = 0, model = '' }: ModelChoice): string =>
  `${type} ${platform} ${model}`

const entries = (type: 0 | 1, platform: number, list: readonly OfferedModel[]): Entry[] =>
  list.map(({ Value, Name }) => {
    // A model `{ Value: 'm', Name: '' }` of type 1 and platform 3 gets the id "1 3 m" and, having
    // no name, shows as "m" behind the platform.
    const choice = { type, platform, model: Value }
    return { id: modelKey(choice), name: `${platformName(platform)} / ${Name || Value}`, choice }
  })

/** Text that can't be read offers nothing. */
function ownModels(text: string): OfferedModel[] {
  try {
    return JSON.parse(text) as OfferedModel[]
  } catch {
    return []
  }
}

/** The models by where they come from; those of unknown platforms aren't offered. */
export function modelGroups(): { name: string; entries: Entry[] }[] {
  const { getLngStr } = RobotConfig_MultiLang
  const ready = models.platforms.filter(({ Platform }) => modelPlatforms[Platform])
  const own = models.myservices.filter(({ platform }) => modelPlatforms[platform])
  return [
    {
      name: getLngStr('models_ready'),
      entries: ready.flatMap(({ Platform, Models }) => entries(0, Platform, Models)),
    },
    ...(own.length
      ? [
          {
            name: getLngStr('models_own'),
            entries: own.flatMap(({ platform, models: list }) => entries(1, platform, ownModels(list))),
          },
        ]
      : []),
  ]
}

/** The chosen model as people know it; one that is gone shows as it is stored. */
export function modelName(choice: ModelChoice): string {
  const known = modelGroups()
    .flatMap((group) => group.entries)
    .find(({ id }) => id === modelKey(choice))
  const platform = platformName(choice.platform ?? 0)
  return known?.name ?? (platform ? `${platform} / ${choice.model ?? ''}` : '')
}
