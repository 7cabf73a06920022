/*
 * Checks that a request survives the round trip: `sentFor` splits a declared name and its data
 * into the operation and what it passes on, and `nameOf` must rebuild both from that.
 */
import { expect, it } from 'vitest'
import { nameOf, sentFor, type PassedRequest } from './requestNames'

// The fourth entry is needed only where data changes on its way: a `get` carries it as address
// parameters, so the number 100 comes back as '100'. Without it the data must arrive as it was
// given.
it.each<[name: string, data: unknown, request: PassedRequest, arriving?: unknown]>([
  ['post appstore/apps', { apptype: 2 }, { api: 'appstore/apps', data: { apptype: 2 } }],
  ['post_withauth Sensitive:delete', [1, 2], { api: 'delete', data: [1, 2], route: 'Sensitive' }],
  ['post quickbutton:litelist', undefined, { api: 'litelist', data: undefined, route: 'quickbutton' }],
  ['get baseinfo', undefined, { api: 'baseinfo' }],
  [
    'get automation:third/list',
    { kind: 100, name: '?&=' },
    { api: 'third/list?kind=100&name=%3F%26%3D', route: 'automation' },
    { kind: '100', name: '?&=' },
  ],
])('a page sends %s as a request, which leads back to it', (name, data, request, arriving = data) => {
  const [passing, sent] = sentFor(name, [data])
  expect(sent).toEqual(request)
  expect(nameOf(passing, sent as PassedRequest)).toEqual([name, arriving])
})

it('takes the data of a path from its address, from beside it, or from both', () => {
  const asked = { api: 'third/list?kind=100', data: { page: 2 } }
  expect(nameOf('get', asked)).toEqual(['get third/list', { kind: '100', page: 2 }])
  // With no parameters behind the path the data is handed on untouched, so 100 stays a number
  // here.
  expect(nameOf('get', { api: 'third/list', data: { kind: 100 } })).toEqual(['get third/list', { kind: 100 }])
})
