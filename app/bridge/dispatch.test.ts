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
