import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { convertSecondsToTime } from '@/www/common/util/duration'
import { getAccesswayList, getAccesswayName } from '@/www/shared/presentation'
import type { RingPart } from '@/www/shared/charts/ringParts'
import type { TotalFigure } from '@/www/shared/charts/TotalFigures.vue'

// What the reports on work orders and left messages share.

const BANDS = ['<1', '1~12', '12~24', '24~72', '>72']

/** How many took how long; all are there without any. */
export const bandParts = (bands: readonly { num: number }[] = []): RingPart[] =>
  BANDS.map((hours, place) => ({
    name: Analysis_MultiLang.getLngStr('band_hours', hours),
    value: bands[place]?.num ?? 0,
  }))

/** Code 0 is a channel that nobody knows. */
export const channelPart = (accessway: number, value: number): RingPart => ({
  name: accessway === 0 ? Main_MultiLang.getLngStr('unknown') : getAccesswayName(accessway),
  value,
})

export const channelOptions = () =>
  getAccesswayList().map(({ accessway, name }) => ({ id: String(accessway), name }))

export type TextKey = Parameters<typeof Analysis_MultiLang.getLngStr>[0]

/** A figure above the charts, from the keys of its name and of what it counts. */
export const explained = (name: TextKey, tip: TextKey, text: string | number): TotalFigure => ({
  name: Analysis_MultiLang.getLngStr(name),
  tip: Analysis_MultiLang.getLngStr(tip),
  text,
})

/** "-" where nothing took any time. */
export const timeOrDash = (seconds: number): string => (seconds > 0 ? convertSecondsToTime(seconds) : '-')
