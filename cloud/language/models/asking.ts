import { completionsAddress, type OfferedModel } from '@/contract/models'
import type { ModelChoice } from '@/contract/settings/robots'
import { likenessOf } from '../words/meaning/likenessOf'
import { languageIn, plainLanguageIn } from '../languages/detect'
import type { Office } from '../../office'
import { LatePost, postJson } from '@/cloud/ground/postJson'
import { offered, usualModel } from './catalogue'

export interface Said {
  role: 'system' | 'user' | 'assistant'
  content: string
}

/** A question with a picture. */
export interface Shown {
  role: 'user'
  content: ({ type: 'text'; text: string } | { type: 'image_url'; image_url: { url: string } })[]
}

export interface Place {
  url: string
  key: string
  model: string
}

/** Visitors wait for it. */
const LONGEST = 20_000

const THOUGHTS = /[<◁](?:\w+:)?(?:think(?:ing)?|thought|reasoning)[>▷]/i
const THOUGHT = /[<◁]\/(?:\w+:)?(?:think(?:ing)?|thought|reasoning)[>▷]/i

/** What a model says without its thoughts, which some put before the answer, and some begin without a sign. */
export const withoutThoughts = (said: string): string =>
  said
    .split(THOUGHTS)
    .map((part, place) => {
      const spoken = part.split(THOUGHT)
      return place && spoken.length === 1 ? '' : spoken.at(-1)
    })
    .join('')
    .trim()

/** Whether a model that was told to say 0 where it has nothing to say did so; some put signs or a reason beside it. */
export const saysNothing = (said: string): boolean => /^[^\p{L}\p{N}]*0(?![\p{L}\p{N}])/u.test(said)

/** Some announce it: "Here is the translation:" */
const MARK = /^\s*(?:[^\n:：]{1,80}[:：]\s*)??(\*\*|`)?[[［【]\s*(?<mark>[01])\s*[\]］】]\1[:：]?\s*/

/** What stands behind the mark that a model was told to begin with, and that mark: 1 before what was asked for, else 0. */
export function marked(said: string): { mark?: string; words: string } {
  const found = MARK.exec(said)
  return { mark: found?.groups!.mark, words: said.slice(found?.[0].length) }
}

/** Models that didn't answer in time, by the time they had: how often in a row, and until when nobody waits for them. */
const late = new Map<string, { times: number; until: number }>()
const MOST_LATE = 3
const REST = 30_000

/**
 * As `ask`, but customers don't wait for a model that has let others wait in vain. With a `longest` of its own, the time that
 * they have waited for its turn counts too.
 */
export async function askAt(
  place: Place,
  messages: readonly (Said | Shown)[],
  signal?: AbortSignal,
  longest = LONGEST,
  waited = 0,
): Promise<string> {
  const left = longest < LONGEST ? longest - waited : longest
  if (left <= 0) throw new Error('the customer has waited long enough')
  const key = `${longest} ${place.url}`
  if ((late.get(key)?.until ?? 0) > performance.now()) throw new Error('the model was too slow for others')
  try {
    const answer = await ask(place, messages, signal, left)
    late.delete(key)
    return answer
  } catch (error) {
    if (error instanceof LatePost) {
      const times = (late.get(key)?.times ?? 0) + 1
      late.set(key, { times, until: times < MOST_LATE ? 0 : performance.now() + REST })
    }
    throw error
  }
}

/** Of their words it is learnt what they mean. */
const learnt = ['zh-CN', 'zh-TW', 'en']
/** In bytes: what is shorter, such as a greeting, can be said in words that have little in common. */
const SENTENCE = 20

/** Whether a model has clearly said something else than the text in this language. Many refuse in English. */
function isElse(text: string, language: string, said: string): boolean {
  if (!language || Buffer.byteLength(said) < SENTENCE) return false
  const spoken = plainLanguageIn(said) ?? language
  if (!learnt.includes(language)) return spoken === 'en'
  const leastAlike = learnt.includes(spoken) ? 0.15 : 0.35
  return learnt.includes(languageIn(text) ?? '') && likenessOf(text, said) < leastAlike
}

/**
 * What a model makes of a text. What it says in place of that, such as a refusal in any language, would be read as somebody's own
 * words, so it marks what counts. Some forget the mark at times, and some never write it: theirs counts unless it clearly is something
 * else. `language` is that of what is asked for, where it isn't the text's own.
 */
export async function workAt(
  place: Place,
  task: string,
  text: string,
  language: string = languageIn(text) ?? '',
): Promise<string> {
  const messages: Said[] = [
    {
      role: 'system',
      content: `${task}\nBegin with [1], then give what was asked for and nothing else. If you can't, say [0] instead.`,
    },
    { role: 'user', content: text },
  ]
  let said: ReturnType<typeof marked> = { words: '' }
  for (let time = 0; time < 2 && !said.mark; time++) said = marked(await askAt(place, messages))
  const { mark, words } = said
  if (mark === '0' || !words || (!mark && isElse(text, language, words))) throw new Error('the model refused')
  return words
}

/** Asks a model in the usual form of chat completions; it has `longest` milliseconds. */
export async function ask(
  { url, key, model }: Place,
  messages: readonly (Said | Shown)[],
  signal?: AbortSignal,
  longest = LONGEST,
): Promise<string> {
  const told = await postJson(completionsAddress(url), JSON.stringify({ model, messages }), {
    headers: { authorization: `Bearer ${key}` },
    longest,
    signal,
  })
  const { choices } = JSON.parse(told) as {
    choices?: { finish_reason?: unknown; message?: { content?: unknown } }[]
  }
  const [said] = choices ?? []
  // Half a sentence is no answer.
  if (said?.finish_reason === 'length' || said?.finish_reason === 'content_filter')
    throw new Error(`the model broke off: ${said.finish_reason}`)
  const content = said?.message?.content
  const answer = typeof content === 'string' ? withoutThoughts(content) : ''
  if (!answer) throw new Error('the model said nothing')
  return answer
}

/**
 * Where a chosen model answers, or the usual one; nothing while the company has no account at its platform. Of that
 * account's models only those answer that the company has ticked, the first one in place of any other.
 */
export function placeOf(
  { store, secrets }: Pick<Office, 'store' | 'secrets'>,
  choice?: ModelChoice,
): Place | undefined {
  const { platform, model } = choice ?? usualModel
  if (!platform || !model) return undefined
  const row = store.first(
    store.query.selectFrom('model_connections').selectAll().where('platform', '=', platform),
  )
  if (!row) return undefined
  const ticked = (JSON.parse(row.models) as OfferedModel[]).map(({ Value }) => Value)
  const asked = ticked.includes(model) ? model : (ticked[0] ?? model)
  return { url: row.url, key: secrets.open(row.secrets).apikey ?? '', model: asked }
}

/** The usual model, or the first at the company's first account; nothing only where it has connected none at all. */
export function anyPlace(office: Pick<Office, 'store' | 'secrets'>): Place | undefined {
  const { store } = office
  const usual = placeOf(office)
  if (usual) return usual
  const account = store.first(
    store.query.selectFrom('model_connections').select(['platform', 'models']).orderBy('id'),
  )
  if (!account) return undefined
  const [own] = JSON.parse(account.models) as OfferedModel[]
  const known = offered.find(({ platform }) => platform === account.platform)?.models[0]
  return placeOf(office, { type: 1, platform: account.platform, model: (own ?? known)?.Value })
}

/** Where the first of the chosen models answers for which there is an account, or else any that is connected. */
export function connectedPlace(
  office: Pick<Office, 'store' | 'secrets'>,
  ...choices: (ModelChoice | undefined)[]
): Place | undefined {
  for (const choice of choices) {
    const place = placeOf(office, choice)
    if (place) return place
  }
  return anyPlace(office)
}
