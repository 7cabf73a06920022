import { setImmediate as nextTurn } from 'node:timers/promises'
import { Chat } from '@/cloud/conversations/chat/chat'
import { Hub } from '@/cloud/ground/hub'
import type { Office } from '../office'
import { readNote, writeNote } from '@/cloud/ground/settings/records'
import { pastScenes } from './pastScenes'
import { playScenes } from './playScenes'
import { storeSampleFiles } from './sampleFiles'
import { wordsIn, type SampleLanguage } from '@/cloud/ground/sampleCompany/words'

/** How many past scenes a new company still lacks, and in which language they are. */
const MISSING = 'samplescenes'
const LANGUAGE = 'samplelanguage'

const keepMissing = ({ store }: Office, count: number): void => writeNote(store, MISSING, String(count))

/** Lets `playPast` give the company its past, once the service is ready. */
export function expectPast(office: Office, language: SampleLanguage): void {
  writeNote(office.store, LANGUAGE, language)
  keepMissing(office, pastScenes(wordsIn(language)).length)
}

/**
 * Plays the past conversations of a new company between the service's other work, so that nobody waits for them at the
 * first start. What a stop interrupts goes on with the next start.
 */
export async function playPast(office: Office, isOpen: () => boolean): Promise<void> {
  const { store, clock } = office
  let missing = Number(readNote(store, MISSING) ?? 0)
  if (!missing) return
  const t = wordsIn(readNote(store, LANGUAGE) === 'en' ? 'en' : 'cn')
  const scenes = pastScenes(t).slice(-missing)
  const files = await storeSampleFiles(office, t, scenes)
  // Nobody is told of them, and they never stand in the lists of live ones.
  const hub = new Hub(store)
  const chat = new Chat(store, hub, clock, office.chat.routing)
  const quiet = { ...office, hub, chat }
  const known = new Set(chat.live.all())
  for (const scene of scenes) {
    await nextTurn()
    if (!isOpen()) return
    store.write(() => {
      playScenes(quiet, files, [scene])
      for (const session of chat.live.all()) if (!known.has(session)) chat.live.drop(session)
      keepMissing(office, --missing)
    })
  }
}
