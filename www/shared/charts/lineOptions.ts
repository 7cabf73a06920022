import type { EChartsCoreOption } from 'echarts/core'
import { scaleFor } from './scale'

/** A measure by its colour, `--chart-<measure>` of the style variables; it is the same on every page. */
export type Measure = 'conversations' | 'messages' | 'visitors' | 'leads' | 'further'

export interface ChartLine {
  name: string
  measure: Measure
  /** One for each place on the axis below. */
  values: readonly number[]
  /** Counts on the axis at the right, for what is much less or more than the others. */
  right?: boolean
}

/** Lines are told apart by their dots, too. */
const symbols = ['circle', 'emptyCircle', 'diamond', 'emptyDiamond', 'triangle']

/** The names of an axis' lines in their colours. */
function axisName(lines: readonly ChartLine[], colour: (name: string) => string) {
  const rich = Object.fromEntries(
    lines.map(({ measure }) => [measure, { color: colour(measure), fontSize: 12, padding: [0, 4] }]),
  )
  return { name: lines.map(({ name, measure }) => `{${measure}|${name}}`).join(''), nameTextStyle: { rich } }
}

/** What the chart library draws; `colour` gives a style variable of charts, or one of the page's. */
export function lineOptions(
  places: readonly string[],
  lines: readonly ChartLine[],
  colour: (name: string) => string,
): EChartsCoreOption {
  const text = { color: colour('text-secondary'), fontSize: 12 }
  const sides = [lines.filter(({ right }) => !right), lines.filter(({ right }) => right)]
  const axes = sides.map((drawn, side) => {
    const { max, interval } = scaleFor(drawn.flatMap(({ values }) => values))
    const { name, nameTextStyle } = axisName(drawn, colour)
    return {
      type: 'value',
      show: drawn.length > 0,
      min: 0,
      max,
      interval,
      name,
      nameTextStyle: { ...nameTextStyle, align: side ? 'right' : 'left' },
      nameGap: 16,
      axisLabel: text,
      splitLine: { show: side === 0, lineStyle: { color: colour('grid') } },
    }
  })
  return {
    animationDuration: 300,
    textStyle: { fontFamily: colour('font') },
    grid: { left: 8, right: 8, top: 40, bottom: 40, containLabel: true },
    legend: {
      type: 'scroll',
      bottom: 0,
      icon: 'inherit',
      itemGap: 20,
      textStyle: { ...text, color: colour('text') },
    },
    tooltip: {
      trigger: 'axis',
      backgroundColor: colour('surface'),
      borderColor: colour('line'),
      textStyle: { color: colour('text'), fontSize: 13 },
      confine: true,
    },
    xAxis: {
      type: 'category',
      boundaryGap: false,
      data: places,
      axisTick: { show: false },
      axisLine: { lineStyle: { color: colour('base') } },
      axisLabel: { ...text, hideOverlap: true },
    },
    yAxis: axes,
    series: lines.map(({ name, measure, values, right }, place) => ({
      type: 'line',
      name,
      data: values,
      yAxisIndex: right ? 1 : 0,
      color: colour(measure),
      lineStyle: { width: 1.5 },
      symbol: symbols[place % symbols.length],
      symbolSize: 6,
      emphasis: { focus: 'series', scale: 10 / 6 },
    })),
  }
}
