import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { StartError } from '@/contract/startError'
import { readOptions, settle } from './options'

it.each([
  ['--address', 'https://desk.example', 'https://desk.example/'],
  ['--address', 'https://Desk.example:8443/', 'https://desk.example:8443/'],
  ['--address', 'none', ''],
  ['--address', 'http://127.0.0.1:7311/', undefined],
  ['--address', 'https://desk.example/chat', undefined],
  ['--address', 'https://mia:secret@desk.example/', undefined],
  ['--address', 'desk.example', undefined],
  ['--service', 'https://desk.example', 'https://desk.example/'],
  ['--service', 'http://localhost:7311', 'http://localhost:7311/'],
  ['--service', 'http://127.0.0.1:7311/', 'http://127.0.0.1:7311/'],
  ['--service', 'none', ''],
  ['--service', 'http://desk.example/', undefined],
  ['--service', 'http://127.0.0.1.desk.example/', undefined],
  ['--service', 'https://desk.example/?x', undefined],
] as const)('reads %s %s as %s', (option, text, address) => {
  const read = () => readOptions([option, text])[option === '--address' ? 'address' : 'service']
  if (address === undefined) expect(read).toThrow(StartError)
  else expect(read()).toBe(address)
})

it.each([
  ['6666', [], 'port 6666'],
  ['5999', [], 'port 6000'],
  ['5999', ['--serve'], undefined],
])('refuses --port %s with %j, where browsers open nothing', (port, more, told) => {
  const read = () => readOptions(['--port', port, ...more])
  if (told) expect(read).toThrow(told)
  else expect(read).not.toThrow()
})

it('keeps each address for later starts until it is "none"', () => {
  const folder = mkdtempSync(join(tmpdir(), 'options-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const start = (...args: string[]) => {
    const { address, service } = settle(readOptions(['--data', folder, ...args]))
    return [address, service]
  }
  expect(start()).toEqual(['', ''])
  start('--address', 'https://desk.example/')
  expect(start()).toEqual(['https://desk.example/', ''])
  start('--address', 'none')
  start('--service', 'https://team.example/')
  expect(start()).toEqual(['', 'https://team.example/'])
  expect(() => start('--address', 'https://desk.example/')).toThrow('--service none')
  expect(start('--serve')).toEqual(['', ''])
  expect(start('--service', 'none')).toEqual(['', ''])
})
