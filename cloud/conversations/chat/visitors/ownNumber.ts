import { soughtNumbers } from '@/contract/customerValues'
import { accessway } from '@/contract/enums'
import { maskWords } from '../../sensitiveWords/filter'
import type { Store } from '@/cloud/ground/store/store'
import type { VisitorTable } from '../schema'

/** The number from which somebody writes on WhatsApp, unless the company hides numbers there from its agents. */
export function ownNumber(
  store: Store,
  { accessway: channel, openid }: Pick<VisitorTable, 'accessway' | 'openid'>,
): { ownnumber?: string } {
  if (channel !== accessway.whatsapp || !/^\d+$/.test(openid)) return {}
  const ownnumber = `+${openid}`
  return maskWords(store, 'visitor', channel, ownnumber) === ownnumber ? { ownnumber } : {}
}

/** The last digits of a telephone number. Whoever types less means something else. */
export const LEAST_OF_CONTACT = 4

const WRITERS = `SELECT visitorid, accessway, openid FROM visitors
  WHERE accessway = ${accessway.whatsapp} AND openid <> '' AND instr(openid, ?)`

/** Whether a number is another one without its country. */
const isAtHome = (number: string, whole: string) =>
  number.length > 8 && whole.endsWith(number) && whole.length - number.length <= 3

/** Who writes on WhatsApp from a number with these digits, or from exactly this one. */
export function writersFrom(store: Store, typed: string, isWhole = false): string[] {
  const numbers = soughtNumbers(typed)
    .map((form) => form.replace('+', ''))
    .filter((form) => form.length >= LEAST_OF_CONTACT && /^\d+$/.test(form))
  return numbers
    .flatMap((number) =>
      (store.statement(WRITERS).all(number) as VisitorTable[]).filter(
        ({ openid }) => !isWhole || openid === number || isAtHome(number, openid),
      ),
    )
    .filter((visitor) => ownNumber(store, visitor).ownnumber)
    .map(({ visitorid }) => visitorid)
}
