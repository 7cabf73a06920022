import type { SourceView } from '@/contract/reports/sources'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'

/** Directly, by links, by search engines. */
const ways = ['string8', 'string9', 'string10'] as const

/** By their numbers, from 2 on. */
const engines = [
  'string11',
  'string12',
  'string13',
  'string14',
  'string15',
  'string16',
  'string17',
  'string18',
] as const

const listsWays = (view: string) => view === '' || view === '0'

/** Addresses need more room than names. */
export const sourceWidth = (view: string): number => (['1', '3', '4'].includes(view) ? 320 : 200)

/** What stands in the table of a view for a source; addresses are their own names. */
export function sourceName(view: SourceView, source: number | string): string {
  if (!listsWays(view) && view !== '2') return String(source)
  const key = view === '2' ? engines[Number(source) - 2] : ways[Number(source)]
  return key ? Analysis_MultiLang.getLngStr(key) : ''
}

/** Links and search engines have a view of their own, which has their number as its key. */
export const viewBehind = (view: string, source: number | string | undefined): SourceView | undefined =>
  listsWays(view) && (source === 1 || source === 2) ? `${source}` : undefined
