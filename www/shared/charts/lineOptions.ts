import type { EChartsCoreOption } from 'echarts/core'
import { dotAt, type Measure } from './measures'
import { scalesFor } from './scale'
import { sharedWays } from './sharedWays'
import { tooltipLook, type StyleOf } from './useChart'

export interface ChartLine {
  name: string
  measure: Measure
  /** One for each place on the axis below. */
  values: readonly number[]
  /** Counts on the axis at the right, for what is much less or more than the others. */
  right?: boolean
}

/** The most characters of an axis' names in one line. */
const NAMES_LENGTH = 36
const NAMES_HEIGHT = 16
/** Longer names of places, such as "03-01 16:00", would reach over the edges of the chart in the middle of theirs. */
const SHORT = 8

/** Names below each other where they are long. */
function namesInRows(lines: readonly ChartLine[]): ChartLine[][] {
  const rows: ChartLine[][] = []
  let length = Infinity
  for (const line of lines) {
    length += line.name.length
    if (length > NAMES_LENGTH) {
      rows.push([])
      length = line.name.length
    }
    rows.at(-1)!.push(line)
  }
  return rows
}

/** The names of an axis' lines in their colours. */
function axisName(rows: ChartLine[][], style: StyleOf) {
  const rich = Object.fromEntries(
    rows.flat().map(({ measure }) => [
      measure,
      {
        color: style(`${measure}-text`) || style(measure),
        fontSize: 12,
        lineHeight: NAMES_HEIGHT,
        padding: [0, 4],
      },
    ]),
  )
  return {
    name: rows.map((row) => row.map(({ name, measure }) => `{${measure}|${name}}`).join('')).join('\n'),
    nameTextStyle: { rich },
  }
}

/** What each line shows of itself in its turn, where several run in the same place. */
const DASH = 10

/** What the chart library draws. Lines that are switched off keep their dots for when they return. */
export function lineOptions(
  places: readonly string[],
  lines: readonly ChartLine[],
  hidden: readonly string[],
  style: StyleOf,
): EChartsCoreOption {
  const shown = lines
    .map((line, place) => ({ ...line, dot: dotAt(place) }))
    .filter(({ name }) => !hidden.includes(name))
  const text = { color: style('text-secondary'), fontSize: 12 }
  const sides = [shown.filter(({ right }) => !right), shown.filter(({ right }) => right)]
  // A single axis needs no names: the legend has them.
  const names = sides.map((drawn) => (drawn.length < shown.length ? namesInRows(drawn) : []))
  const scales = scalesFor(sides.map((drawn) => drawn.flatMap(({ values }) => values)))
  const axes = sides.map((drawn, side) => {
    const { max, interval } = scales[side]!
    const { name, nameTextStyle } = axisName(names[side]!, style)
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
      // One grid serves both axes.
      splitLine: {
        show: side === 0 || !sides[0]!.length,
        lineStyle: { color: style('grid') },
      },
    }
  })
  const isLong = (places[0]?.length ?? 0) > SHORT
  const heights = shown.map(({ values, right }) => values.map((value) => value / scales[right ? 1 : 0]!.max))
  const dashes = sharedWays(heights).map(({ line, turn, of, places: reached }) => {
    const { measure, values, right } = shown[line]!
    return {
      type: 'line',
      data: values.map((value, place) => (reached.has(place) ? value : null)),
      yAxisIndex: right ? 1 : 0,
      color: style(measure),
      lineStyle: { width: 1.5, type: [DASH, DASH * (of - 1)], dashOffset: -DASH * turn },
      showSymbol: false,
      silent: true,
      tooltip: { show: false },
      // The pointer marks and lifts the lines themselves.
      blur: { lineStyle: { opacity: 1 } },
      z: 4,
    }
  })
  return {
    grid: {
      left: 8,
      right: 8,
      top: 16 + Math.max(...names.map((rows) => rows.length && 8 + rows.length * NAMES_HEIGHT)),
      bottom: 4,
      containLabel: true,
    },
    tooltip: {
      ...tooltipLook(style),
      trigger: 'axis',
      axisPointer: { lineStyle: { type: 'dashed', color: style('mark') } },
    },
    xAxis: {
      type: 'category',
      boundaryGap: false,
      data: places,
      axisTick: { show: false },
      axisLine: { lineStyle: { color: style('base') } },
      axisLabel: {
        ...text,
        hideOverlap: true,
        alignMinLabel: isLong ? 'left' : 'center',
        alignMaxLabel: isLong ? 'right' : 'center',
        showMinLabel: isLong || null,
        showMaxLabel: isLong || null,
      },
    },
    yAxis: axes,
    series: [
      ...shown.map(({ name, measure, values, right, dot }, place) => ({
        type: 'line',
        name,
        data: values,
        yAxisIndex: right ? 1 : 0,
        color: style(measure),
        lineStyle: { width: 1.5 },
        symbol: dot.symbol,
        symbolSize: 6,
        // Dots without lines stand beside each other.
        symbolOffset: [values.length > 1 ? 0 : 8 * (place - (shown.length - 1) / 2), 0],
        emphasis: { focus: 'series', scale: 10 / 6 },
      })),
      ...dashes,
    ],
  }
}
