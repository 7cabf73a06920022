import type { Office } from '../office'
import { speakIn } from '@/cloud/robots/aiEmployees/phrases'
import { handOverWishes } from '@/cloud/robots/aiEmployees/skills'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/** Gives an AI employee of the sample company what it answers from, and the company's language. */
export function prepareRobot({ store }: Office, t: Words, robotid: number, base: string, fid = 0): void {
  speakIn(store, t('cn', 'en'), robotid)
  const { kbset } = readSetting(store, 'dialog_prepare', robotid)
  saveSetting(store, 'dialog_prepare', { kbset, kbs: [{ id: base, btype: '0' }], fid }, robotid)
  handOverWishes(store, robotid)
}
