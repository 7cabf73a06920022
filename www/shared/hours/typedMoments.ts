import { Main_MultiLang } from '@/www/i18n/main'
import { refuseTyped } from './refuseTyped'
import { exactTime, typedMoment } from './typedTime'

/** The fields of pickers for a day with its time, and that for the time above their calendar. */
const moments = '.el-date-editor--datetime input, .el-date-editor--datetimerange input'
const times =
  '.el-date-picker__time-header > :last-child input, .el-date-range-picker__editors-wrap > :last-child input'

/** Marks pickers where a day alone means all of it. */
export const WHOLE_DAY = 'whole-day'

/** The picker hears of a text as if it had been typed. */
function write(field: HTMLInputElement, text: string) {
  if (field.value === text) return
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

function complete(event: Event) {
  const field = event.target
  if (!(field instanceof HTMLInputElement) || !field.value.trim()) return
  const isMoment = field.matches(moments)
  if (!isMoment && !field.matches(times)) return
  const typed = field.value
  const alone = field.closest(`.${WHOLE_DAY}`) ? '23:59:59' : undefined
  const read = isMoment ? typedMoment(typed, alone) : exactTime(typed)
  if (read) return write(field, read)
  refuseTyped(Main_MultiLang.getLngStr(isMoment ? 'moment_wrong' : 'time_wrong', typed))
  // Nothing to be read brings back what is stored.
  if (event.type === 'change') return write(field, isMoment ? ' ' : '')
  event.stopPropagation()
  event.preventDefault()
}

/** Has all pickers of the window take days and times as people type them: by themselves they make others of "2027-01-21 930". */
export function readTypedMoments(): void {
  document.addEventListener('change', complete, true)
  document.addEventListener('keydown', (event) => event.key === 'Enter' && complete(event), true)
}
