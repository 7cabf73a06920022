import { connectedPlace, type Place } from '@/cloud/language/models/asking'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/**
 * The model with which an AI employee thinks beside answering: the one for its knowledge, the one for chatting, or any
 * that is connected.
 */
export function modelOf(office: Office, robotid: number): Place | undefined {
  const { kbset } = readSetting(office.store, 'dialog_prepare', robotid)
  const { aiset } = readSetting(office.store, 'dialog_process', robotid)
  return connectedPlace(office, kbset.aiset, aiset)
}
