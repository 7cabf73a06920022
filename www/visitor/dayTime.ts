import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { format, otherDate } from '@/www/common/util/date'
import { today } from '@/www/common/util/today'
import { pageLanguage, pageLanguages } from './language'

/** A time as people say it: the hour, with the day when it isn't today. */
export function dayTime(time: number): string {
  const hour = format(time, 'hh:mm')
  const day = format(time)
  if (day === today()) return Visitor_MultiLang.getLngStr('today', hour)
  if (day === otherDate(-1)) return Visitor_MultiLang.getLngStr('yesterday', hour)
  const [, tag] = pageLanguages[pageLanguage.value]!
  return new Date(time).toLocaleString(tag, { dateStyle: 'medium', timeStyle: 'short' })
}
