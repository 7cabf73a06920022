/*
 * Checks that stored texts and typed values of settings turn into each other without loss.
 * Defaults go through `textOf` and back through `readText`; sample texts go through `settingIn`,
 * both those it can read and those that must fall back to the default. The last cases go the other
 * way, from a value through `settingRecord` to the exact text and owner that are saved.
 */
import { expect, it } from 'vitest'
import { canSave, settingIn, settingRecord, settings, type SettingName } from '.'
import { readText, textOf, type Setting } from './setting'

// Settings without a default are left out, as they have no value to write.
it.each(Object.entries<Setting>(settings).filter(([, { preset }]) => preset !== undefined))(
  'the default of %s can be saved and read again',
  (name, declared) => {
    // `canSave` doesn't fill in members from the default as `readText` does, so only this line
    // notices a default that lacks a required one.
    expect(canSave(name as SettingName, textOf(declared, declared.preset))).toBe(true)
    expect(readText(declared, textOf(declared, declared.preset))).toEqual(declared.preset)
  },
)

const tip = { default: 'Hello', en: 'Hello' }

it.each<[name: SettingName, text: string, value: unknown]>([
  ['evatauto', '0', 0],
  ['opofflineautoend', '"2"', 2],
  ['chatautoend', '{"web":"1","webtime":"720","third":"0","thirdtime":"10"}', { web: 1, webtime: 720 }],
  ['cwebfeatures', '{"filetransfer":1,"unknown":1}', { filetransfer: 1, viewhistory: 1 }],
  ['loginlimit', '{"enable":1}', { enable: 1, roles: [], trustips: [] }],
  ['evatset', JSON.stringify({ tip, sattags: '', unsattags: [tip] }), { sattags: [], unsattags: [tip] }],
  ['lmallot', '', []],
  [
    'callotform',
    JSON.stringify({ items: [{ label: tip, gid: '3', oid: 0 }], tip, enable: 1 }),
    { enable: 1 },
  ],
  ['dasecret', '123456', '123456'],
])('%s is read from what screens store: %s', (paramname, paramvalue, value) => {
  const read = settingIn([{ paramname, paramvalue }], paramname)
  // Records may hold more than the row names, such as members taken from the default; lists and
  // single values must match entirely.
  if (typeof value === 'object' && !Array.isArray(value)) expect(read).toMatchObject(value as object)
  else expect(read).toEqual(value)
})

it.each<[name: SettingName, text: string]>([
  ['cwebfeatures', ''],
  ['cwebfeatures', '[]'],
  ['cmundo', '{"enable":1,"timespan":181}'],
  ['chatautoend', '{"web":"1","webtime":"","third":"0","thirdtime":"10"}'],
  ['chattimeoutrmd', '{"enable":1,"time":null}'],
  ['cmpredict', 'yes'],
  ['evatset', '{"tip":{"en":"no default"}}'],
])('%s can’t be read from %s, so its default holds', (paramname, paramvalue) => {
  const declared: Setting = settings[paramname]
  expect(readText(declared, paramvalue)).toBeUndefined()
  // For `evatset`, which has no default, both sides are undefined.
  expect(settingIn([{ paramname, paramvalue }], paramname)).toEqual(declared.preset)
})

// Members come out in declared order: `timespan` is given first here, yet `enable` leads the text.
// A timespan of 500 fails to encode, so `textOf` writes it unchanged.
it.each([
  [settingRecord('cmundo', { timespan: 5, enable: 1 }), '{"enable":1,"timespan":5}'],
  [
    settingRecord('chatautoend', { web: 1, webtime: 20, third: 0, thirdtime: 10 }),
    '{"web":"1","webtime":"20","third":"0","thirdtime":"10"}',
  ],
  [settingRecord('lmallot', []), ''],
  [settingRecord('lmallot', [{ gid: 1, oid: 2 }]), '[{"gid":"1","oid":"2"}]'],
  [
    settingRecord('evatset', { tip: { default: 'Hi', vi: 'Chào', en: 'Hi' }, sattags: [] }),
    '{"tip":{"default":"Hi","vi":"Chào","en":"Hi"},"sattags":""}',
  ],
  // The service refuses it.
  [settingRecord('cmundo', { enable: 1, timespan: 500 }), '{"enable":1,"timespan":500}'],
])('$paramname is saved in the form that all its readers know', ({ lng, paramvalue }, text) => {
  expect([paramvalue, lng]).toEqual([text, 'none'])
})

it('names its owner where it isn’t the company’s', () => {
  expect(settingRecord('linekeywordswitch', 0, 'a1')).toMatchObject({ paramvalue: '0', op: 'a1' })
})
