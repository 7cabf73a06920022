import { Main_MultiLang } from '@/www/i18n/main'
import { getAccesswayList, getAccesswayName } from '@/www/shared/presentation'
import type { RingPart } from '@/www/shared/charts/ringParts'

// What the reports on work orders and left messages share.

const BANDS = ['<1', '1~12', '12~24', '24~72', '>72']

/** How many took how long; all are there without any. */
export const bandParts = (bands: readonly { num: number }[] = []): RingPart[] =>
  BANDS.map((hours, place) => ({
    name: hours + Main_MultiLang.getLngStr('time_hour'),
    value: bands[place]?.num ?? 0,
  }))

/** Code 0 is a channel that nobody knows. */
export const channelPart = (accessway: number, value: number): RingPart => ({
  name: accessway === 0 ? Main_MultiLang.getLngStr('unknown') : getAccesswayName(accessway),
  value,
})

export const channelOptions = () =>
  getAccesswayList().map(({ accessway, name }) => ({ id: String(accessway), name }))
