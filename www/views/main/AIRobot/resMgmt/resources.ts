import {
  type Entity,
  type EntityKind,
  type EntityValue,
  type Intent,
  type Variable,
  type WordRule,
  entityKinds,
  resourceLimits,
  variableName,
} from '@/contract/robotResources'
import { Main_MultiLang } from '@/www/i18n/main'
import { Resources_MultiLang } from '@/www/i18n/main/AIRobot/resources'
import { api } from '@/www/common/requests/api'
import { showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { distinct, resourceList } from './resourceList'

const { getLngStr } = Resources_MultiLang
type Outcome = Promise<true | Refusal>

export const intents = resourceList<Intent>({
  load: () => api.invoke('hostRobot', 'post intent/page'),
  remove: (id) => api.invoke('hostRobot', 'post intent/del', { id }),
})
export const entities = resourceList<Entity>({
  load: () => api.invoke('hostRobot', 'post entity/page'),
  remove: (id) => api.invoke('hostRobot', 'post entity/del', { id }),
})
export const variables = resourceList<Variable>({
  load: () => api.invoke('hostRobot', 'post var/page'),
  remove: (id) => api.invoke('hostRobot', 'post var/del', { id }),
})
export const wordRules = resourceList<WordRule>({
  async load() {
    const { error_code, data } = await api.invoke('hostRobot', 'post sensitive/list')
    return { error_code, data: data?.list }
  },
  remove: (id) => api.invoke('hostRobot', 'post sensitive/del', { id }),
})

export const textsIn = (list: string): string[] => JSON.parse(list || '[]') as string[]

interface IntentDraft {
  name: string
  words: string[]
  questions: string[]
}

export async function saveIntent(draft: IntentDraft, id?: number): Outcome {
  const name = draft.name.trim()
  const words = distinct(draft.words)
  if (!name) return { field: 'name', error: getLngStr('intent_name_missing') }
  if (!words.length) return { field: 'word', error: getLngStr('words_missing') }
  const form = { name, words: JSON.stringify(words), questions: JSON.stringify(distinct(draft.questions)) }
  const { error_code } = id
    ? await api.invoke('hostRobot', 'post intent/update', { id, ...form })
    : await api.invoke('hostRobot', 'post intent/add', { id: 0, ...form })
  return intents.settle(error_code, getLngStr('intent_limit'))
}

/** A value of an entity, with a synonym that somebody types. */
export interface TypedValue extends EntityValue {
  typed?: string
}

/** Synonyms with one more, where there is one and room for it. */
export function withWord(synonyms: string[], typed: string): string[] {
  const word = typed.trim()
  const isNew = word && !synonyms.includes(word) && synonyms.length < resourceLimits.synonyms
  return isNew ? [...synonyms, word] : synonyms
}

interface EntityDraft {
  name: string
  kind?: EntityKind
  values: TypedValue[]
  remark: string
}

export async function saveEntity({ kind, values, ...draft }: EntityDraft, id?: number): Outcome {
  const name = draft.name.trim()
  if (!name) return { field: 'name', error: getLngStr('entity_name_missing') }
  if (kind === undefined) return { field: 'kind', error: getLngStr('entity_kind_missing') }
  const written = values.map(({ typed = '', ...one }) => ({
    value: one.value.trim(),
    values: withWord(one.values, typed),
  }))
  const own = kind === entityKinds.own ? written : []
  if (kind === entityKinds.own && !own.length) return { field: 'values', text: getLngStr('values_missing') }
  const blank = own.findIndex(({ value }) => !value)
  if (blank >= 0) return { field: `value ${blank}`, error: getLngStr('value_missing') }
  const form = { name, kind, items: JSON.stringify(own), remark: draft.remark.trim() }
  const { error_code } = id
    ? await api.invoke('hostRobot', 'post entity/update', { id, ...form })
    : await api.invoke('hostRobot', 'post entity/add', { id: 0, ...form })
  return entities.settle(error_code, getLngStr('entity_limit'), Main_MultiLang.getLngStr('string8'))
}

export async function saveVariable(draft: Omit<Variable, 'id'>, id?: number): Outcome {
  const form = { name: draft.name.trim(), remark: draft.remark.trim() }
  if (!form.name) return { field: 'name', error: getLngStr('variable_name_missing') }
  if (!variableName.test(form.name)) return { field: 'name', error: getLngStr('variable_name_wrong') }
  const { error_code } = id
    ? await api.invoke('hostRobot', 'post var/update', { id, ...form })
    : await api.invoke('hostRobot', 'post var/add', { id: 0, ...form })
  return variables.settle(error_code, getLngStr('variable_limit'), Main_MultiLang.getLngStr('string8'))
}

interface WordRuleDraft {
  /** One word to a line. */
  text: string
  scope: 0 | 1
  robotids: number[]
  state: WordRule['state']
}

export async function saveWordRule({ text, scope, robotids, state }: WordRuleDraft, id?: number): Outcome {
  const words = distinct(text.split(/\r?\n/))
  if (!words.length) return { field: 'words', error: getLngStr('rule_words_missing') }
  if (words.some((word) => word.length > resourceLimits.ruleWord))
    return { field: 'words', error: getLngStr('rule_word_long') }
  if (words.length > resourceLimits.rule) return { field: 'words', error: getLngStr('rule_words_many') }
  if (scope && !robotids.length) return { field: 'robots', text: getLngStr('robots_missing') }
  const form = { scope, words, robotids: scope ? robotids : [], state }
  const { error_code } = id
    ? await api.invoke('hostRobot', 'post sensitive/update', { id, ...form })
    : await api.invoke('hostRobot', 'post sensitive/add', { id: 0, ...form })
  return wordRules.settle(error_code, getLngStr('rule_limit'))
}

export async function switchWordRule({ id, state }: WordRule): Promise<void> {
  const changed = { id, state: state ? 0 : 1 } as const
  const { error_code } = await api.invoke('hostRobot', 'post sensitive/update', changed)
  if (error_code) return showFailed()
  wordRules.rows = wordRules.rows?.map((rule) => (rule.id === id ? { ...rule, ...changed } : rule))
}

/** The kinds of entities in the order in which they are offered. */
export const entityKindNames = (): { id: EntityKind; name: string }[] => [
  { id: entityKinds.own, name: getLngStr('kind_own') },
  { id: entityKinds.country, name: getLngStr('kind_country') },
  { id: entityKinds.province, name: getLngStr('kind_province') },
  { id: entityKinds.city, name: getLngStr('kind_city') },
  { id: entityKinds.identityCard, name: getLngStr('kind_card') },
  { id: entityKinds.phone, name: getLngStr('kind_phone') },
  { id: entityKinds.email, name: getLngStr('kind_email') },
  { id: entityKinds.qq, name: 'QQ' },
  { id: entityKinds.ip, name: 'IP' },
  { id: entityKinds.url, name: 'URL' },
]
