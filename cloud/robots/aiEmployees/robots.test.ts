/*
 * Runs one desk through the life of AI employees: adding, changing, setting, deleting and adding
 * again. mia makes the calls, while leo's window shows what the others are told. The steps build
 * on each other, and each new one is added only after the last was deleted, so the first entry of
 * the list is the one meant.
 */
import { expect, it } from 'vitest'
import { robotFaces } from '@/contract/robots'
import { startDesk } from '@/cloud/testing/startDesk'
import { shownRobot } from './robots'

it('keeps AI employees and their settings, tells every window their names, and takes all of one with it', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const form = { signature: 'Sofas', avatar: robotFaces[2]! }
  await call('hostRobotFlow', 'post base/add', { name: ' Sunny ', ...form })
  // The blanks around the first name were cut off, so this name is already taken.
  await expect(call('hostRobotFlow', 'post base/add', { name: 'Sunny', ...form })).rejects.toMatchObject({
    code: 1016,
  })
  const { list, reserves } = await call('hostRobotFlow', 'get base/list')
  expect(list).toMatchObject([{ name: 'Sunny', state: 1 }])
  const { id } = list[0]!
  expect(reserves).toEqual([id])
  expect(desk.as('leo').last('JSMain.updateJSConfig')).toMatchObject([
    { RobotList: [{ id, name: 'Sunny', avatar: expect.stringContaining(robotFaces[2]) }] },
  ])

  // An uploaded picture is accepted under the office's own address; one from another host is
  // refused below.
  const uploaded = `${desk.office.address}files/${'a'.repeat(32)}.png`
  await call('hostRobotFlow', 'post base/update', { id, name: 'Sunny', signature: '', avatar: uploaded })
  expect((await call('hostRobotFlow', 'get base/list')).list).toMatchObject([{ avatar: uploaded }])
  const elsewhere = { id, name: 'Sunny', signature: '', avatar: 'http://elsewhere.test/a.png' }
  await expect(call('hostRobotFlow', 'post base/update', elsewhere)).rejects.toThrow()

  const value = JSON.stringify({ kind: 1, configs: 'x', triggertype: 1, enabled: 1 })
  const setting = { robotid: id, paramname: 'advanced_third' as const }
  await call('hostRobotFlow', 'post param/set', { ...setting, paramvalue: value })
  expect(desk.as('leo').last('JSMain.settingsSaved')).toEqual([['advanced_third']])
  // The shape of the value is checked when it is saved: kind must not be a word.
  await expect(
    call('hostRobotFlow', 'post param/set', { ...setting, paramvalue: '{"kind":"seven"}' }),
  ).rejects.toThrow()
  const read = (robotid: number) =>
    call('hostRobotFlow', 'post param/get', { robotid, paramnames: ['advanced_third'] })
  expect((await read(id)).list).toMatchObject([{ paramname: 'advanced_third', paramvalue: value }])

  await call('hostRobotFlow', 'post base/del', { id })
  await expect(read(id)).rejects.toThrow()
  expect(desk.as('leo').last('JSMain.updateJSConfig')).toMatchObject([
    { RobotList: [], FormerRobotList: [{ id, name: 'Sunny' }] },
  ])
  // The trigger on deletion copied the name and the last picture into former_robots, where
  // shownRobot looks once robots has no such row.
  expect(shownRobot(desk.office, id)).toEqual({ name: 'Sunny', avatar: uploaded })
  // What visitors read of a new one is in its maker's language.
  await call('hostRobotFlow', 'post base/add', { name: 'Linh', ...form, lng: 'vi' })
  const [linh] = (await call('hostRobotFlow', 'get base/list')).list
  const spoken = { robotid: linh!.id, paramnames: ['dialog_process' as const] }
  const [process] = (await call('hostRobotFlow', 'post param/get', spoken)).list
  expect(JSON.parse(process!.paramvalue)).toMatchObject({ msgs: ['Xin lỗi, tôi chưa hiểu ý bạn.'] })
  // Makes room at the head of the list, which is ordered by id, for the next one.
  await call('hostRobotFlow', 'post base/del', { id: linh!.id })

  await call('hostRobotFlow', 'post base/add', { name: 'Next', ...form })
  const [next] = (await call('hostRobotFlow', 'get base/list')).list
  // Settings belong to one robot: nothing saved for Sunny shows up here.
  expect((await read(next!.id)).list).toEqual([])
})
