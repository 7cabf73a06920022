import { Readable } from 'node:stream'
import { wavSeconds } from '../engines/espeak'
import type { Office } from '../office'
import { drawPicture, type Picture } from './pictures'
import { scenes } from './scenes'

export interface StoredFile {
  url: string
  length: number
  /** Of voices, in whole seconds. */
  playlength: number
}

const pictures: Picture[] = ['sofa', 'table', 'damage', 'parcel']

/** Makes the files that the sample conversations hold: pictures by name, others by what they say. */
export async function storeSampleFiles(office: Office): Promise<Map<string, StoredFile>> {
  const stored = new Map<string, StoredFile>()
  const add = async (key: string, data: Buffer, name: string, playlength = 0) => {
    const file = await office.files.add(Readable.from([data]), name, office.uploadMaxSize)
    stored.set(key, { url: `${office.address}files/${file.name}`, length: file.length, playlength })
  }
  const lines = scenes.flatMap(({ talks }) => talks).flatMap((talk) => talk.lines)
  await Promise.all([
    ...lines.map(async ([, , said]) => {
      if (typeof said === 'string') return
      if ('file' in said) await add(said.text, Buffer.from(said.text), said.file)
      if (!('voice' in said) || !office.engines.speaker) return
      const sound = await office.engines.speaker.speak(said.voice, 'cmn+m3')
      await add(said.voice, sound, 'voice.wav', Math.round(wavSeconds(sound)))
    }),
    ...pictures.map((name) => add(name, drawPicture(name), `${name}.png`)),
  ])
  return stored
}
