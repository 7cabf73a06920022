/*
 * Stores the pictures, films, documents and voices that scenes refer to and returns them by key.
 * Pictures and films are stored whatever the scenes say; documents and voices only when a line has
 * them, under their full text. Scenes can be played once the returned promise has resolved.
 */
import { Readable } from 'node:stream'
import { wavSeconds } from '@/cloud/ground/engines/espeak'
import type { Office } from '../office'
import { clips } from '@/cloud/ground/sampleCompany/clips'
import { drawPicture, type Picture } from '@/cloud/ground/sampleCompany/pictures'
import type { Scene } from './scene'
import type { Words } from '@/cloud/ground/sampleCompany/words'

export interface StoredFile {
  url: string
  length: number
  /** Of voices, in whole seconds. */
  playlength: number
}

/**
 * Each name is what gets drawn, the key in the map and the stem of the file name.
 */
const pictures: Picture[] = ['sofa', 'table', 'damage', 'parcel']

/** Makes the files that sample conversations hold: pictures and films by name, others by what they say. */
export async function storeSampleFiles(
  office: Office,
  t: Words,
  scenes: readonly Scene[],
): Promise<Map<string, StoredFile>> {
  const stored = new Map<string, StoredFile>()
  const add = async (key: string, data: Buffer, name: string, playlength = 0) => {
    // Goes through the same store and size limit as `office.uploadMaxSize` sets, so a sample that
    // is too large isn't exempt.
    const file = await office.files.add(Readable.from([data]), name, office.uploadMaxSize)
    stored.set(key, { url: `${office.address}files/${file.name}`, length: file.length, playlength })
  }
  // Drops repeated values, but equal objects written twice both stay; the later one to finish then
  // takes the key.
  const said = new Set(
    scenes.flatMap(({ talks }) => talks).flatMap(({ lines }) => lines.map(([, , what]) => what)),
  )
  // All are stored side by side, so the map's order isn't fixed, and one failure rejects the whole
  // call.
  await Promise.all([
    ...Object.entries(clips).map(([name, clip]) => add(name, Buffer.from(clip, 'base64'), `${name}.webm`)),
    ...[...said].map(async (what) => {
      if (typeof what === 'string') return
      if ('file' in what) await add(what.text, Buffer.from(what.text), what.file)
      if (!('voice' in what) || !office.engines.speaker) return
      const sound = await office.engines.speaker.speak(what.voice, t('cmn+m3', 'en-us+m3'))
      await add(what.voice, sound, 'voice.wav', Math.round(wavSeconds(sound)))
    }),
    ...pictures.map((name) => add(name, drawPicture(name), `${name}.png`)),
  ])
  return stored
}
