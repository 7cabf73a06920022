/*
 * Installs, changes and removes apps through the calls of the app store, then looks at what is
 * stored and at the settings that depend on an app. What matters throughout is where secrets go:
 * answers carry masks, and a mask sent back stands for the stored secret as long as that secret
 * may still be used.
 */
import { expect, it } from 'vitest'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { connectedApp, openApp } from './apps'

/**
 * The pair of apptype and state picks the tool, and with it the names of the settings that are
 * kept.
 */
const coze = (appname: string, access_token: string) => ({
  apptype: 1,
  state: 1,
  appname,
  settings: JSON.stringify({ appname, access_token, bot_id: '7' }),
})
const baidu = (secret: string) => ({
  apptype: 2,
  state: 0,
  appname: 'Baidu',
  settings: JSON.stringify({ appid: 'b', secret }),
})

it('keeps up to three accounts of an AI tool, whose keys nobody gets to see', async () => {
  const { office, as } = await startDesk()
  const call = as('mia').call as (object: string, name: string, request: unknown) => Promise<never>
  const install = (name: string): Promise<{ model: { appid: string; settings: string } }> =>
    call('hostAppStore', 'post auth', coze(name, `token-of-${name}`))
  const { model } = await install('first')
  await install('second')
  await install('third')
  // The limit counts the apps of one apptype and state, and three are there by now.
  await expect(install('fourth')).rejects.toThrow('limit_error')
  expect(model.settings).not.toContain('token-of-first')

  // What comes back here is the mask; sending it along with the new name has to leave the stored
  // token as it was.
  const { access_token } = JSON.parse(model.settings) as { access_token: string }
  await call('hostAppStore', 'post update', { ...coze('renamed', access_token), appid: model.appid })
  expect(openApp(office, model.appid)).toMatchObject({ appname: 'renamed', access_token: 'token-of-first' })
  const stored = office.store.statement('SELECT * FROM installed_apps').all()
  expect(JSON.stringify(stored)).not.toContain('token-of')

  const connect = (robotid: number, appid: string) =>
    saveSetting(office.store, 'advanced_third', { kind: 1, configs: JSON.stringify({ appid }) }, robotid)
  connect(1, model.appid)
  connect(2, 'another')
  await call('hostAppStore', 'post unbind', { appid: model.appid })
  // A place is free again, so the limit isn't the reason: a new app has no stored secret that the
  // mask could stand for.
  await expect(call('hostAppStore', 'post auth', coze('kept', access_token))).rejects.toThrow('token_error')
  // Employee 1 loses the connection with the removed app. Employee 2 names an app that was not
  // among the removed ones and keeps it.
  expect([1, 2].map((robotid) => connectedApp(office.store, robotid))).toEqual([undefined, 'another'])
})

it('wants the token of an outside agent again for a new address', async () => {
  const { office, as } = await startDesk()
  const call = as('mia').call as (object: string, name: string, request: unknown) => Promise<never>
  const token = 'token-of-the-company'
  const own = (settings: object) => ({
    apptype: 1,
    state: 0,
    appname: 'own',
    settings: JSON.stringify(settings),
  })
  const { model }: { model: { appid: string; settings: string } } = await call(
    'hostAppStore',
    'post auth',
    own({ apiurl: 'https://agent.test', token }),
  )
  const { appid } = model
  const masked = JSON.parse(model.settings) as object
  const change = (given: object) =>
    call('hostAppStore', 'post update', { ...own({ ...masked, ...given }), appid })
  const apiurl = 'https://elsewhere.test'
  // JSON.stringify drops an undefined field, so the second try sends no token at all. Neither the
  // mask nor silence may carry the old token over to another address.
  for (const given of [{ apiurl }, { apiurl, token: undefined }])
    await expect(change(given)).rejects.toThrow('token_error')
  // Both refused changes left address and token as they were.
  expect(openApp(office, appid)).toMatchObject({ apiurl: 'https://agent.test', token })
  await change({ apiurl, token: 'typed-again' })
  expect(openApp(office, appid)).toMatchObject({ apiurl, token: 'typed-again' })
})

it('has one account of a translation tool, and translates by itself again once that is gone', async () => {
  const { office, as } = await startDesk()
  const call = as('mia').call as (object: string, name: string, request: unknown) => Promise<never>
  const first: { model: { appid: string } } = await call('hostAppStore', 'post auth', baidu('one'))
  // The second install reuses the first one's row, so whatever refers to its appid stays valid.
  expect(await call('hostAppStore', 'post auth', baidu('two'))).toMatchObject({
    model: { appid: first.model.appid },
  })
  expect(openApp(office, first.model.appid)).toEqual({ appid: 'b', secret: 'two' })

  // mode 0 matches the state of the installed tool, and a channel other than 0 marks it as in use;
  // both are needed for the reset below.
  saveSetting(office.store, 'tsprovider', { channel: 1, mode: 0, appid: first.model.appid })
  await call('hostAppStore', 'post unload', { apptype: '2', subtype: '0' })
  // The appid is gone as well, since the setting is written anew.
  expect(readSetting(office.store, 'tsprovider')).toEqual({ channel: 0, mode: 0 })
  expect(as('mia').last('JSMain.updateJSConfig')).toMatchObject([{ TransPovider: { channel: 0, mode: 0 } }])
  expect(as('mia').last('JSMain.settingsSaved')).toEqual([['tsprovider']])
})
