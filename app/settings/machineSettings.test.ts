import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { MachineSettings } from './machineSettings'

vi.mock('node:fs', async (original) => {
  const fs = await original<typeof import('node:fs')>()
  return { ...fs, renameSync: vi.fn<typeof renameSync>(fs.renameSync) }
})

let folder: string
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'settings-'))
})
afterEach(() => rmSync(folder, { recursive: true }))

const signIn = (name: string, mark: string) => ({ accountid: 1, name, password: `secret of ${mark}`, mark })

it('tells the first sign-ins at each start until their passwords change, whichever founding succeeded', async () => {
  const settings = new MachineSettings(folder)
  await settings.keepFirstSignIns([signIn('admin', 'lost')])
  await settings.keepFirstSignIns([signIn('admin', 'a'), signIn('mia', 'b')])
  const renamed = [
    { name: 'boss', mark: 'a' },
    { name: 'mia', mark: 'b' },
  ]
  const told = [
    { accountid: 1, name: 'boss', password: 'secret of a' },
    { accountid: 1, name: 'mia', password: 'secret of b' },
  ]
  expect(settings.firstSignIns(renamed)).toEqual(told)
  const later = new MachineSettings(folder)
  expect(later.firstSignIns(renamed)).toEqual(told)
  expect(later.firstSignIns([{ name: 'boss', mark: 'changed' }, renamed[1]!])).toEqual([told[1]])
})

it('takes a new key in place of a damaged one', async () => {
  const login = { accountid: 1, name: 'mia', password: 'open sesame' }
  const before = new MachineSettings(folder)
  before.rememberLogin(login)
  await before.keepFirstSignIns([{ ...login, mark: 'of mia' }])
  writeFileSync(join(folder, 'machine.key'), 'damaged')
  const settings = new MachineSettings(folder)
  expect(settings.loginPage.recentLogins).toEqual([{ ...login, password: '' }])
  expect(settings.firstSignIns([{ name: 'mia', mark: 'of mia' }])).toEqual([])
  settings.rememberLogin(login)
  expect(new MachineSettings(folder).loginPage.recentLogins).toEqual([login])
})

it('remembers while another program holds its file, and writes as soon as it may', async () => {
  const settings = new MachineSettings(folder)
  const held = () => {
    throw Object.assign(new Error('held'), { code: 'EPERM' })
  }
  vi.mocked(renameSync).mockImplementationOnce(held).mockImplementationOnce(held)
  settings.rememberLogin({ accountid: 1, name: 'mia', password: '' })
  expect(new MachineSettings(folder).loginPage.recentLogins).toEqual([])
  await vi.waitFor(() =>
    expect(new MachineSettings(folder).loginPage.recentLogins).toMatchObject([{ name: 'mia' }]),
  )
})

it('keeps the sign-ins of each service, with what agents chose there, to itself', () => {
  const mia = { accountid: 100001, name: 'mia', password: 'open sesame' }
  const omar = { accountid: 100001, name: 'omar', password: '' }
  const chosen = { autoLogin: 1, remberpwd: 1, agree: 1 } as const
  const team = 'https://desk.example/'
  const own = new MachineSettings(folder)
  own.rememberLogin(mia)
  own.rememberChoices(chosen)

  const atTeam = new MachineSettings(folder, team)
  expect(atTeam.loginPage).toEqual({ recentLogins: [], autoLogin: 0, remberpwd: 1, agree: 0 })
  atTeam.rememberLogin(omar)
  expect(new MachineSettings(folder, team).loginPage.recentLogins).toEqual([omar])
  atTeam.forgetLogin(100001)
  expect(new MachineSettings(folder, team).loginPage.recentLogins).toEqual([])
  expect(new MachineSettings(folder, 'https://other.example/').loginPage.recentLogins).toEqual([])
  expect(new MachineSettings(folder).loginPage).toEqual({ recentLogins: [mia], ...chosen })
})
