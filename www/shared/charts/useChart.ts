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
      // On a screen that is hidden it has no size to draw in.
      const fit = () => {
        if (!drawing.clientWidth) return
        if (chart.value) return chart.value.resize()
        const drawn = init(drawing, undefined, { renderer: 'svg' })
        if (pointed) {
          drawn.on('mouseover', ({ dataIndex }) => pointed(dataIndex))
          drawn.on('mouseout', () => pointed(undefined))
        }
        chart.value = drawn
      }
      const sizes = new ResizeObserver(fit)
      sizes.observe(drawing)
      fit()
      onCleanup(() => {
        sizes.disconnect()
        chart.value?.dispose()
        chart.value = undefined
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
