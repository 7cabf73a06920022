/*
 * Checks the voice filters against one sample voice, and the favorite star of the `voices` store
 * against a mocked transport that accepts the first save and refuses the second.
 */
import { expect, it, vi } from 'vitest'
import type { Voice } from '@/contract/voices'
import { useTransport } from '@/www/common/requests/api'
import { anyVoice, fitsChoice, fitsWord } from './voiceFilters'
import { voices } from './voices'

const voice = {
  voice: 'v1',
  name: '晓晓',
  nameEn: 'Xiaoxiao',
  profile: 'Calm',
  remoteImage: '',
  remoteAudio: '',
  scene: '有声书',
  age: '青年',
  gender: '女声',
  languageCategories: ['中文', '英文'],
} satisfies Voice

it('finds voices by every choice and by any of their names', () => {
  const fits = (choice: object) => fitsChoice(voice, { ...anyVoice(), ...choice })
  expect(fits({ scene: '有声书', languageCategories: '英文' })).toBe(true)
  expect(fits({ gender: '女声', languageCategories: '方言' })).toBe(false)
  // The name must be found despite surrounding blanks and different case: ' xiao ' meets
  // 'Xiaoxiao'.
  expect(['', ' xiao ', 'CALM', 'v1', 'emma'].map((word) => fitsWord(voice, word))).toEqual([
    true,
    true,
    true,
    true,
    false,
  ])
})

it('takes a star back that could not be saved', async () => {
  const invoke = vi.fn().mockResolvedValueOnce({ code: 0 }).mockResolvedValueOnce({ code: 1002 })
  useTransport({ invoke, send: vi.fn() })
  await voices.toggleFavorite(voice)
  expect(voices.isFavorite(voice)).toBe(true)
  // Not awaited yet, because the star must already have changed before the answer; code 1002 then
  // brings it back.
  const saving = voices.toggleFavorite(voice)
  expect(voices.isFavorite(voice)).toBe(false)
  await saving
  expect(voices.isFavorite(voice)).toBe(true)
})
