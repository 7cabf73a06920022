import { randomBytes } from 'node:crypto'
import { answers } from '../../area'
import { saveAndTell, settingRecords } from './forPages'
import { saveSetting } from './records'
import { accessKey, announceSettings } from './shared'

/** Pages of the company's own, and the key by which they know the workbench. */
export const dockingOperations = answers('hostInfoDock', {
  infoDockInit: (desk, wanted) =>
    settingRecords(desk, wanted, { all: true }).map((record) =>
      record.paramname === 'dasecret' ? { ...record, paramvalue: accessKey(desk) } : record,
    ),

  saveSystemSettings: saveAndTell,

  saveDasecret(desk) {
    const { store, secrets } = desk
    // These characters can stand in an address as they are.
    const key = randomBytes(24).toString('base64url')
    store.write(() => {
      saveSetting(store, 'dasecret', secrets.seal({ key }))
      announceSettings(desk)
    })
    return key
  },
})
