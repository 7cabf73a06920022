/*
 * Checks the reminder settings and the `audio` elements that `audioTip` puts into the document.
 * `play` is mocked, so the tests judge sounds by those elements: their sources, position and
 * volume. Each test begins with empty storage and a `play` that succeeds, and ends by destroying
 * its elements, which would otherwise show up in the next test's `players()`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { audioTip } from '@/www/shared/audio/audioTip'
import { remind } from './remind'

const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
const players = () => [...document.querySelectorAll('audio')]
const playing = () => players().map((audio) => audio.querySelector('source')?.getAttribute('src'))

beforeEach(() => {
  localStorage.clear()
  play.mockReset().mockResolvedValue()
})
afterEach(() => void audioTip.destroy())

it('keeps the agent’s choice and has no sound for unknown types', () => {
  expect(remind.get()).toEqual(remind._default)
  remind.set({ ...remind.get(), chatsoundtype: 5 })
  remind.init()
  // Type 5 is the sixth entry, `chime`; the eight entries end at 7, so 8 has no file.
  expect(remind.getSound(remind.setting.chatsoundtype)).toMatch(/\/chime\.mp3$/)
  expect(remind.getSound(8)).toBe('')
})

it('plays each kind on an element of its own, from the start', () => {
  audioTip.playFile('a.mp3', { id: 'msg' })
  players()[0]!.currentTime = 3
  // `audio_msg` shares the element of `msg`: b.ogg replaces a.mp3 and starts at 0 instead of 3,
  // and `remove('msg')` takes it away.
  audioTip.playFile('b.ogg', { id: 'audio_msg' }).playFile('c.mp3', { id: 'chat' })
  expect(playing()).toEqual(['b.ogg', 'c.mp3'])
  expect(players()[0]!.currentTime).toBe(0)
  expect(players()[0]!.querySelector('source')!.type).toBe('audio/ogg')
  audioTip.remove('msg')
  expect(playing()).toEqual(['c.mp3'])
})

it('removes sounds without an id together', () => {
  audioTip.play('a.mp3', { id: 'msg' }).play('b.mp3').play({ url: 'c.mp3' })
  audioTip.clearTemp()
  expect(playing()).toEqual(['a.mp3'])
})

it('sets the volume of every sound, within its bounds', () => {
  // 0.5 also holds for sounds added later, so `chat` starts with it, while -1 for `msg` alone
  // becomes 0.
  audioTip.play('a.mp3', { id: 'msg' }).setVolume(0.5).setVolume('msg', -1).play('b.mp3', { id: 'chat' })
  expect(players().map(({ volume }) => volume)).toEqual([0, 0.5])
  audioTip.setVolume(1.5)
  expect(players().map(({ volume }) => volume)).toEqual([1, 1])
})

it('reports a sound that the browser refuses', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  play.mockRejectedValue(new Error('no gesture'))
  const failed = await new Promise((resolve) => audioTip.play('a.mp3', { id: 'msg', onError: resolve }))
  expect(failed).toBe(players()[0])
  expect(warn).toHaveBeenCalledWith('[audioTip] 播放失败 (a.mp3):', new Error('no gesture'))
})
