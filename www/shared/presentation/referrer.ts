import { isWebChannel } from '@/contract/channelRules'
import { accessway } from '@/contract/enums'
import { engineOf, getSearchWord, searchEngines, type SearchEngine } from '@/contract/visits/searchEngines'
import { Main_MultiLang } from '@/www/i18n/main'
import { getOperatorName } from '@/www/shared/config/lookups'
import { otherOperator } from './colleague'
import type { VisitorRecord } from './visitorRecord'

type Address = string | null | undefined

export interface Referrer {
  /** The engine, or "link" for any other page. */
  refer: string
  engine_name: string
  word: string
  /** The engine's name and the words searched for. */
  engine_word: string
}

export function parsePagerefer(address: Address): Referrer {
  const engine = engineOf(address)
  if (!engine) return { refer: 'link', engine_name: '', word: '', engine_word: '' }
  const word = getSearchWord(address, engine) ?? ''
  const name = Main_MultiLang.getLngStr(`refer_${engine}`)
  const refer = engine === 'sogou' ? 'sougou' : engine
  return { refer, engine_name: name, word, engine_word: word ? `${name} - ${word}` : name }
}

/** Whether the address lies on a host with that label, such as "so" in www.so.com. */
export const checkSearchEngine = (address: Address, word: string): boolean =>
  Object.hasOwn(searchEngines, word) && searchEngines[word as SearchEngine](address)

/** Where a visitor came from: the search engine, the channel's account or the colleague. */
export function getChannelName(visitor: VisitorRecord): string {
  const channel = Number(visitor.accessway)
  if (channel === accessway.colleague) return getOperatorName(otherOperator(visitor))
  if (!isWebChannel(channel)) return visitor.appname ?? ''
  if (!visitor.pagerefer) return Main_MultiLang.getLngStr('refer_norefer')
  const { refer, engine_name } = parsePagerefer(visitor.pagerefer)
  if (refer === 'link') return Main_MultiLang.getLngStr('refer_friendlink')
  return visitor.searchkey ? `${engine_name}-${visitor.searchkey}` : engine_name
}
