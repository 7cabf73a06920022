/*
 * Plays the widget calls of agents against a desk that each test starts for itself. The first test
 * follows widgets through listing, switching and deletion, the second follows settings through
 * saving and reading.
 */
import { expect, it } from 'vitest'
import type { WidgetSettings } from '@/contract/widgets'
import { startDesk } from '../testing/startDesk'

it('keeps the widgets of a company, of which one always stays', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const list = async (apptype: '' | 0 | 1 = '') =>
    (await call('hostWebApp', 'post list', { apptype })).list.map(({ appname }) => appname)
  await call('hostWebApp', 'post create', { appname: 'Shop', apptype: 0 })
  // The clock moves so that the two widgets aren't made at the same moment.
  desk.clock.pass(1)
  await call('hostWebApp', 'post create', { appname: 'Mail', apptype: 1 })
  // 'test' was there before anything was created: a desk starts with one widget, of type 0.
  expect([await list(), await list(0), await list(1)]).toEqual([
    ['test', 'Shop', 'Mail'],
    ['test', 'Shop'],
    ['Mail'],
  ])
  // Mia made the widgets, yet Leo's window hears of it too.
  expect(desk.as('leo').last('JSChannels.accountsChanged')).toEqual([100])

  const [main, shop] = (await call('hostWebApp', 'post list', { apptype: '' })).list
  // The first widget in the list is the one that stays, so deleting it is refused.
  await expect(call('hostWebApp', 'post delete', { appid: main!.appid })).rejects.toThrow('appid_error')
  await call('hostWebApp', 'post state', { appid: shop!.appid, state: 1 })
  // A widget that is switched off keeps its place in the list; only deletion takes it out.
  expect((await call('hostWebApp', 'post list', { apptype: 0 })).list[1]).toMatchObject({ state: 1 })
  await call('hostWebApp', 'post delete', { appid: shop!.appid })
  expect(await list()).toEqual(['test', 'Mail'])
  await expect(call('hostWebApp', 'post get', { appid: shop!.appid })).rejects.toThrow('appid_error')
})

it('gives every widget all settings that pages count on, and keeps those that they do not know', async () => {
  const { call } = (await startDesk()).as('mia')
  await call('hostWebApp', 'post create', { appname: 'Mail', apptype: 1 })
  const [plugin, link] = (await call('hostWebApp', 'post list', { apptype: '' })).list
  const read = async (appid: string) => {
    const { settings, ...widget }: WidgetSettings = await call('hostWebApp', 'post get', { appid })
    return { ...widget, settings: JSON.parse(settings) as Record<string, unknown> }
  }
  // Nothing was saved yet, so these values come from the presets of each type. The link's title is
  // built from the company's name, 'test'.
  expect((await read(plugin!.appid)).settings).toMatchObject({ themecolor: '#0B8276', winsize: 3 })
  expect((await read(link!.appid)).settings).toMatchObject({ title: '{"default":"test"}' })

  const { appid } = link!
  const save = (settings: string, apptype: 0 | 1 = 1) =>
    call('hostWebApp', 'post savesettings', { appid, apptype, settings })
  await save('{"themecolor":"red","later":[1]}')
  // Three refusals: a list is JSON but no record, '{' is no JSON at all, and type 0 isn't the type
  // of this link widget.
  for (const attempt of [save('[]'), save('{'), save('{}', 0)])
    await expect(attempt).rejects.toThrow('param_error')
  // `later` is unknown to the presets and still comes back, while `sound` was never saved and is
  // filled in.
  expect((await read(appid)).settings).toMatchObject({ themecolor: 'red', later: [1], sound: 1 })
})
