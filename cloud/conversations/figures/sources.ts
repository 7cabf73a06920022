import { accessway } from '@/contract/enums'
import { engineOf } from '@/contract/visits/searchEngines'

export interface Arrival {
  accessway: number
  pagerefer: string
  /** Where the visit began. */
  pageurl: string
  scene: number
}

/** The engines as filters and reports number them; a paid result of the first is 3. */
const engines = { baidu: 2, so: 4, sogou: 5, sm: 6, bing: 7, google: 8, toutiao: 9 }
const PAID = 3

export const cameBy = { itself: 0, link: 1, engine: 2 } as const

const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).host : '')

/** Baidu marks the pages to which its advertisements lead. */
export const isPaidSearch = (pagerefer: string, pageurl: string): boolean =>
  engineOf(pagerefer) === 'baidu' && URL.canParse(pageurl) && new URL(pageurl).searchParams.has('bd_vid')

/** How a visitor came: directly, by a link on another site, or by a search engine, which has its own number from 2 on. */
export function sourceOf({ accessway: channel, pagerefer, pageurl, scene }: Arrival): number {
  if (channel === accessway.bdbcp) return PAID
  const engine = engineOf(pagerefer)
  if (engine) return engine === 'baidu' && scene > 0 ? PAID : engines[engine]
  return pagerefer && hostOf(pagerefer) !== hostOf(pageurl) ? cameBy.link : cameBy.itself
}
