import { format, isNull } from './date'
import { parseFloat } from './number'
import { toDate, type DateInput } from './toDate'
import { today } from './today'

type Time = DateInput | null | undefined

const isUnknown = (time: Time) => isNull(time) || Number.isNaN(toDate(time).getTime())

/** The short time of a conversation in the list: the hour today, the day this year, else the whole date. */
export function convertToLastMsgTime(time: Time, fallback?: Time): string {
  const shown = time || fallback
  if (isUnknown(shown)) return ''
  const day = format(shown)
  if (day === today()) return format(shown, 'hh:mm')
  return day.slice(0, 4) === today().slice(0, 4) ? format(shown, 'MM-DD') : day
}

/** The time beside a message, by default now. */
export function convertToMsgTime(time?: Time): string {
  if (time && isUnknown(time)) return ''
  return format(time, format(time) === today() ? 'hh:mm' : 'YYYY-MM-DD hh:mm:ss')
}

/** The length of a voice as hh:mm:ss, begun seconds counted whole. */
export function myVoiceLength(seconds: number | string): string {
  const total = Math.ceil(parseFloat(seconds))
  return [Math.floor(total / 3600), Math.floor(total / 60) % 60, total % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':')
}
