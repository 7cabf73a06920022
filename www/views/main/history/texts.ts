import type { HistorySession } from '@/contract/history'
import { Main_MultiLang } from '@/www/i18n/main'
import { History_MultiLang } from '@/www/i18n/main/history'
import { joinUnits } from '@/www/common/util/duration'
import { getCustomerFields, getOperatorName, getRobotProfile } from '@/www/shared/config/lookups'
import { listed } from '@/www/common/util/listed'

const { getLngStr } = History_MultiLang

/** The kind of a conversation by how much was said in it. */
export function formatSessionType(type: number | string) {
  const kinds = { 0: 'visit', 1: 'miss', 3: 'good', 4: 'best' } as const
  return kinds[Number(type) as keyof typeof kinds] ?? 'general'
}

export const trimLine = (text: string | null | undefined): string => (text ?? '').replace(/^\|+|\|+$/g, '')

const units = [
  [86_400, 'span_days'],
  [3_600, 'span_hours'],
  [60, 'span_minutes'],
  [1, 'span_seconds'],
] as const

/** A duration in days, hours, minutes and seconds, without the parts that are 0. */
export function myFunction(seconds: number): string {
  let rest = seconds
  const parts = units.map(([length, name]) => {
    const count = length === 1 ? Math.ceil(rest) : Math.floor(rest / length)
    rest -= count * length
    return count > 0 ? Main_MultiLang.getLngStr(name, count) : ''
  })
  return joinUnits(parts)
}

type Lines = [name: string, value: string | number][]

/** Nobody has answered: that took no time at all, however long the visitor waited. */
const waitText = (seconds: number | null) => {
  if (seconds === null) return '-'
  return seconds < 1 ? getLngStr('responsetime_3') : myFunction(seconds)
}

export const responseLines = ({ accesstime, responsetime }: HistorySession): Lines => [
  [getLngStr('responsetime_1'), waitText(accesstime)],
  [getLngStr('responsetime_2'), waitText(responsetime)],
]

const people = (first: number | string, all: string, nameOf: (id: string) => string): Lines => [
  [getLngStr('messagevolume_3'), Number(first) ? nameOf(String(first)) : '-'],
  [getLngStr('messagevolume_4'), listed(trimLine(all).split('|').filter(Boolean).map(nameOf)) || '-'],
]

export const agentLines = ({ firstchatoid, chatoperatorids }: HistorySession): Lines =>
  people(firstchatoid, chatoperatorids, getOperatorName)

export const robotLines = ({ firstchatrid, chatrobotids }: HistorySession): Lines =>
  people(firstchatrid, chatrobotids, (id) => getRobotProfile(id).name)

export const volumeLines = ({ ocount, vcount }: HistorySession): Lines => [
  [getLngStr('messagevolume_1'), ocount],
  [getLngStr('messagevolume_2'), vcount],
]

/** A full-width colon brings its own space. */
const colon = () => Main_MultiLang.getLngStr('colon').replace(':', ': ')

/** The contacts of a lead, each under its own title or the name of its customer field. */
export function leadLines({ clueinfo }: HistorySession): Lines {
  try {
    const items = JSON.parse(clueinfo || '[]') as { name: string; title: string; value: string }[]
    const fields = getCustomerFields()
    return items.map(({ name, title, value }) => {
      const field = title || (fields.find((one) => one.field === name)?.name ?? name)
      return [`${field}${colon()}`, value]
    })
  } catch {
    return []
  }
}
