/*
 * Fetches stored files over HTTP from a desk that really listens. Files go straight into the store
 * through `add`, and the name it gives back is put into the address, so only the way out is tried:
 * byte ranges in one case, company and kind in the other.
 */
import { Readable } from 'node:stream'
import { expect, it, vi } from 'vitest'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

it('gives the asked part of a file, and holds none open whose part does not exist', async () => {
  const desk = await startDesk()
  const address = await listen(desk)
  const { files } = desk.office
  const { name } = await files.add(Readable.from([Buffer.from('0123456789')]), 'a.txt', 100)
  const read = vi.spyOn(files, 'read')
  const ask = async (range?: string, method = 'GET') => {
    const headers = range ? { Range: range } : undefined
    const answer = await fetch(`${address}files/${name}`, { method, headers })
    return [answer.status, await answer.text(), answer.headers.get('content-range')]
  }
  expect(await ask()).toEqual([200, '0123456789', null])
  expect(await ask('bytes=2-4')).toEqual([206, '234', 'bytes 2-4/10'])
  expect(await ask('bytes=8-')).toEqual([206, '89', 'bytes 8-9/10'])
  expect(await ask('bytes=8-99')).toEqual([206, '89', 'bytes 8-9/10'])
  // The last of the 10 bytes is at 9, so a part from 10 on lies beyond the end, and 5-4 runs
  // backwards.
  for (const range of ['bytes=10-', 'bytes=99-200', 'bytes=5-4'])
    expect(await ask(range)).toEqual([416, '', 'bytes */10'])
  expect(await ask(undefined, 'HEAD')).toEqual([200, '', null])

  // One whole file and three parts make four: refused ranges and HEAD must open no stream.
  expect(read).toHaveBeenCalledTimes(4)
  // A stream may close only after its answer has been read, hence the wait.
  await vi.waitUntil(() => read.mock.results.every(({ value }) => (value as Readable).closed))
})

it('serves pictures and sounds under the address of their kind in the company', async () => {
  const desk = await startDesk()
  const address = await listen(desk)
  const add = async (name: string) =>
    (await desk.office.files.add(Readable.from([Buffer.from(name)]), name, 100)).name
  const [picture, sound, paper] = [await add('a.png'), await add('a.mp3'), await add('a.pdf')]
  const status = async (path: string) => (await fetch(`${address}Account/${path}`)).status
  expect(await status(`100001/material/image/${picture}`)).toBe(200)
  expect(await status(`100001/material/voice/${sound}`)).toBe(200)
  // `constructor` is inherited by plain objects, so a lookup by kind must not find it; `..%2F`
  // decodes to a step out of the folder.
  for (const path of [
    `100001/material/image/${sound}`,
    `100001/material/image/${paper}`,
    `100001/material/constructor/${picture}`,
    `100002/material/image/${picture}`,
    '100001/material/image/..%2Fdatabase.png',
  ])
    expect(await status(path)).toBe(404)
})
