/*
 * Checks that secrets come back from their sealed text with the same key file, reach pages as
 * masks and stay out of the log. The tests on `Secrets` take a key file in a fresh temporary
 * folder from `open`, so none of them shares a key or a memory of seen secrets with another.
 * `maskSecret` is also checked by itself, at the lengths around which its masks change.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { maskSecret } from '@/contract/secrets'
import { Secrets } from './secrets'

function open() {
  const folder = mkdtempSync(join(tmpdir(), 'secrets-'))
  onTestFinished(() => rmSync(folder, { recursive: true, force: true }))
  const file = join(folder, 'key')
  return { secrets: new Secrets(file), file }
}

/**
 * Has characters that `encodeURIComponent` rewrites, so its plain and encoded forms differ. The
 * piece `very` is the same in both, which makes it the mark to search for.
 */
const token = '123456789:a+very/secret=token'

it('answers masks, and keeps a secret whose mask comes back', () => {
  const { secrets, file } = open()
  const sealed = secrets.seal({ token, pin: '1234' })
  expect(sealed).not.toContain('very')
  const masks = secrets.masked(sealed)
  expect(masks).toEqual({ token: `123${'*'.repeat(token.length - 6)}ken`, pin: '********' })

  // The token goes back as its own mask and so stays; `pin` differs from its mask and `key` is
  // new, so both count as typed.
  const changed = secrets.change(sealed, { ...masks, pin: '5678', key: 'new' })
  expect(new Secrets(file).open(changed)).toEqual({ token, pin: '5678', key: 'new' })
  expect(secrets.open(secrets.change(changed, { pin: '' }))).toEqual({ token, pin: '', key: 'new' })
  expect(() => secrets.change('', masks)).toThrow('token_error')
  // What was typed for one address doesn't go to another.
  expect(() => secrets.change(sealed, { ...masks, pin: '5678' }, true)).toThrow('token_error')
  expect(secrets.open(secrets.change(sealed, { token: 'new', pin: '' }, true))).toEqual({
    token: 'new',
    pin: '',
  })
  // Another machine's key opens nothing, and the service goes on.
  expect(open().secrets.open(sealed)).toEqual({})
  expect(readFileSync(file)).toHaveLength(32)
})

it.each([
  ['', ''],
  ['sesame-opens-it', '********'],
  ['sesame-opens-it!', 'se************t!'],
  ['a-key-of-thirty-two-letters-0123', 'a-ke************************0123'],
])('shows of "%s" at most a quarter: "%s"', (secret, mask) => expect(maskSecret(secret)).toBe(mask))

it('leaves no secret in the log, neither in messages nor in errors and the addresses they name', () => {
  const { secrets } = open()
  const lines: unknown[] = []
  const log = secrets.guard({ error: (...parts) => void lines.push(...parts) })
  // Called for its side effect: sealing remembers the token, and the guard made above looks that
  // up at each call.
  secrets.seal({ token })
  const harmless = new Error('no network')
  log.error(
    `calling ${token}`,
    new Error('failed', { cause: { url: `https://x.test/${encodeURIComponent(token)}` } }),
  )
  log.error('again', harmless)
  expect(lines).toHaveLength(4)
  expect(lines.map(String).join()).not.toContain('very')
  // An error that holds no secret is handed on as the same object, not as its text.
  expect(lines[3]).toBe(harmless)
})
