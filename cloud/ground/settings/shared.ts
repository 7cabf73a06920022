import { settingText } from '@/contract/settings'
import type { SharedConfig } from '@/contract/sharedConfig'
import { toolsOf } from '../engines'
import type { Office } from '../../office'
import { readSetting } from './records'

type Keeper = Pick<Office, 'store' | 'secrets'>

/** The key is appended to the addresses of the company's own pages, so every window has it in the clear. */
export const accessKey = ({ store, secrets }: Keeper): string =>
  secrets.open(readSetting(store, 'dasecret')).key ?? ''

/** The settings by which every window goes, as its configuration names them. */
export function sharedSettings(office: Keeper): Partial<SharedConfig> {
  const { store } = office
  const { enable, timespan } = readSetting(store, 'cmundo')
  const provider = readSetting(store, 'tsprovider')
  return {
    CustomerFields: settingText('customerfields', readSetting(store, 'customerfields')),
    ChatMessageUndo: { enable: enable === 1, timespan },
    DataAccessPages: settingText('dapages', readSetting(store, 'dapages')),
    DataAccessSecret: accessKey(office),
    DataAccessSecretEnable: readSetting(store, 'dasecretenable'),
    ...(provider && { TransPovider: { channel: provider.channel, mode: provider.mode } }),
  }
}

/** Also tells what can be done with texts now: that hangs on a setting, too. */
export const announceSettings = (office: Office): void =>
  office.hub.toEveryone('JSMain.updateJSConfig', {
    ...sharedSettings(office),
    Tools: toolsOf(office.engines),
  })
