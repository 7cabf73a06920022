import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'

/** Who asks a new AI employee for a person, or is angry, gets one at the first wish; a number alone is answered. */
export function handOverWishes(store: Store, robotid: number): void {
  const skills = readSetting(store, 'skills_config', robotid)
  saveSetting(store, 'skills_config', { ...skills, transfer: { enabled: 1, leftcontact: 0 } }, robotid)
}
