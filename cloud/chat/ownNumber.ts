import { accessway } from '@/contract/enums'
import { maskWords } from '../sensitiveWords/filter'
import type { Store } from '../store/store'
import type { VisitorTable } from './schema'

/** The number from which somebody writes on WhatsApp, unless the company hides numbers there from its agents. */
export function ownNumber(
  store: Store,
  { accessway: channel, openid }: Pick<VisitorTable, 'accessway' | 'openid'>,
): { ownnumber?: string } {
  if (channel !== accessway.whatsapp || !/^\d+$/.test(openid)) return {}
  const ownnumber = `+${openid}`
  return maskWords(store, 'visitor', channel, ownnumber) === ownnumber ? { ownnumber } : {}
}
