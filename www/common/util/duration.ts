import { Main_MultiLang } from '@/www/i18n/main'
import { parseInt } from './number'
import { wordGap } from './wordGap'

export const joinUnits = (parts: string[]): string => parts.filter(Boolean).join(wordGap())

/** A duration such as 1小时2分5秒. Minutes and hours are split off only above 60, so 60 stays 60秒. */
export function formatSeconds(seconds: unknown): string {
  let rest = parseInt(seconds)
  let minutes = 0
  let hours = 0
  if (rest > 60) [minutes, rest] = [Math.floor(rest / 60), rest % 60]
  if (minutes > 60) [hours, minutes] = [Math.floor(minutes / 60), minutes % 60]

  const { getLngStr } = Main_MultiLang
  return joinUnits([
    hours > 0 ? getLngStr('span_hours', hours) : '',
    minutes > 0 ? getLngStr('span_minutes', minutes) : '',
    getLngStr('span_seconds', rest),
  ])
}

/** A duration such as 1天 1小时 1分 1秒, or 1d 1h 1min 1s. */
export function convertSecondsToTime(seconds: number): string {
  const parts = [
    ['span_days', Math.floor(seconds / 86_400)],
    ['span_hours', Math.floor((seconds % 86_400) / 3_600)],
    ['span_minutes', Math.floor((seconds % 3_600) / 60)],
    ['span_seconds', seconds % 60],
  ] as const
  return parts
    .filter(([unit, count]) => count > 0 || unit === 'span_seconds')
    .map(([unit, count]) => Main_MultiLang.getLngStr(unit, count))
    .join(' ')
}
