/*
 * Checks how a full disk is told: one log line and one notice however much fails, then another
 * notice when there is room. Errors of other kinds must pass through the guarded log unchanged.
 */
import { tmpdir } from 'node:os'
import { expect, it } from 'vitest'
import { deskOf } from '@/cloud/company/agents/signIn'
import { Disk, refusalOf } from './disk'
import { startDesk } from '@/cloud/testing/startDesk'

it('tells of a full disk once, whatever it fails, and when there is room again', () => {
  const full = Object.assign(new Error('database or disk is full'), { code: 'SQLITE_FULL' })
  const told: boolean[] = []
  const lines: unknown[][] = []
  // `look` asks the real file system, so the temporary folder needs 20 MiB free for this test to
  // pass.
  const disk = new Disk(tmpdir(), (isFull) => told.push(isFull))
  const log = disk.guard({ error: (...line) => lines.push(line) })
  log.error('jobs', full)
  log.error('hostChat.sendText', full)
  log.error('hostChat.sendText', new Error('something else'))
  log.error('service.key was gone')
  // The second full-disk error falls within the minute of rest after the first and is dropped.
  expect(lines).toEqual([
    [expect.stringContaining('disk is full')],
    ['hostChat.sendText', new Error('something else')],
    ['service.key was gone'],
  ])
  expect(told).toEqual([true])
  disk.look()
  // The first look cleared `isFull`, so this one returns at once and tells nothing.
  disk.look()
  expect(told).toEqual([true, false])
  expect([refusalOf(full).code, refusalOf(new Error('something else')).code]).toEqual([1046, 1002])
})

it('takes back what an agent heard of a service that ended on a full disk', async () => {
  const { office, as } = await startDesk()
  // Nothing was full in this run, yet the refresh has to send `false` all the same.
  office.refresh(deskOf(office, as('mia').sid)!)
  expect(as('mia').last('JSMain.setDiskFull')).toEqual([false])
})
