/*
 * Plays one story through the `hostLine` requests, with a LINE account "oak" and a Messenger page
 * "1001" that share a group. Mia sends the requests and Leo is the other agent, who gets the
 * notices. The steps build on each other: what is added first is then moved, deleted and finally
 * outlives an unbinding, so their order matters.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { MediaType } from '@/contract/materials'
import { bindAccount, unbindAccount } from '../accounts/accounts'
import { startDesk } from '@/cloud/testing/startDesk'

const { line, messenger } = accessway

it('keeps the media of each account apart, and the groups for all of them as long as one holds anything', async () => {
  const { office, as } = await startDesk({ agents: ['mia', 'leo'] })
  bindAccount(office, 0, { kind: line, appid: 'oak', appname: 'Oak' })
  bindAccount(office, 0, { kind: messenger, appid: '1001', appname: 'Elm' })
  const { call } = as('mia')

  const list = async (appid: string, contenttype: MediaType = 1, more: object = {}) => {
    const query = { appid, contenttype, groupid: 0, title: '', page: 1, size: 20, ...more }
    return (await call('hostLine', 'post medialist', query)).list
  }
  const titles = async (...query: Parameters<typeof list>) => (await list(...query)).map(({ title }) => title)
  const add = (appid: string, contenttype: MediaType, title: string, groupid = 0) =>
    call('hostLine', 'post addmedia', {
      appid,
      contenttype,
      groupid,
      title,
      content: `https://files.test/${title}`,
      thumburl: 'small',
    })
  const groups = async () => (await call('hostLine', 'post mediagroups', { appid: 'oak' })).groups

  await call('hostLine', 'post savemediagroup', { name: ' Sale ' })
  // Groups are shared, so the notice carries an empty appid instead of an account's.
  expect(as('leo').last('JSChannels.materialsChanged')).toEqual([''])
  const [{ id: sale } = { id: 0 }] = await groups()
  // No group has the id 99, so "gone" is stored with group 0.
  for (const [title, groupid] of [
    ['sofa', sale],
    ['table', 0],
    ['gone', 99],
  ] as const)
    await add('oak', 1, title, groupid)
  await add('oak', 2, 'film')
  await add('1001', 1, 'elsewhere', sale)
  expect([await titles('oak'), await titles('oak', 1, { groupid: sale }), await titles('1001')]).toEqual([
    ['gone', 'table', 'sofa'],
    ['sofa'],
    ['elsewhere'],
  ])
  expect(await list('oak', 2)).toEqual([
    expect.objectContaining({ content: 'https://files.test/film', thumburl: 'small', contenttype: 2 }),
  ])

  // The newest comes first, so the list is gone, table, sofa, and `slice(1)` leaves the last two.
  const [table, sofa] = (await list('oak')).slice(1)
  const sofaAlone = { appid: 'oak', contenttype: 1, ids: String(sofa!.id) } as const
  await call('hostLine', 'post movemedia', { ...sofaAlone, ids: `${table!.id},${sofa!.id}`, groupid: 0 })
  expect(await titles('oak', 1, { groupid: sale })).toEqual([])
  // Each override spoils one part of a request that would otherwise fit: the sofa is not in the
  // library of the other account or of the other type, and "unknown" is bound on no channel.
  for (const refused of [{ appid: '1001' }, { contenttype: 2 as const }, { appid: 'unknown' }])
    await expect(call('hostLine', 'post deletemedia', { ...sofaAlone, ...refused })).rejects.toThrow()
  await call('hostLine', 'post deletemedia', sofaAlone)
  expect(await titles('oak')).toEqual(['gone', 'table'])

  const removeGroup = () => call('hostLine', 'post delmediagroup', { id: sale })
  // Oak's sofa and table have left the group, but "elsewhere" is still in it and its page is still
  // bound.
  await expect(removeGroup()).rejects.toMatchObject({ code: 1028 })
  // Without the binding, the media of the page no longer count as holding the group.
  unbindAccount(office, 0, messenger, '1001')
  await removeGroup()
  expect(await groups()).toEqual([])
  bindAccount(office, 0, { kind: messenger, appid: '1001', appname: 'Elm' })
  // The material came back with its account, and deleting the group had set its `groupid` to 0 in
  // the meantime.
  expect(await list('1001')).toEqual([expect.objectContaining({ title: 'elsewhere', groupid: 0 })])
})
