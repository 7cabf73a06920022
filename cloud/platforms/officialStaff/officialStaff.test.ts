/*
 * Checks the staff of official accounts from both ends: agents change the list through `hostWxMp`,
 * and `shownStaff` tells what a follower gets to see. The first case follows one entry from its
 * creation to the unbinding of its account, the second fills an account up to its limit.
 */
import { Readable } from 'node:stream'
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor } from '@/cloud/testing/visitors'
import { shownStaff } from '.'

it('keeps the staff of each official account, whom its followers see in place of the agents', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { office } = desk
  const { call, id } = desk.as('mia')
  // Two accounts, to show that neither staff nor followers of one reach the other.
  for (const appid of ['wx1', 'wx2']) bindAccount(office, 0, { kind: accessway.mp, appid, appname: appid })
  const { name } = await office.files.add(Readable.from([Buffer.from('picture')]), 'a.png', 100)
  const staff = { appid: 'wx1', kf_headimgurl: name, kf_nick: '小晴', operatorid: 0 }
  await call('hostWxMp', 'wechatAddCustom', staff)
  await expect(call('hostWxMp', 'wechatAddCustom', { ...staff, kf_headimgurl: '../a.png' })).rejects.toThrow(
    'param_error',
  )

  const [first] = (await call('hostWxMp', 'wechatGetCustom', { appid: 'wx1' })).Item2
  expect(first).toMatchObject(staff)
  const named = { id: first!.id, kf_account: first!.kf_account }
  // Both accounts are bound and the id exists, but under `wx1`: only the pairing is wrong.
  await expect(call('hostWxMp', 'wechatDelCustom', { ...named, appid: 'wx2' })).rejects.toThrow('data_error')
  // `operatorid` goes from 0, which is nobody, to mia; from here on the entry can be found by her
  // id.
  await call('hostWxMp', 'wechatUpdCustom', { ...staff, ...named, operatorid: id })
  // Leo made no change himself, so this shows that other agents are told too.
  expect(desk.as('leo').last('JSMain.listChanged')).toEqual(['officialStaff'])

  addVisitor(desk, 'omar', { accessway: accessway.mp, appid: 'wx1' })
  addVisitor(desk, 'lena', { accessway: accessway.mp, appid: 'wx2' })
  expect(shownStaff(office, 'omar', id)).toMatchObject({ name: '小晴' })
  // Lena writes to `wx2`, where nobody stands for mia.
  expect(shownStaff(office, 'lena', id)).toBeUndefined()
  unbindAccount(office, id, accessway.mp, 'wx1')
  expect(shownStaff(office, 'omar', id)).toBeUndefined()
  await expect(call('hostWxMp', 'wechatGetCustom', { appid: 'wx1' })).rejects.toThrow('appid_error')
})

it('refuses more staff than WeChat takes', async () => {
  const desk = await startDesk()
  const { office } = desk
  bindAccount(office, 0, { kind: accessway.mp, appid: 'wx1', appname: 'wx1' })
  const { name } = await office.files.add(Readable.from([Buffer.from('picture')]), 'a.png', 100)
  const add = () =>
    desk.as('mia').call('hostWxMp', 'wechatAddCustom', {
      appid: 'wx1',
      kf_headimgurl: name,
      kf_nick: '小晴',
      operatorid: 0,
    })
  // One after another, so that each call counts the rows of those before it: the hundredth still
  // fits, the next one is refused.
  for (let count = 0; count < 100; count++) await add()
  await expect(add()).rejects.toThrow('limit_error')
})
