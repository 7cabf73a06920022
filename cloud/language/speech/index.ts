/*
 * Lets agents choose voices, have texts read aloud and look back at the results. Requests about
 * texts and favorites come in as `hostChat` operations, which check a voice against the speaker
 * engine and keep their rows by agent. A spoken text becomes a WAV file first and then a row in
 * the history that points to it. Samples take another way: an HTTP route speaks them on demand and
 * holds them in memory.
 */
import { Readable } from 'node:stream'
import type { FastifyInstance } from 'fastify'
import { ServiceError } from '@/contract/serviceError'
import type { SynthesisContent, Voice } from '@/contract/voices'
import { answers, type Area } from '../../area'
import { engine } from '@/cloud/ground/engines'
import { wavSeconds } from '@/cloud/ground/engines/espeak'
import { InTurn } from '@/programs/inTurn'
import type { Desk, Office } from '../../office'
import { speechMigrations } from './schema'

const LONGEST_TEXT = 300
const SHOWN = 50

const speakers = new InTurn()

/** What a voice says when it is tried, by the beginning of its id. */
const samples = {
  cmn: '您好，很高兴为您服务。',
  yue: '你好，好高興為你服務。',
  ja: 'こんにちは、いらっしゃいませ。',
  ko: '안녕하세요, 무엇을 도와드릴까요?',
  th: 'สวัสดีค่ะ ยินดีให้บริการค่ะ',
  vi: 'Xin chào, tôi có thể giúp gì cho bạn?',
  '': 'Hello, how may I help you?',
}

/**
 * The first key that begins the id wins, so a key that begins another one would have to stand
 * after it.
 */
const sampleFor = (voice: string) => Object.entries(samples).find(([begin]) => voice.startsWith(begin))![1]

/** The voices with the addresses under which they can be tried. */
function voicesOf(office: Office): Voice[] {
  // The id is encoded to fit into one segment of the path that `routes` serves.
  return engine(office, 'speaker').voices.map((voice) => ({
    ...voice,
    remoteAudio: `${office.address}voices/${encodeURIComponent(voice.voice)}`,
  }))
}

function findVoice(office: Office, id: string): Voice {
  const voice = voicesOf(office).find((entry) => entry.voice === id)
  if (!voice) throw new ServiceError('param_error')
  return voice
}

/** In the order in which the agent chose them. */
function favorites(desk: Desk): Voice[] {
  const { store, agent } = desk
  const chosen = store.all(
    store.query.selectFrom('favorite_voices').select('voice').where('agentid', '=', agent.id).orderBy('id'),
  )
  const all = voicesOf(desk)
  // A favorite that the engine no longer offers is left out here, while its row stays.
  return chosen.flatMap(({ voice }) => all.find((entry) => entry.voice === voice) ?? [])
}

const operations = answers('hostChat', {
  async synthesisVoice(desk, { text: given, voice: id }) {
    const { store, clock, files, agent, uploadMaxSize } = desk
    const { name, profile, remoteImage } = findVoice(desk, id)
    // Spreading splits by code points, so the cut can't halve an emoji. Of 400 characters the
    // first 300 are spoken and stored, without an error.
    const text = [...given].slice(0, LONGEST_TEXT).join('')
    const sound = await speakers.run(agent.id, () => engine(desk, 'speaker').speak(text, id))
    const file = await files.add(Readable.from([sound]), 'voice.wav', uploadMaxSize)
    const audio = `files/${file.name}`
    // A sound of 0.3 seconds rounds to 0 and is given as 1.
    const duration = Math.max(1, Math.round(wavSeconds(sound)))
    // Name, profile and image are stored with the text, so the history can show them without
    // looking up the voice again.
    const content: SynthesisContent = { audio, duration, remoteImage, name, profile, text }
    const row = { agentid: agent.id, createtime: clock.now().getTime(), content: JSON.stringify(content) }
    store.run(store.query.insertInto('syntheses').values(row))
    return { url: audio, duration }
  },

  loadVoices: (desk) => ({ voices: voicesOf(desk), favorites: favorites(desk) }),
  loadFavoriteVoices: (desk) => ({ favorites: favorites(desk) }),

  favoriteVoice(desk, { voice }) {
    findVoice(desk, voice)
    const { store, agent } = desk
    const row = store.query.insertInto('favorite_voices').values({ agentid: agent.id, voice })
    // Choosing a voice twice meets the unique pair of agent and voice. The first row stays, and
    // with it the place in the order.
    store.run(row.onConflict((conflict) => conflict.doNothing()))
  },
  unfavoriteVoice({ store, agent }, { voice }) {
    const own = store.query.deleteFrom('favorite_voices').where('agentid', '=', agent.id)
    store.run(own.where('voice', '=', voice))
  },

  loadSynthesisHistory: ({ store, agent }) =>
    store.all(
      store.query
        .selectFrom('syntheses')
        .select(['id', 'createtime', 'content'])
        .where('agentid', '=', agent.id)
        .orderBy('id', 'desc')
        .limit(SHOWN),
    ),
  deleteSynthesisHistory({ store, agent }, { id }) {
    const own = store.query.deleteFrom('syntheses').where('agentid', '=', agent.id)
    // No row changes when the id is unknown or belongs to another agent, and both get the same
    // error.
    if (!store.run(own.where('id', '=', id)).changes) throw new ServiceError('data_error')
  },
})

/** A short recording of each voice, made when it is first asked for. */
function routes(http: FastifyInstance, office: Office): void {
  // Promises are kept rather than finished sounds, so requests that come while a sample is being
  // made share it.
  const made = new Map<string, Promise<Buffer>>()
  http.get<{ Params: { voice: string } }>('/voices/:voice', async (request, reply) => {
    // This reads the engine directly, so a missing speaker gives 404 like an unknown voice.
    const voice = office.engines.speaker?.voices.find((entry) => entry.voice === request.params.voice)
    if (!voice) return reply.code(404).send()
    const id = voice.voice
    const sample = made.get(id) ?? office.engines.speaker!.speak(sampleFor(id), id)
    made.set(id, sample)
    // A failed sample is forgotten, so that the next request tries again; the current one still
    // fails at the `await` below.
    sample.catch(() => made.delete(id))
    return reply
      .type('audio/wav')
      .header('Cache-Control', 'max-age=86400')
      .send(await sample)
  })
}

export const speech: Area = { migrations: speechMigrations, answers: [operations], routes }
