/*
 * Turns the ids and codes that a conversation holds into words for the reader of an export. All
 * tables are read from the store once, when readNames runs, so later calls only look things up in
 * memory and keep to the names of that moment. An export builds one such set and shares it between
 * the workbook's columns and the page writer.
 */
import { isWebChannel, productNames, type Channel } from '@/contract/channelRules'
import { accessway } from '@/contract/enums'
import type { HistorySession } from '@/contract/history'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { engineOf } from '@/contract/visits/searchEngines'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { placesIn } from '@/cloud/language/languages/places'
import type { TextOf } from '@/cloud/language/languages/exportTexts'

/** Names behind the ids that conversations hold. */
export interface Names {
  agent(id: number | string): string
  robot(id: number | string): string
  customerTags(ids: string): string
  sessionTags(ids: string): string
  /** The titles of customer fields by their keys. */
  field(key: string): string
  channel(session: HistorySession): string
  source(session: HistorySession): string
  /** Where a visitor was. */
  place(session: HistorySession): string
}

/**
 * Turned round, from code to name, because a session carries only the code.
 */
const channels = Object.fromEntries(Object.entries(accessway).map(([name, code]) => [code, name as Channel]))

export function readNames(store: Store, text: TextOf, lng: ProgramLanguage): Names {
  // Keys are made strings, since ids come as numbers from columns and as text from split lists: 7
  // and '7' find the same name. What isn't found gives the second argument, or '' without one.
  const read = (sql: string) => {
    const rows = store.statement(sql).all() as { id: number | string; name: string }[]
    const names = new Map(rows.map(({ id, name }) => [String(id), name]))
    return (id: number | string, unknown = '') => names.get(String(id)) ?? unknown
  }
  const agents = read('SELECT id, operatorname AS name FROM agents')
  const robots = read('SELECT id, name FROM robots UNION ALL SELECT id, name FROM former_robots')
  const tags = read('SELECT id, name FROM customer_tags')
  const labels = read('SELECT id, name FROM session_tags')
  const fields = new Map(
    readSetting(store, 'customerfields').map(({ field, name, type }) => [
      field,
      // The company names its own; the system's are told in the language of the reader.
      type ? name : text(`customer_${field}` as 'customer_name'),
    ]),
  )
  const placeIn = placesIn(lng)
  // Unknown ids drop out: '3,9,4' without a tag 9 gives the two names that exist, with one comma
  // between them.
  const all = (names: typeof tags) => (ids: string) =>
    ids
      .split(',')
      .map((id) => names(id))
      .filter(Boolean)
      .join(', ')

  return {
    agent: (id) => agents(id, text('sysname')),
    robot: (id) => robots(id, text('unknown')),
    customerTags: all(tags),
    sessionTags: all(labels),
    field: (key) => fields.get(key) ?? key,
    channel({ accessway: code }) {
      const channel = channels[code]!
      return productNames[channel] ?? text(channel as 'web')
    },
    // The order of the checks counts: only web channels have a referring page to judge, and only a
    // search engine brings a search word, joined on with '-'.
    source({ accessway: code, appname, pagerefer, searchkey }) {
      if (!isWebChannel(code)) return appname
      if (!pagerefer) return text('refer_norefer')
      const engine = engineOf(pagerefer)
      if (!engine) return text('refer_friendlink')
      return [text(`refer_${engine}`), searchkey].filter(Boolean).join('-')
    },
    place: ({ iplocation, country, province, city }) =>
      placeIn(iplocation || [country, province, city].filter(Boolean).join(' ')),
  }
}
