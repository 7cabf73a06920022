import { init, type EChartsCoreOption, type EChartsType } from 'echarts/core'
import { shallowRef, watch, watchEffect, type Ref, type ShallowRef } from 'vue'

/** The value of a style variable of charts, `--chart-<name>`, or else one of the page's. */
export type StyleOf = (name: string) => string

/** The place of the chart where the pointer is, or undefined. */
export type Pointed = (index: number | undefined) => void

/**
 * Draws into an element, again whenever what `options` reads has changed, and follows its size. The element may come and go,
 * as where an empty view stands in its place.
 */
export function useChart(
  element: Readonly<Ref<HTMLElement | null>>,
  options: (style: StyleOf) => EChartsCoreOption,
  pointed?: Pointed,
): ShallowRef<EChartsType | undefined> {
  const chart = shallowRef<EChartsType>()

  watch(
    element,
    (drawing, _before, onCleanup) => {
      if (!drawing) return
      const drawn = init(drawing, undefined, { renderer: 'svg' })
      const resizing = new ResizeObserver(() => drawn.resize())
      resizing.observe(drawing)
      if (pointed) {
        drawn.on('mouseover', ({ dataIndex }) => pointed(dataIndex))
        drawn.on('mouseout', () => pointed(undefined))
      }
      chart.value = drawn
      onCleanup(() => {
        resizing.disconnect()
        chart.value = undefined
        drawn.dispose()
      })
    },
    { flush: 'post' },
  )

  watchEffect(() => {
    if (!chart.value) return
    const values = getComputedStyle(chart.value.getDom())
    const style: StyleOf = (name) =>
      values.getPropertyValue(`--chart-${name}`) || values.getPropertyValue(`--${name}`)
    chart.value.setOption(
      { animationDuration: 300, textStyle: { fontFamily: style('font') }, ...options(style) },
      { replaceMerge: ['series'] },
    )
  })
  return chart
}

/** The box that tells what is under the pointer; the chart library escapes the names in it. */
export const tooltipLook = (style: StyleOf) => ({
  backgroundColor: style('surface'),
  borderColor: style('line'),
  textStyle: { color: style('text'), fontSize: 13 },
  confine: true,
})
