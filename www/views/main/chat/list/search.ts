import { ref } from 'vue'
import { accessway } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { getVisitorName } from '@/www/shared/config/lookups'
import { getVisitorFullName } from '@/www/shared/presentation'
import { listed, type ListItem } from './items'

/** What the list is searched for. */
export const searchWord = ref('')

const nameOf = (session: Session) =>
  session.accessway === accessway.colleague ? getVisitorFullName(session) : getVisitorName(session)

/** The items whose visitor's name holds the word as it was typed. */
export function foundItems(): readonly ListItem[] {
  const word = searchWord.value
  return word.trim() ? listed.value.filter(({ session }) => nameOf(session).includes(word)) : listed.value
}
