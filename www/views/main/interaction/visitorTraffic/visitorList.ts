import { computed, shallowReactive } from 'vue'
import { accessway, visitorStatus } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { isVisible } from '@/contract/sessionFilter'
import { Main_MultiLang } from '@/www/i18n/main'
import { calmRef, drawNow } from '@/www/common/calmRef'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { viewer } from '@/www/views/main/chat/list/viewer'
import { showLoadFailed, showSuccessTip } from '@/www/shared/prompts'
import type { Condition } from '@/www/shared/conditions/condition'
import { columns } from './columns'
import { fieldList, toRule } from './conditions'
import { details } from './details'
import { buildItem, type VisitorRow } from './rows'
import { passes, type Rule } from './rules'

export type Tab = 'all' | 'chat' | 'wait' | 'visit' | 'leave'

/** Who is on the company's pages, and what the agent wants to see of it. */
export const traffic = shallowReactive({
  tab: 'all' as Tab,
  conditions: [] as Condition[],
  /** The chosen columns in their order. */
  shown: [] as string[],
  loading: false,
})

/** In the order in which they came; a newer record takes the place of the one before. */
const byVisitor = new Map<string, VisitorRow>()
const rows = calmRef<readonly VisitorRow[]>([])

/** What was told while the list was on its way, which it may not have yet. */
let early: Session[] | undefined
const take = newestAnswer()

/** Opens the list anew. False when it couldn't be loaded. */
export async function init(): Promise<boolean> {
  Object.assign(traffic, { tab: 'all', conditions: [], shown: columns.read() })
  early = []
  let isLoaded = true
  await take(api.invoke('hostInteraction', 'getSeesionList'), (sessions) => {
    isLoaded = sessions !== null
    arrive(sessions ?? [])
  })
  return isLoaded
}

/** Draws a list that has arrived, with what was told meanwhile. */
function arrive(sessions: readonly Session[]): void {
  const since = early ?? []
  early = undefined
  byVisitor.clear()
  syncSession([...sessions, ...since])
  drawNow()
}

/** Takes newer records. Who leaves stays in the list, among the recent ones. */
export function syncSession(sessions: readonly Session[] = []): void {
  if (early) return void early.push(...sessions)
  const agent = viewer()
  for (const session of sessions) {
    if (session.accessway !== accessway.colleague && isVisible(session, agent))
      byVisitor.set(session.visitorid, buildItem(session))
  }
  rows.value = [...byVisitor.values()]
  const { current } = details
  details.current = byVisitor.get(current?.visitorid ?? '')?.session ?? current
}

/** The service no longer lists them: they left long ago, or the agent may not see them any more. */
export function dropSessions(visitorids: readonly string[]): void {
  for (const visitorid of visitorids) byVisitor.delete(visitorid)
  rows.value = [...byVisitor.values()]
}

/** Over all rows, whatever the conditions are. */
export const counts = computed(() => {
  const found: Record<Tab, number> = { all: rows.value.length, chat: 0, wait: 0, visit: 0, leave: 0 }
  for (const { status } of rows.value) {
    const tab = (['leave', 'visit', 'wait', 'chat'] as const)[status]
    if (tab) found[tab]++
  }
  return found
})

export function getRules(): Rule[] {
  const { tab, conditions } = traffic
  const subjects = conditions.length ? fieldList() : []
  return [
    ...(tab === 'all' ? [] : [{ field: 'status', op: 1, value: visitorStatus[tab] } as const]),
    ...conditions.map((condition) => toRule(subjects, condition)),
  ]
}

/** The rows that the tab and the conditions leave. */
export const found = computed(() => {
  const rules = getRules()
  return rules.length ? rows.value.filter((row) => rules.every((rule) => passes(row, rule))) : rows.value
})

/** Shows at once what has changed since the list was drawn, and asks whether that was all. */
export async function refresh(): Promise<void> {
  drawNow()
  traffic.loading = true
  await take(api.invoke('hostInteraction', 'getSeesionList'), (sessions) => {
    if (!sessions) showLoadFailed()
    // It can stand in for the answer with which the list opens.
    arrive(sessions ?? [...byVisitor.values()].map(({ session }) => session))
  }).finally(() => (traffic.loading = false))
}

export function showColumns(fields: string[]): boolean {
  traffic.shown = fields
  if (columns.save(fields)) showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
  return true
}
