import { shallowReactive } from 'vue'
import { BASE_IN_USE, type KnowledgeBase } from '@/contract/knowledge'
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import {
  failedText,
  showConfirm,
  showDone,
  showErrorTip,
  showFailed,
  showLoadFailed,
} from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { askingHost } from './askingHost'

const { getLngStr } = Knowledge_MultiLang

/** The kinds of knowledge bases, by their numbers. */
export const baseKinds = () =>
  (['faq', 'document', 'table'] as const).map((kind, id) => ({
    id: id as KnowledgeBase['btype'],
    name: getLngStr(`kind_${kind}`),
    note: getLngStr(`kind_${kind}_note`),
  }))

const ask = askingHost('JSKnowledgeBase', [
  'getRobotBaseList',
  'addRobotBaseList',
  'updateBaseByName',
  'deleterobotBase',
])

export const knowledge = shallowReactive({
  bases: [] as readonly KnowledgeBase[],
  /** The kind that is looked for, as text, or none. */
  kind: '',
  word: '',
})

const take = newestAnswer()

export async function loadBases(): Promise<boolean> {
  let isLoaded = true
  const { kind, word: name } = knowledge
  const btype = (kind === '' ? -1 : Number(kind)) as -1 | KnowledgeBase['btype']
  await take(ask.getRobotBaseList({ btype, name }), ({ code, list }) => {
    isLoaded = code === 1
    if (isLoaded) knowledge.bases = list
    else showLoadFailed()
  })
  return isLoaded
}

/** All bases of a kind, whatever is looked for; nothing if they can't be had. */
export async function basesOf(btype: KnowledgeBase['btype']): Promise<readonly KnowledgeBase[] | undefined> {
  const { code, list } = await ask.getRobotBaseList({ btype, name: '' })
  return code === 1 ? list : undefined
}

export function findBases(search: Partial<Pick<typeof knowledge, 'kind' | 'word'>>): void {
  Object.assign(knowledge, search)
  void loadBases()
}

export const forgetSearch = (): void => void Object.assign(knowledge, { kind: '', word: '' })

/** Saves a name; the dialog stays open with what was typed unless that works. */
async function save(name: string, send: () => Promise<{ code: number }>): Promise<boolean | Refusal> {
  if (!name.trim()) return { field: 'name', error: getLngStr('name_missing') }
  const { code } = await send()
  if (code !== 1) return { field: 'name', text: failedText() }
  showDone()
  void loadBases()
  return true
}

export const addBase = (name: string, btype: KnowledgeBase['btype']) =>
  save(name, () => ask.addRobotBaseList({ name, btype }))

export const renameBase = ({ id }: KnowledgeBase, name: string) =>
  save(name, () => ask.updateBaseByName({ id, name }))

export function deleteBase({ id, btype, quote }: KnowledgeBase): void {
  if (quote) return showErrorTip(getLngStr('in_use'))
  showConfirm('', getLngStr('delete_base'), async () => {
    const { code } = await ask.deleterobotBase({ id, btype })
    if (code === 1) showDone()
    else if (code === BASE_IN_USE) showErrorTip(getLngStr('in_use'))
    else showFailed()
    void loadBases()
  })
}
