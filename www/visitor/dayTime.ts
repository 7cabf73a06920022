import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { format } from '@/www/modules/common/util/date'
import { pageLanguage, pageLanguages } from './language'

const DAY = 86_400_000

/** A time as people say it: the hour, with the day when it isn't today. */
export function dayTime(time: number): string {
  const hour = format(time, 'hh:mm')
  const day = format(time)
  if (day === format()) return Visitor_MultiLang.getLngStr('today', hour)
  if (day === format(Date.now() - DAY)) return Visitor_MultiLang.getLngStr('yesterday', hour)
  const [, tag] = pageLanguages[pageLanguage.value]!
  return new Date(time).toLocaleString(tag, { dateStyle: 'medium', timeStyle: 'short' })
}
