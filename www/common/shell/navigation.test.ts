/*
 * Checks which addresses mayNavigate lets through, with lookalikes that carry the allowed host in
 * a longer name, the user part or the fragment.
 */
import { expect, it } from 'vitest'
import { mayNavigate } from './navigation'

it.each([
  ['http://127.0.0.1:7310/views/main/index?lng=cn', true],
  ['#section', true],
  ['https://help.example.com/a', true],
  ['http://127.0.0.1:7311/chat', false],
  ['https://example.com/', false],
  ['https://help.example.com.evil.net/', false],
  ['https://help.example.com@evil.net/', false],
  ['https://evil.net/#https://help.example.com/', false],
  ['ftp://help.example.com/', false],
  ['javascript:alert(1)//help.example.com', false],
  ['file:///etc/passwd', false],
  ['http://[', false],
])('navigation to %s: %s', (address, allowed) => {
  // The origin is passed in, so '#section' resolves against it and port 7311 counts as foreign.
  expect(mayNavigate(address, ['help.example.com'], 'http://127.0.0.1:7310')).toBe(allowed)
})
