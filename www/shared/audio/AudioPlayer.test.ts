/*
 * Mounts the audio player on a fake of Howler and checks what its page shows. The fake keeps
 * position, length and the player's own callbacks in one shared object, so a test moves the sound
 * by setting numbers there and ends it by calling the callback itself. Fake timers drive the
 * refresh, after which Vue needs a tick before the page can be read.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, nextTick, type App } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import AudioPlayer from './AudioPlayer.vue'

/**
 * Hoisted like the mock below, whose factory runs for the imports, before ordinary constants
 * exist.
 */
const sound = vi.hoisted(() => ({
  at: 0,
  length: 0,
  on: {} as Record<string, () => void>,
  unload: vi.fn(),
}))

vi.mock('howler', () => ({
  Howl: class {
    constructor(options: Record<string, () => void>) {
      sound.on = options
    }
    state = () => 'loaded'
    playing = () => false
    duration = () => sound.length
    seek = (seconds?: number) => (sound.at = seconds ?? sound.at)
    play = () => sound.on.onplay!()
    pause = () => sound.on.onpause!()
    unload = sound.unload
  },
}))

let app: App
const page = document.createElement('div')
const track = () => page.querySelector('input')!
const times = () => page.querySelector('.times')!.textContent

async function playTo(seconds: number) {
  sound.at = seconds
  // As long as the refresh interval in useSound, so that the new position is read once.
  vi.advanceTimersByTime(150)
  await nextTick()
}

beforeEach(async () => {
  vi.useFakeTimers()
  await Main_MultiLang.load('en')
  // 75.6 seconds read 01:15, as fractions are cut off.
  Object.assign(sound, { at: 0, length: 75.6 })
  sound.unload.mockClear()
  app = createApp(AudioPlayer, { src: ['voice.mp3'] })
  app.mount(page)
})
afterEach(() => {
  // The last test unmounts the player itself and leaves the page empty.
  if (page.hasChildNodes()) app.unmount()
  vi.useRealTimers()
})

it('follows the sound and goes back to its start at the end', async () => {
  page.querySelector('button')!.click()
  await playTo(30)
  expect(times()).toBe('00:30 / 01:15')
  expect(page.querySelector('button')!.getAttribute('aria-label')).toBe('Pause')

  sound.on.onend!()
  await nextTick()
  expect(times()).toBe('00:00 / 01:15')
  expect(sound.at).toBe(0)
  expect(page.querySelector('button')!.getAttribute('aria-label')).toBe('Play')
})

it('leaves a held handle where it is', async () => {
  await playTo(10)
  track().dispatchEvent(new Event('pointerdown'))
  // The sound moves on to 20 while the refresh is suspended, so the handle stays at 10.
  await playTo(20)
  expect(track().value).toBe('10')
  window.dispatchEvent(new Event('pointerup'))
  await playTo(21)
  expect(track().value).toBe('21')
})

it('can’t seek without a length, and ends the sound with the player', async () => {
  // An endless length counts as 0, which also caps the position at 0.
  sound.length = Infinity
  await playTo(0)
  expect(track().disabled).toBe(true)
  expect(times()).toBe('00:00 / 00:00')
  app.unmount()
  expect(sound.unload).toHaveBeenCalledOnce()
})
