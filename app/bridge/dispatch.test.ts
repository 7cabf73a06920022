/*
 * Sends requests through a running host and reads what comes back. Each test signs in on a login
 * page and waits for it to close, since the next `page()` is then the main window's.
 */
import { expect, it } from 'vitest'
import { startHost } from '../testing/startHost'

it('calls an entry point that takes no failure on success only', async () => {
  const { open, request } = await startHost()
  const { page } = await open()
  const login = page()
  login.send('hostLogin', 'login', request)
  await login.closed()
  const main = page()
  for (const paramname of ['unknown', 'lmallot']) {
    main.send('hostMessageSet', 'messageSetInit', [{ paramname }])
  }
  expect(await main.next('JSMessageSet.initCallback')).toEqual([[]])
})

it('tells that something failed of which no answer tells, unless the page did it by itself', async () => {
  const { open, request } = await startHost()
  const { page } = await open()
  const login = page()
  login.send('hostLogin', 'login', request)
  await login.closed()
  const main = page()
  main.send('hostChat', 'readMessages', { visitorid: 'nobody', seqid: -1 })
  main.send('hostChat', 'closeChat', 'nobody')
  expect(await main.next('JSMain.showFailed')).toEqual([])
  // `next` has already taken one push out, so one left here would mean that both failures were
  // told.
  expect(main.pushes.filter(([name]) => name === 'JSMain.showFailed')).toEqual([])
})
