import { accessway } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { foundPlace } from '@/www/common/places/foundPlace'
import { getOperatorName, nameRead } from '@/www/shared/config/lookups'
import { otherOperator } from './colleague'
import type { VisitorRecord } from './visitorRecord'

/** The same with the name first, as lists and heads show it: "Omar · Cairo". */
export function getVisitorTitle(visitor: VisitorRecord): string {
  const name = nameRead(visitor.remark || visitor.nickname || '')
  const isKnown = Number(visitor.accessway) !== accessway.colleague && name && visitor.iplocation
  return isKnown ? `${name} · ${foundPlace(visitor.iplocation!)}` : getVisitorFullName(visitor)
}

/** The visitor's name behind the place, or the colleague's name. */
export function getVisitorFullName(visitor: VisitorRecord): string {
  if (Number(visitor.accessway) === accessway.colleague) return getOperatorName(otherOperator(visitor))
  const name = nameRead(visitor.remark || visitor.nickname || '')
  return (
    (visitor.iplocation ? `${foundPlace(visitor.iplocation)} ${name}` : name) ||
    Main_MultiLang.getLngStr('unknown')
  )
}
