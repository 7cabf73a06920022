/*
 * Uploads files through the main window of a test host with a picker that answers at once, and
 * checks that the content and not the name decides: each file is called mine.dat. A right file
 * comes back with its length, a wrong one with code 1003 and its name.
 */
import { expect, it } from 'vitest'
import { startHost } from '../testing/startHost'

const png = Buffer.from('89504e470d0a1a0a00', 'hex')
/**
 * In an MP4 container the mark ftyp begins at byte 4 and the brand at byte 8. The sound differs
 * only in its brand, so looking for ftyp alone would let it through as a video.
 */
const film = Buffer.from('....ftypisom')
const soundOfFilm = Buffer.from('....ftypM4A ')

it('takes a file for what its content is, and brings its small picture along', async () => {
  const { open, request, program } = await startHost()
  const { context, shell, page } = await open()
  await context.login(request)
  const main = page()

  const upload = async (operation: string, bytes: Buffer, options = {}) => {
    // The files are kept anew for each call, because an upload makes the host forget them when it
    // ends.
    shell.windows.at(-1)!.pickFiles = (async ({ previews }: { previews: boolean }) => [
      {
        ...(await program.server.keep('mine.dat', bytes)),
        preview: previews ? await program.server.keep('preview.webp', Buffer.from('small')) : undefined,
      },
    ]) as never
    return (await main.call('hostMain', operation, options)) as { url: string; thumburl: string }
  }

  const picture = await upload('uploadImageAsync', png)
  expect(picture).toMatchObject({ success: true, displayname: 'mine.dat', length: png.length })
  expect(await (await fetch(picture.thumburl)).text()).toBe('small')
  expect(await upload('uploadImageAsync', png, { thumb: 0 })).not.toHaveProperty('thumburl')
  expect((await upload('uploadVideoAsync', film)).thumburl).toMatch(/\.webp$/)
  expect(await upload('uploadVideoAsync', film, { thumb: 0 })).not.toHaveProperty('thumburl')

  for (const [operation, bytes] of [
    ['uploadImageAsync', film],
    ['uploadVideoAsync', png],
    ['uploadVideoAsync', soundOfFilm],
    ['uploadVoiceAsync', png],
  ] as const)
    expect(await upload(operation, bytes)).toEqual({ success: false, error_code: 1003, file: 'mine.dat' })
})
