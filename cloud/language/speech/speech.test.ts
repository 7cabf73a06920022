/*
 * Plays through speech as two agents see it, with an engine that returns silence in place of a
 * real voice. One agent collects favorites and has a text spoken; the other then tries to delete
 * the entry. The engine is set on the running desk, so the order of the steps matters.
 */
import { expect, it } from 'vitest'
import type { SynthesisContent, Voice } from '@/contract/voices'
import { startDesk } from '@/cloud/testing/startDesk'

const voice = (id: string) => ({ voice: id, name: id, profile: '', remoteImage: '' }) as Voice

/** Two seconds of silence at 100 bytes a second. */
function wav(): Buffer {
  // A header of 44 bytes holds the byte rate at offset 28; 200 bytes of sound at that rate give
  // the duration 2 expected below.
  const file = Buffer.alloc(44 + 200)
  file.writeUInt32LE(100, 28)
  return file
}

it('reads texts in a chosen voice and keeps the latest for each agent', async () => {
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  desk.office.engines.speaker = undefined
  await expect(mia.call('hostChat', 'loadVoices')).rejects.toMatchObject({ code: 1047 })

  desk.office.engines.speaker = { voices: [voice('a'), voice('b')], speak: async () => wav() }
  // The second `b` changes nothing, so the order stays `b`, `a`.
  for (const id of ['b', 'a', 'b']) await mia.call('hostChat', 'favoriteVoice', { voice: id })
  const { favorites } = await mia.call('hostChat', 'loadFavoriteVoices')
  expect(favorites.map((entry) => entry.voice)).toEqual(['b', 'a'])

  const spoken = { taskid: '1', text: '字'.repeat(400), voice: 'a' }
  const { url, duration } = await mia.call('hostChat', 'synthesisVoice', spoken)
  expect([url, duration]).toEqual([expect.stringMatching(/^files\/[0-9a-f]{32}\.wav$/), 2])
  await expect(mia.call('hostChat', 'synthesisVoice', { ...spoken, voice: '--help' })).rejects.toMatchObject({
    code: 1001,
  })
  const [entry] = await mia.call('hostChat', 'loadSynthesisHistory')
  expect((JSON.parse(entry!.content) as SynthesisContent).text).toHaveLength(300)
  const taken = lena.call('hostChat', 'deleteSynthesisHistory', { id: entry!.id })
  await expect(taken).rejects.toMatchObject({ code: 1017 })
})
