import { accessway } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import {
  getSearchWord,
  isBaidu,
  isBing,
  isGoogle,
  isSM,
  isSo,
  isSogou,
  isToutiao,
} from '@/www/modules/common/util/searchengine'
import { getOperatorName } from '../lookups'
import { otherOperator } from './colleague'
import type { VisitorRecord } from './visitorRecord'

type Address = string | null | undefined

const engines = [
  { name: 'baidu', refer: 'baidu', avatar: 'browser_baidu', owns: isBaidu },
  { name: 'google', refer: 'google', avatar: 'browser_google', owns: isGoogle },
  { name: 'bing', refer: 'bing', avatar: 'browser_bing', owns: isBing },
  { name: 'sogou', refer: 'sougou', avatar: 'browser_sougou', owns: isSogou },
  { name: 'so', refer: 'so', avatar: 'browser_360', owns: isSo },
  { name: 'sm', refer: 'sm', avatar: 'browser_sm', owns: isSM },
  { name: 'toutiao', refer: 'toutiao', avatar: 'browser_toutiao', owns: isToutiao },
] as const

/** The search engine that an address belongs to. */
export const findEngine = (address: Address) => engines.find(({ owns }) => owns(address))

export interface Referrer {
  /** The engine, or "link" for any other page. */
  refer: string
  engine_name: string
  word: string
  /** The engine's name and the words searched for. */
  engine_word: string
}

export function parsePagerefer(address: Address): Referrer {
  const engine = findEngine(address)
  if (!engine) return { refer: 'link', engine_name: '', word: '', engine_word: '' }
  const word = getSearchWord(address, engine.name) ?? ''
  const name = Main_MultiLang.getLngStr(`refer_${engine.name}`)
  return { refer: engine.refer, engine_name: name, word, engine_word: word ? `${name} - ${word}` : name }
}

/** Whether the address lies on a host with that label, such as "so" in www.so.com. */
export function checkSearchEngine(address: Address, word: string): boolean {
  return engines.some(({ name, owns }) => name === word && owns(address))
}

/** Where a visitor came from: the search engine, the channel's account or the colleague. */
export function getChannelName(visitor: VisitorRecord): string {
  const channel = Number(visitor.accessway)
  if (channel === accessway.colleague) return getOperatorName(otherOperator(visitor))
  if (channel !== accessway.web && channel !== accessway.bdbcp) return visitor.appname ?? ''
  if (!visitor.pagerefer) return Main_MultiLang.getLngStr('refer_norefer')
  const { refer, engine_name } = parsePagerefer(visitor.pagerefer)
  if (refer === 'link') return Main_MultiLang.getLngStr('refer_friendlink')
  return visitor.searchkey ? `${engine_name}-${visitor.searchkey}` : engine_name
}
