/*
 * Checks settings from the page's call down to the stored row: who may read and save them, what
 * counts as readable, what other windows are told, and how changes are undone or refused. Most
 * tests start a desk, call operations as a named agent, and then look at the answer, the messages
 * sent to windows or the store itself. The test of older rows works on a bare store in memory,
 * since it has to stop between two migrations.
 */
import { expect, it } from 'vitest'
import { enumErrorCode } from '@/contract/enums'
import { permissionCodes } from '@/contract/permissions'
import { isOfCompany, isSetting, settings, type SettingName } from '@/contract/settings'
import { textOf, type Setting } from '@/contract/settings/setting'
import { deskOf } from '@/cloud/company/agents/signIn'
import { Store } from '../store/store'
import { startDesk } from '@/cloud/testing/startDesk'
import { readSetting, saveSetting, storeText } from './records'
import { settingMigrations } from './schema'

// Goes through all declared settings, so a new one is covered as soon as it is declared. One
// without a right can be saved by nobody, which the last branch expects even for mia.
it('needs the right of each setting, whichever operation saves or reads it', async () => {
  const desk = await startDesk({ agents: { nobody: { rights: [] }, mia: {} } })
  const [nobody, mia] = [desk.as('nobody'), desk.as('mia')]
  for (const [name, { preset, right, open, fixed }] of Object.entries<Setting>(settings)) {
    if (!isSetting(name)) continue
    // Settings that aren't the company's need an owner: without one, mia's permitted saves would
    // fail with `param_error` instead of going through.
    const op = isOfCompany(name) ? undefined : 'a1'
    const refused = { code: 1013 }
    const read = nobody.call('hostMain', 'getSystemSettings', [{ paramname: name, op }])
    if (!open) await expect(read, name).rejects.toMatchObject(refused)
    // Without a preset there is no text at hand to save, so only reading is checked for such a
    // setting.
    if (preset === undefined) continue
    const paramvalue = textOf(settings[name], preset)
    const record = { paramname: name, paramvalue, lng: 'none', op }
    for (const object of ['hostMain', 'hostChat', 'hostSettings'] as const) {
      await expect(nobody.call(object, 'saveSettingWith', record), name).rejects.toMatchObject(refused)
    }
    const saved = mia.call('hostMain', 'saveSettingWith', record)
    if (right && !fixed) await saved
    else await expect(saved, name).rejects.toMatchObject(refused)
  }
})

it('keeps what is saved, refuses what can’t be read, and passes over what an earlier version left', async () => {
  // Mia lacks just this one right and can still save `cmundo`, which shows that the setting
  // doesn't hang on it.
  const others = permissionCodes.filter((code) => code !== 'k53')
  const desk = await startDesk({ agents: { mia: { rights: others }, leo: {} } })
  const { store } = desk.office
  const mia = desk.as('mia')
  const save = (paramvalue: string) =>
    mia.call('hostMain', 'saveSettingWith', { paramname: 'cmundo', paramvalue, lng: 'none' })
  const read = async () => (await mia.call('hostMain', 'getSystemSettings', [{ paramname: 'cmundo' }])).data
  expect(await read()).toEqual([])
  await save('{"enable":1,"timespan":"9"}')
  // The stored text keeps "9" as it was typed, while the configuration has the number 9. This
  // message goes to every window, mia's own included; `JSMain.settingsSaved` below leaves out the
  // agent who saved.
  expect(mia.last('JSMain.updateJSConfig')).toMatchObject([
    { ChatMessageUndo: { enable: true, timespan: 9 } },
  ])
  expect(desk.as('leo').last('JSMain.settingsSaved')).toEqual([['cmundo']])
  expect(mia.last('JSMain.settingsSaved')).toBeUndefined()
  await expect(save('{"enable":1')).rejects.toMatchObject({ code: 1001 })
  expect(await read()).toMatchObject([{ paramvalue: '{"enable":1,"timespan":"9"}' }])

  // Written straight to the store, past the checks of the operation, as an unreadable text could
  // have been left there. Pages then get no record at all, while `readSetting` falls back to the
  // default.
  storeText(store, { paramname: 'cmundo', paramvalue: '', lng: 'none' })
  expect(await read()).toEqual([])
  expect(readSetting(store, 'cmundo')).toEqual({ enable: 0, timespan: 2 })
})

it('says what it did before, once a change was undone', async () => {
  const { store } = (await startDesk()).office
  const failing = () => {
    saveSetting(store, 'cmundo', { enable: 1, timespan: 9 })
    // Reading within the change puts the new text among the kept ones. Unless the rollback cleared
    // them, the 9 would still be answered after the row is back to what it was.
    expect(readSetting(store, 'cmundo').timespan).toBe(9)
    throw new Error('full')
  }
  expect(() => store.write(failing)).toThrow('full')
  expect(readSetting(store, 'cmundo').timespan).toBe(2)
  // Here the outer `write` ends without an error and only the inner attempt is undone, so the kept
  // texts must be dropped for a partial rollback as well.
  store.write(() => store.attempt(failing))
  expect(readSetting(store, 'cmundo').timespan).toBe(2)
})

it('is answered with its default, or empty, to screens that count on every name', async () => {
  const mia = (await startDesk()).as('mia')
  const names = (...wanted: SettingName[]) => wanted.map((paramname) => ({ paramname }))
  // Nothing is stored for these names. Both operations read with `all`, so each name still gets a
  // record.
  const blocks = await mia.call(
    'hostPreventMalicious',
    'antiBlockInit',
    names('antiblockurl', 'anticaptchamode'),
  )
  expect(blocks.map(({ paramvalue }) => paramvalue)).toEqual(['[]', '0'])
  const { params } = await mia.call('hostChatForms', 'chatFormsInit', names('callotform'))
  expect(params).toMatchObject([{ paramname: 'callotform', paramvalue: '' }])
})

it('lets the company’s own pages know the workbench by a key that the database alone doesn’t tell', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const key = await mia.call('hostInfoDock', 'saveDasecret', { lng: 'none', paramname: 'dasecret' })
  expect(mia.last('JSMain.updateJSConfig')).toMatchObject([{ DataAccessSecret: key, DataAccessPages: '[]' }])
  // The row holds the sealed text; `infoDockInit` below puts the opened key in its place before it
  // answers.
  expect(readSetting(desk.office.store, 'dasecret')).not.toContain(key)
  const names = (['dasecretenable', 'dasecret', 'dapages'] as const).map((paramname) => ({ paramname }))
  const records = await mia.call('hostInfoDock', 'infoDockInit', names)
  expect(records.map(({ paramvalue }) => paramvalue)).toEqual(['0', key, '[]'])
})

it('stands apart for each account of a channel', async () => {
  const desk = await startDesk()
  const paramname = 'linekeywordswitch'
  await desk
    .as('mia')
    .call('hostMain', 'saveSettingWith', { paramname, paramvalue: '0', lng: 'none', op: '007' })
  const { store } = desk.office
  // Owners are compared as text, so "007" and "7" are two accounts. Only the first has a row with
  // 0; the others get the default 1.
  expect(['007', '7', 'a1'].map((appid) => readSetting(store, paramname, appid))).toEqual([0, 1, 1])
})

it('keeps the rows of earlier versions with their owners', () => {
  const store = new Store(':memory:')
  // Runs the first migration alone, so the rows below go into the table whose owners are still
  // integers.
  store.migrate(settingMigrations.slice(0, 1))
  const add = store.statement('INSERT INTO system_settings VALUES (?, ?, ?, ?)')
  add.run(0, 'cmpredict', '1', 'none')
  add.run(7, 'oleavereply', '{"meeting":"Soon","dining":"","rest":"","other":""}', 'none')
  // Now only the second one is left to run. It copies the rows into a text column, where 0 becomes
  // "0", the company's owner, and 7 becomes "7", which `readSetting` finds because it turns the
  // owner into text.
  store.migrate(settingMigrations)
  expect(readSetting(store, 'cmpredict')).toBe(1)
  expect(readSetting(store, 'oleavereply', 7).meeting).toBe('Soon')
  store.close()
})

it('refuses what rests on less than a colleague has stored by now, leaves nothing of it, and takes it once joined', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const [mia, leo] = [desk.as('mia'), desk.as('leo')]
  const record = (timespan: number) => ({
    paramname: 'cmundo' as const,
    paramvalue: `{"enable":1,"timespan":${timespan}}`,
    lng: 'none',
  })
  // Calls the operation through `joined`, with the number of the latest change that mia's page
  // knew.
  const saveJoined = (since: number, timespan: number) =>
    desk.operations.call(deskOf(desk.office, mia.sid), 'hostSelf', 'joined', [
      since,
      'hostMain',
      'saveSettingWith',
      [record(timespan)],
    ])
  const stored = () => readSetting(desk.office.store, 'cmundo')?.timespan

  const since = await mia.call('hostMain', 'latestChange')
  await saveJoined(since, 3)
  // Several settings of a block are saved one after the other.
  await saveJoined(since, 4)
  await leo.call('hostMain', 'saveSettingWith', record(5))
  // What names no number is stored as it comes, and hides nobody else's work.
  await mia.call('hostMain', 'saveSettingWith', record(6))
  // With `since` as S, mia's saves get S+1 and S+2, leo's S+3, and mia's next S+4. The last change
  // is her own, but the entry also keeps S+3 as the newest from another window, and that is above
  // S. The refusal comes within the write, so the 7 is undone and 6 stays.
  await expect(saveJoined(since, 7)).rejects.toMatchObject({ code: enumErrorCode.outdated_error })
  expect(stored()).toBe(6)
  // The number is now S+4, not below leo's S+3, so the same save passes.
  await saveJoined(await mia.call('hostMain', 'latestChange'), 8)
  expect(stored()).toBe(8)
})
