import { accessway } from '@/contract/enums'
import type { Chance } from './chance'
import { isTalking, type Company, type Guest } from './company'

/** Does something, if it can be done just now, and tells what. */
export type Act = (company: Company, chance: Chance, id: string) => unknown

export const isWeb = (guest: Guest) => guest.channel === accessway.web

/** An agent at work, with all conversations. */
export function atWork(company: Company, chance: Chance) {
  const colleague = chance.of(company.present)
  if (!colleague) return undefined
  const { name, window } = colleague
  return { name, window, all: company.guests.flatMap(({ id }) => company.live(id) ?? []) }
}

/** An agent at work with a conversation of their own. */
export function serving(company: Company, chance: Chance) {
  const served = company.present.flatMap(({ name, window }) =>
    company.guests.flatMap(({ id }) => {
      const one = company.live(id)
      const isOwn = isTalking(one) && one.currentoperatortype === 0 && one.currentoperatorid === window.id
      return isOwn ? { name, window, one } : []
    }),
  )
  return chance.of(served)
}
