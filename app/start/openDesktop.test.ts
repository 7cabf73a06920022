import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Program } from '../program'
import { MachineSettings } from '../settings/machineSettings'
import { RecordingShell } from '../shell/recordingShell'
import { openDesktop } from './openDesktop'

let folder: string
let shell: RecordingShell
const quit = vi.fn<() => void>()
const said = vi.spyOn(console, 'log').mockImplementation(() => undefined)

const open = (platform: NodeJS.Platform) => {
  const program = new Program({
    folder,
    settings: new MachineSettings(folder),
    pages: folder,
    port: 0,
    service: 'http://127.0.0.1:1/',
    isOwnService: true,
    version: '1',
  })
  program.settings.language = 'en'
  return openDesktop(program, shell, quit, platform)
}

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'desktop-'))
  shell = new RecordingShell()
  quit.mockReset()
})
afterEach(() => rmSync(folder, { recursive: true }))

it('takes its taskbar identity on Windows and quits with the last window', async () => {
  await open('win32')
  expect(shell.asked).toEqual(['open login', 'setTaskbarIdentity Quorvanta'])
  expect(quit).not.toHaveBeenCalled()
  shell.windows[0]!.close()
  expect(quit).toHaveBeenCalledOnce()
})

it('keeps running on macOS without a window, says so, and activating it then opens none', async () => {
  await open('darwin')
  shell.activate()
  expect(shell.asked.at(-1)).toBe('login: bringToFront')
  shell.windows[0]!.close()
  const before = shell.asked.length
  shell.activate()
  expect(shell.asked).toHaveLength(before)
  expect(quit).not.toHaveBeenCalled()
  expect(said).toHaveBeenCalledWith(expect.stringContaining('Ctrl+C'))
})

it('has its menus on macOS, where Cmd+Q leads to the sign-out', async () => {
  await open('darwin')
  const titles = shell.menus.map(({ title, items }) => [
    title,
    ...items.map((item) => ('label' in item ? item.label : '-')),
  ])
  expect(titles).toEqual([
    ['Quorvanta', 'About Quorvanta', '-', 'Hide Quorvanta', 'Hide Others', 'Show All', '-', 'Log Out'],
    ['Edit', 'Undo', 'Redo', '-', 'Cut', 'Copy', 'Paste', 'Delete', 'Select All'],
  ])
  const quitItem = shell.menus[0]!.items.find((item) => 'accelerator' in item && item.accelerator === 'Cmd+Q')
  expect(quitItem).toMatchObject({ label: 'Log Out', click: expect.any(Function) })
  ;(quitItem as { click: () => void }).click()
  await vi.waitFor(() => expect(shell.asked.at(-1)).toBe('login: close'))
})
