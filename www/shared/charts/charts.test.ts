/*
 * Calls the chart helpers on small data and checks what they return, without drawing a chart.
 */
import { expect, it } from 'vitest'
import { grainWithin } from './grain'
import { legible } from './legible'
import { lineOptions } from './lineOptions'
import { shownParts } from './ringParts'
import { sharedWays } from './sharedWays'

it('keeps the dots of lines and the colours of parts while others are switched off', () => {
  const lines = (['messages', 'leads', 'visitors'] as const).map((measure) => ({
    name: measure,
    measure,
    values: [3],
    right: measure === 'messages',
  }))
  const { series, yAxis } = lineOptions(['03-01'], lines, ['messages'], (name) => name) as {
    series: { name: string; symbol: string }[]
    yAxis: { show: boolean }[]
  }
  // Dots are given by place before hidden lines are dropped, so `leads` keeps the second. A single
  // place makes no stretch to share, so no dashed series follow.
  expect(series.map(({ name, symbol }) => [name, symbol])).toEqual([
    ['leads', 'emptyCircle'],
    ['visitors', 'diamond'],
  ])
  expect(yAxis.map(({ show }) => show)).toEqual([true, false])

  const parts = [
    { name: 'web', value: 5 },
    { name: 'LINE', value: 1 },
    { name: 'app', value: 3 },
  ]
  expect(shownParts(parts, ['web']).map(({ colour, share }) => [colour, share])).toEqual([
    ['ring-1', ''],
    ['ring-2', '25.00%'],
    ['ring-3', '75.00%'],
  ])
  expect(shownParts([{ name: 'web', value: 0 }], [])).toMatchObject([{ share: '0.00%' }])
})

it('darkens pale words and takes nothing but colours', () => {
  expect(legible('rgb(100, 53, 201)')).toBe('#6435c9')
  // Nine steps of 0.94 take 255 to about 146, hex 92, where the contrast first reaches 3.
  expect(legible('#FFFFFF')).toMatch(/^#(9[0-5]){3}$/)
  expect(legible('red;background:url(x)')).toBeUndefined()
})

it('goes on by days where a period is too long for hours', () => {
  expect(grainWithin('2025-01-01 ~ 2025-01-30', '2')).toBe('2')
  expect(grainWithin('2025-01-01 ~ 2025-01-31', '0')).toBe('1')
})

it('finds lines that run in one place, to show each of them', () => {
  const ways = sharedWays([
    [1, 1, 0, 2],
    [1, 1, 1, 2],
    [0, 1, 0, 3],
  ])
  expect(ways.map(({ line, turn, of, places: reached }) => [line, turn, of, ...reached])).toEqual([
    [0, 0, 2, 0, 1, 2],
  ])
})
