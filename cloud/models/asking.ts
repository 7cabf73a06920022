import { completionsAddress, type OfferedModel } from '@/contract/models'
import type { ModelChoice } from '@/contract/settings/robots'
import type { Office } from '../office'
import { postJson } from '../postJson'
import { usualModel } from './catalogue'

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

/** Asks a model in the usual form of chat completions. */
export async function askAt(
  { url, key, model }: Place,
  messages: readonly (Said | Shown)[],
  signal?: AbortSignal,
): Promise<string> {
  const answer = await postJson(completionsAddress(url), JSON.stringify({ model, messages }), {
    headers: { authorization: `Bearer ${key}` },
    longest: LONGEST,
    signal,
  })
  const { choices } = JSON.parse(answer) as { choices?: { message?: { content?: unknown } }[] }
  const content = choices?.[0]?.message?.content
  if (typeof content !== 'string' || !content.trim()) throw new Error('the model said nothing')
  return content.trim()
}

/** Where a chosen model answers, or the usual one; nothing while the company has no account at its platform. */
export function placeOf(
  { store, secrets }: Pick<Office, 'store' | 'secrets'>,
  choice?: ModelChoice,
): Place | undefined {
  const { platform, model } = choice ?? usualModel
  if (!platform || !model) return undefined
  const row = store.first(
    store.query.selectFrom('model_connections').selectAll().where('platform', '=', platform),
  )
  return row && { url: row.url, key: secrets.open(row.secrets).apikey ?? '', model }
}

/** For what belongs to no AI employee: the usual model, or the first that the company has chosen at its own accounts. */
export function anyPlace(office: Pick<Office, 'store' | 'secrets'>): Place | undefined {
  const { store } = office
  const accounts = store.all(store.query.selectFrom('model_connections').select(['platform', 'models']))
  const chosen = accounts.flatMap(({ platform, models }) =>
    (JSON.parse(models) as OfferedModel[]).map(({ Value }) => ({ type: 1 as const, platform, model: Value })),
  )
  return placeOf(office) ?? (chosen[0] && placeOf(office, chosen[0]))
}
