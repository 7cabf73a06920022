/*
 * Keeps the sensitive word rules for one kind of sender at a time in `list`, and changes them
 * through the host. Stored rules hold their words and channels as JSON text: `editRule` unpacks
 * them into a draft, and `saveRule` checks the draft and packs it again. Saving and deleting load
 * the list anew on success, so the shown rules are not altered by hand.
 */
import { shallowReactive } from 'vue'
import { offeredChannels } from '@/contract/channelRules'
import { enumErrorCode } from '@/contract/enums'
import type { StoredSensitiveRule } from '@/contract/sensitiveWords'
import { Settings_sensitiveWord_MultiLang } from '@/www/i18n/main/settings/dialogue/sensitiveword'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showConfirm, showErrorTip, showFailed, showLoadFailed } from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

/** Whose messages the rules are for. */
export type Kind = '0' | '1'

export const MOST_WORDS = 10
const OWN_WORDS = 0
/**
 * Without the global flag `test` keeps no position between calls, so the one pattern can serve for
 * many words.
 */
const FORBIDDEN = /[$^*()+?{}.[\]|]/

const { getLngStr } = Settings_sensitiveWord_MultiLang

export const list = shallowReactive({
  kind: '0' as Kind,
  /** None before the first answer. */
  rules: undefined as readonly StoredSensitiveRule[] | undefined,
})

const take = newestAnswer()

export const loadRules = (kind: Kind = list.kind): Promise<void> => {
  // Another kind clears the rules at once, so that those of the old kind never show under the new
  // one. Loading the same kind again keeps them on show until the answer.
  if (kind !== list.kind) Object.assign(list, { kind, rules: undefined })
  return take(api.invoke('hostChat', 'post_withauth Sensitive:getlist', { kind }), ({ error_code, data }) => {
    if (error_code) showLoadFailed()
    else list.rules = data.sensitives ?? []
  })
}

/** Both switches, saved at once. */
export const useWordSwitches = () =>
  useNamedSettings({
    save: async (record) => (await api.invoke('hostChat', 'saveSettingWith', record as never)).code === 0,
  })

/** A rule as it is made or changed. */
export interface RuleDraft {
  id?: number
  ruletype: 0 | 1
  words: string[]
  /** Kinds of private data. */
  data: string[]
  channels: number[]
}

export const newRule = (): RuleDraft => ({ ruletype: 0, words: [''], data: [], channels: [] })

export const wordsOf = ({ word }: StoredSensitiveRule): string[] => JSON.parse(word) as string[]

/** The channels of a rule; a rule for none holds on all. */
export function channelsOf({ accessway }: StoredSensitiveRule): number[] {
  // Codes are stored as strings, so '["3","1"]' becomes [3, 1].
  const codes = (JSON.parse(accessway) as string[]).map(Number)
  // Filtering the offered channels, rather than the stored codes, gives their usual order and
  // drops codes that are not offered.
  return codes.length ? offeredChannels.filter((code) => codes.includes(code)) : [...offeredChannels]
}

/**
 * Comparing lengths is enough as long as the list holds offered channels without repeats, as
 * `channelsOf` returns them.
 */
export const isEverywhere = (channels: readonly number[]): boolean =>
  channels.length === offeredChannels.length

/**
 * The stored `word` goes either to `words` or to `data`, depending on the type; the other one
 * starts out blank, with one empty row in the case of words.
 */
export const editRule = (rule: StoredSensitiveRule): RuleDraft => ({
  id: rule.id,
  ruletype: rule.ruletype as 0 | 1,
  words: rule.ruletype === OWN_WORDS ? wordsOf(rule) : [''],
  data: rule.ruletype === OWN_WORDS ? [] : wordsOf(rule),
  channels: channelsOf(rule),
})

export async function findRule(id: number) {
  const { kind } = list
  const { error_code, data } = await api.invoke('hostChat', 'post_withauth Sensitive:getlist', { kind })
  // A failed read is passed on as undefined and a missing list as an empty one, so that failure is
  // not mistaken for a deleted rule.
  return storedIn(error_code ? undefined : (data.sensitives ?? []), (rule) => rule.id === id)
}

export async function saveRule({
  id,
  ruletype,
  words,
  data,
  channels,
}: RuleDraft): Promise<boolean | Refusal> {
  // Blanks go first, inside words too, and repeats after that: "a b", "ab" and "" leave just "ab".
  // The other way round, "a b" and "ab" would both stay.
  const own = [...new Set(words.map((word) => word.replace(/\s/g, '')).filter(Boolean))]
  // Picking from the fixed pair gives one order and lets no other name through.
  const chosen = ruletype === OWN_WORDS ? own : ['phone', 'email'].filter((name) => data.includes(name))
  // The signs are looked for in the cleaned words, and only when the rule uses words of its own.
  if (ruletype === OWN_WORDS && own.some((word) => FORBIDDEN.test(word)))
    return { field: 'word', text: getLngStr('signs') }
  if (!chosen.length) return { field: 'word', text: getLngStr('words_missing') }
  if (!channels.length) return { field: 'channels', text: getLngStr('channels_missing') }

  // `wordsOf` and `channelsOf` parse these two texts, so their form must change together with
  // those functions.
  const rule = {
    kind: list.kind,
    ruletype,
    accessway: JSON.stringify(channels.map(String)),
    word: JSON.stringify(chosen),
  } as never
  const { error_code } = id
    ? await api.invoke('hostChat', 'post_withauth Sensitive:edit', Object.assign({ id: String(id) }, rule))
    : await api.invoke('hostChat', 'post_withauth Sensitive:add', Object.assign({ id: '' as const }, rule))
  // After a refusal the list is not loaded again, and false tells the caller that nothing was
  // saved.
  if (error_code) {
    if (error_code === enumErrorCode.maxonline_error) showErrorTip(getLngStr('limit'))
    else showFailed(getLngStr('failed'))
    return false
  }
  void loadRules()
  return true
}

export function deleteRules(rules: readonly StoredSensitiveRule[]): void {
  showConfirm('', getLngStr(rules.length === 1 ? 'delete_one' : 'delete_all'), async () => {
    // The answer is awaited before loading, so the new list is asked for only once the service has
    // deleted the rules.
    const ids = rules.map(({ id }) => id)
    const { error_code } = await api.invoke('hostChat', 'post_withauth Sensitive:delete', ids)
    if (error_code) showFailed(getLngStr('failed'))
    else void loadRules()
  })
}
