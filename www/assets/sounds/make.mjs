// Synthesises the reminder sounds: node www/assets/sounds/make.mjs (needs ffmpeg)
import { spawnSync } from 'node:child_process'
import { join } from 'node:path'

const rate = 44100

// Partials of a struck body: [multiple of the pitch, loudness, how much faster it fades].
const marimba = [
  [1, 1, 1],
  [4, 0.22, 4],
  [9.2, 0.06, 9],
]
const glass = [
  [1, 1, 1],
  [2.01, 0.35, 1.6],
  [5.4, 0.08, 5],
]
/**
 * The lowest partial, an octave under the pitch, fades slowest (0.7) and so hums on after the
 * others.
 */
const bell = [
  [0.5, 0.3, 0.7],
  [1, 1, 1],
  [1.19, 0.35, 1.3],
  [2, 0.4, 1.8],
  [2.74, 0.2, 2.6],
  [5.2, 0.07, 5],
]
const soft = [
  [1, 1, 1],
  [2, 0.12, 2],
]

// Notes: [start in seconds, pitch in hertz, fading time in seconds, loudness, pitch at the end].
const sounds = {
  msg: {
    body: marimba,
    notes: [
      [0, 659, 0.16, 0.8],
      [0.11, 988, 0.24, 1],
    ],
  },
  chat: {
    body: marimba,
    notes: [
      [0, 523, 0.18, 0.8],
      [0.12, 659, 0.18, 0.9],
      [0.24, 784, 0.32, 1],
    ],
  },
  wait: {
    body: soft,
    notes: [
      [0, 587, 0.16, 1],
      [0.2, 440, 0.2, 0.9],
      [0.5, 587, 0.16, 1],
      [0.7, 440, 0.26, 0.9],
    ],
  },
  bell: { body: bell, notes: [[0, 880, 0.5, 1]] },
  light: { body: soft, notes: [[0, 1319, 0.2, 1]] },
  chime: {
    body: glass,
    notes: [
      [0, 1568, 0.3, 0.7],
      [0.09, 1319, 0.3, 0.8],
      [0.18, 1047, 0.3, 0.9],
      [0.3, 784, 0.45, 1],
    ],
  },
  ping: {
    body: soft,
    notes: [
      [0, 988, 0.14, 1],
      [0.22, 988, 0.16, 0.4],
      [0.44, 988, 0.18, 0.16],
    ],
  },
  plop: {
    body: soft,
    notes: [
      [0, 300, 0.06, 1, 900],
      [0.13, 380, 0.06, 0.6, 1150],
    ],
  },
}

function synthesise({ body, notes }) {
  // Four fading times leave e^-4, under 2% of a note. For `msg` that is the larger of 0.64 and
  // 0.11 + 0.96, so 1.07 seconds.
  const length = Math.max(...notes.map(([start, , fade]) => start + fade * 4))
  const wave = new Float32Array(Math.ceil(length * rate))
  for (const [start, pitch, fade, loudness, end = pitch] of notes) {
    const first = Math.round(start * rate)
    let turns = 0
    for (let i = first; i < wave.length; i++) {
      const t = (i - first) / rate
      // Adds up turns sample by sample, so the wave stays unbroken while the pitch glides. A note
      // from 300 to 900 is near 679 hertz after 0.03 seconds; without a fifth value the pitch
      // stays level.
      turns += (end + (pitch - end) * Math.exp(-t / 0.03)) / rate
      // Rises over 4 milliseconds, as a sudden start would click.
      const attack = Math.min(1, t / 0.004)
      for (const [multiple, part, speed] of body)
        wave[i] +=
          loudness * attack * part * Math.exp((-t * speed) / fade) * Math.sin(2 * Math.PI * turns * multiple)
    }
  }
  return level(wave)
}

/** Brings every sound to the same loudness, so that a change of sound is no change of volume. */
function level(wave) {
  // Windows of a tenth of a second, each half over the one before, so a loud moment isn't split
  // unnoticed.
  const span = rate / 10
  let loudest = 0
  for (let from = 0; from < wave.length; from += span / 2) {
    const part = wave.subarray(from, from + span)
    loudest = Math.max(loudest, Math.sqrt(part.reduce((sum, value) => sum + value * value, 0) / span))
  }
  const peak = wave.reduce((max, value) => Math.max(max, Math.abs(value)), 0)
  // Aims at 0.16 in the loudest window, but lets no peak pass 0.8. With 0.2 and a peak of 1.6 the
  // gain is 0.5, not 0.8.
  const gain = Math.min(0.16 / loudest, 0.8 / peak)
  const fadeOut = rate / 10
  // The last tenth of a second runs down towards zero, so the end doesn't click.
  return wave.map((value, i) => value * gain * Math.min(1, (wave.length - i) / fadeOut))
}

for (const [name, sound] of Object.entries(sounds)) {
  const file = join(import.meta.dirname, `${name}.mp3`)
  // Raw samples carry no header, so ffmpeg has to be told their form, rate and single channel.
  const format = ['-f', 'f32le', '-ar', String(rate), '-ac', '1', '-i', 'pipe:']
  const { status, stderr, error } = spawnSync(
    'ffmpeg',
    ['-y', '-loglevel', 'error', ...format, '-b:a', '48k', '-map_metadata', '-1', file],
    { input: Buffer.from(synthesise(sound).buffer) },
  )
  // If ffmpeg can't be started, `status` is null and `error` tells why; otherwise its own message
  // does.
  if (status !== 0) throw new Error(`${name}: ${error ?? stderr}`)
}
