/*
 * Signs an agent in and records an operation of theirs, then checks the rows that both leave
 * behind.
 */
import { expect, it } from 'vitest'
import { operationKind } from '@/contract/logs'
import { signIn } from '../agents/signIn'
import { startDesk } from '@/cloud/testing/startDesk'
import { recordOperation } from './operations'

it('keeps from where agents signed in, and from where they changed what', async () => {
  const desk = await startDesk()
  const { store } = desk.office
  const { id } = desk.as('mia')
  const request = { accountid: 100001, name: 'mia', password: desk.passwordOf('mia') }
  await expect(signIn(desk.office, { ...request, password: 'wrong' }, '8.8.8.8')).rejects.toThrow()
  await signIn(desk.office, request, '114.114.114.114')
  recordOperation(desk.office, id, operationKind.addGroup, { name: 'Sales' })

  const entries = store.all(store.query.selectFrom('sign_ins').selectAll().where('ip', '<>', ''))
  const place = '江苏南京'
  expect(entries).toMatchObject([
    { agentid: id, status: 1, ip: '114.114.114.114', iplocation: place, devicetype: 0 },
  ])
  // The operation is given no address. It takes that of the agent's newest sign-in, so signing in
  // has to come first.
  expect(store.all(store.query.selectFrom('operation_records').selectAll())).toMatchObject([
    { agentid: id, actiontype: 110, iplocation: `114.114.114.114 (${place})`, content: '{"name":"Sales"}' },
  ])
})
