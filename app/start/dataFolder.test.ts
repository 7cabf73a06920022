import { chmodSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { StartError } from '@/contract/startError'
import { isInProfile, prepareDataFolder } from './dataFolder'

/** A folder that others can read, with one file. */
function openFolder(file: string): string {
  const folder = mkdtempSync(join(tmpdir(), 'data-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  writeFileSync(join(folder, file), '')
  chmodSync(folder, 0o755)
  return folder
}
const modeOf = (folder: string) => statSync(folder).mode & 0o777

it('shuts an older data folder to others, and leaves a folder as it is that holds other things', () => {
  const own = openFolder('machine.json')
  prepareDataFolder(own)
  expect(modeOf(own)).toBe(0o700)
  const shared = openFolder('letter.txt')
  expect(() => prepareDataFolder(shared)).toThrow(StartError)
  expect(modeOf(shared)).toBe(0o755)
})

it.each([
  ['C:\\Users\\mia\\AppData\\Local\\Quorvanta', true],
  ['c:\\users\\MIA', true],
  ['C:\\Users\\mia2\\data', false],
  ['C:\\data', false],
  ['D:\\Users\\mia\\data', false],
])('tells whether %s lies where Windows shuts others out', (folder, isPrivate) => {
  expect(isInProfile(folder, ['C:\\Users\\mia', undefined])).toBe(isPrivate)
})
