/*
 * Puts four sign-ins at chosen moments into a test desk and looks them up the way pages do, by
 * day, agent, status and page. Operation records come about through real calls that add a group
 * and a role, and are then searched. The last test exports the same sign-ins and reads the
 * workbook back.
 */
import { expect, it } from 'vitest'
import type { LoginLogFilter } from '@/contract/logs'
import { deskOf } from '../agents/signIn'
import { rowsOf } from '@/cloud/testing/rowsOf'
import { startDesk } from '@/cloud/testing/startDesk'
import { recordFact } from '.'

const DAY = 86_400_000
/**
 * Without a zone these texts are read as local time, so the moments and the bounds of the day
 * agree in whatever zone the tests run.
 */
const now = new Date('2026-03-02T10:00:00').getTime()
const days = { timebeginString: '2026-03-02', timeendString: '2026-03-02' }
const today = {
  timebegin: new Date('2026-03-02T00:00:00').getTime(),
  timeend: new Date('2026-03-02T23:59:59').getTime(),
}

async function openDesk() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const [mia, leo] = [desk.as('mia'), desk.as('leo')]
  const { store } = desk.office
  // The counts below are of the four rows that follow, so sign-ins already there have to go.
  store.statement('DELETE FROM sign_ins').run()
  // `recordFact` takes the time from the clock, so each row gets a clock that stands at its own
  // moment.
  const sign = (agentid: number, time: number, status: number) =>
    recordFact({ store, clock: { ...desk.clock, now: () => new Date(time) } }, 'sign_ins', agentid, {
      status,
      ip: '8.8.8.8',
      iplocation: '美国',
      devicetype: 0,
    })
  sign(mia.id, now - DAY, 1)
  sign(mia.id, now, 1)
  sign(leo.id, now + 1, 3)
  // This is 23:59:59.999, which is found only because the last second counts whole.
  sign(mia.id, today.timeend + 999, 1)
  return { desk, mia, leo }
}

it('finds sign-ins by whole days, agents and status, the newest first and page by page', async () => {
  const { mia, leo } = await openDesk()
  const find = async (search: LoginLogFilter['search'], page = 1, size = 20) => {
    const query = { ...days, ...today, search, page, size }
    const { list, count } = await mia.call('hostSettings', 'logGetLoginLogData', query)
    return [count, list.map(({ operatorid }) => operatorid)]
  }
  expect(await find({ status: '-1' })).toEqual([3, [mia.id, leo.id, mia.id]])
  // Page 2 of size 2 skips two of the three rows and leaves the oldest; the count stays that of
  // all matches. An empty list of agents means everyone.
  expect(await find({ operatorids: [] }, 2, 2)).toEqual([3, [mia.id]])
  expect(await find({ operatorids: [String(leo.id)] })).toEqual([1, [leo.id]])
  expect(await find({ status: '3' })).toEqual([1, [leo.id]])
  // The text '0' is a status like the others and must not be taken for a missing filter.
  expect(await find({ status: '0' })).toEqual([0, []])
})

it('finds operation records by who did what', async () => {
  const { mia, leo } = await openDesk()
  await mia.call('hostOperators', 'oprsAddGroup', { name: 'Sales' })
  await leo.call('hostRoles', 'roleAddRole', { rolename: 'Guest', permission: '' })
  const find = async (narrowed: { oid?: string; actiontype?: string }) => {
    const query = { ...today, page: 1, size: 20, ...narrowed }
    const { list } = await mia.call('hostSettings', 'logGetOperateRecordsData', query)
    return list.map(({ actiontype, content }) => [actiontype, content])
  }
  const [role, group] = [
    [113, '{"name":"Guest"}'],
    [110, '{"name":"Sales"}'],
  ]
  expect(await find({})).toEqual([role, group])
  expect(await find({ oid: String(mia.id) })).toEqual([group])
  expect(await find({ oid: '', actiontype: '113' })).toEqual([role])
})

it('writes the sign-ins into a workbook with the words and places of the screen, or tells that there are none', async () => {
  const { desk, mia } = await openDesk()
  const sheet = {
    name: 'Log',
    status: ['off', 'on', 'away', 'busy', 'hidden'],
    devicetype: ['PC'],
    title: {
      operatorname: 'Agent',
      createtime: 'Time',
      status: 'Status',
      iplocation: 'IP',
      devicetype: 'Device',
    },
  }
  const write = (search: object) =>
    desk.operations.call(deskOf(desk.office, mia.sid), 'hostSelf', 'exportSignIns', [
      { ...sheet, data: { ...days, ...today, search } },
      'en',
    ])
  // Status 3 picks the fourth word, 'busy'. The cell reads back as the local wall-clock time in
  // UTC, without the extra millisecond, and the stored place appears in English.
  expect(await rowsOf(Buffer.from((await write({ status: '3' })) as string, 'base64'))).toEqual([
    ['Agent', 'Time', 'Status', 'IP', 'Device'],
    ['leo', new Date(Date.UTC(2026, 2, 2, 10)), 'busy', '8.8.8.8 (United States)', 'PC'],
  ])
  await expect(write({ status: '4' })).rejects.toMatchObject({ code: 2 })
})
