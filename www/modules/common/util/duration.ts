import { Main_MultiLang } from '@/www/i18n/main'
import { parseInt } from './number'

/** A duration such as 1小时2分5秒. Minutes and hours are split off only above 60, so 60 stays 60秒. */
export function formatSeconds(seconds: unknown): string {
  let rest = parseInt(seconds)
  let minutes = 0
  let hours = 0
  if (rest > 60) [minutes, rest] = [Math.floor(rest / 60), rest % 60]
  if (minutes > 60) [hours, minutes] = [Math.floor(minutes / 60), minutes % 60]

  const unit = Main_MultiLang.getLngStr
  const hoursText = hours > 0 ? `${hours}${unit('time_hours')}` : ''
  const minutesText = minutes > 0 ? `${minutes}${unit('time_minutes')}` : ''
  return `${hoursText}${minutesText}${rest}${unit('time_seconds')}`
}

/** A duration such as 1天 1小时 1分 1秒, with these units in every language: stored reports read the same everywhere. */
export function convertSecondsToTime(seconds: number): string {
  const parts = [
    [Math.floor(seconds / 86_400), '天 '],
    [Math.floor((seconds % 86_400) / 3_600), '小时 '],
    [Math.floor((seconds % 3_600) / 60), '分 '],
  ] as const
  const shown = parts.map(([count, unit]) => (count > 0 ? `${count}${unit}` : ''))
  return `${shown.join('')}${seconds % 60}秒`
}
