import { computed, reactive, ref, shallowRef, watch, type Ref } from 'vue'
import type { Column } from './columns'
import { provideLinkRoom } from './linkRoom'
import { textWidth } from './textWidth'

interface Measured<Shown extends Column> {
  columns: () => readonly Shown[]
  /** What stands before the first column, in pixels. */
  lead?: () => number
  /** What stands beside a column's title. */
  besideTitle?: (column: Shown) => number
  /** For tables whose texts break into more lines: their rows. Columns yield then, as far as no word is torn. */
  rows?: () => readonly object[] | undefined
}

/** Left and right of what a cell holds. */
const PADDING = 24
/** To this part of their width columns yield where there is little room. */
const LEAST = 0.7
/** The column that stays in sight tells the rows apart. */
const LEAST_OF_NAMES = 0.85
/** To this part of it they grow for a long word, such as a number. */
const MOST = 1.2
/** Room for four Chinese characters, which most names of kinds and states have. */
const SHORT = 84
/** Words that need more, such as keys and addresses, break where there is little room … */
const LONG = 168
/** … into lines that are worth reading. */
const BROKEN = 144
/** Links stand in a menu where that spares a table scrolling sideways, or where they take a larger part of one that does. */
const MOST_FOR_LINKS = 0.3

/** What a title needs to be whole in one or two lines. */
function widthInTwoLines(title: string): number {
  const words = title.split(' ')
  const widthOf = (some: string[]) => textWidth(some.join(' '), 400)
  return Math.min(...words.map((_, at) => Math.max(widthOf(words.slice(0, at)), widthOf(words.slice(at)))))
}

/** How narrow each column can be drawn, by its content. */
function wordWidths(table: HTMLTableElement): number[] {
  const viewport = table.parentElement!
  const { scrollLeft, scrollTop } = viewport
  table.classList.add('measured')
  const found = Array.from(table.querySelectorAll<HTMLElement>('th:not(.lead)'), (head) =>
    Math.ceil(head.getBoundingClientRect().width),
  )
  table.classList.remove('measured')
  viewport.scrollTo({ left: scrollLeft, top: scrollTop })
  return found
}

/** How wide the columns of a table are where it stands, and where more of it waits behind an edge. */
export function useTableWidths<Shown extends Column>(
  viewport: Readonly<Ref<HTMLElement | null>>,
  { columns, lead = () => 0, besideTitle = () => 0, rows = () => undefined }: Measured<Shown>,
) {
  /** Widths that the agent has drawn, by column. */
  const drawn = ref<Partial<Record<string, number>>>({})
  const seen = reactive({ width: 0, height: 0, left: 0 })

  watch(
    viewport,
    (element, _before, onCleanup) => {
      if (!element) return
      const measure = () => Object.assign(seen, { width: element.clientWidth, height: element.clientHeight })
      const sizes = new ResizeObserver(measure)
      sizes.observe(element)
      measure()
      onCleanup(() => sizes.disconnect())
    },
    { flush: 'post' },
  )

  const titleOf = (column: Shown) => {
    // That of links stays in one line: they yield nothing that would be worth a second.
    const title = column.width ? widthInTwoLines(column.title) : textWidth(column.title, 400)
    return title + besideTitle(column) + PADDING
  }
  /** What the longest word of each column needs, measured once there is too little room. */
  const words = shallowRef<ReadonlyMap<string, number>>(new Map())
  const wished = (column: Shown, folded: boolean) => {
    const { field, width } = column
    const wish = width ?? (folded ? links.value.folded : links.value.whole) + PADDING
    const word = width ? Math.min(words.value.get(field) ?? 0, width * MOST) : 0
    return drawn.value[field] ?? Math.max(wish, word, titleOf(column))
  }
  const least = (column: Shown, folded: boolean) => {
    const wish = wished(column, folded)
    const word = words.value.get(column.field)
    if (!word || !column.width || drawn.value[column.field]) return wish
    const part = column.fixed ? LEAST_OF_NAMES : LEAST
    if (word > LONG) return Math.min(wish, Math.max(BROKEN, titleOf(column), column.fixed ? wish * part : 0))
    return Math.min(wish, Math.max(wish * part, titleOf(column), word, SHORT))
  }
  const sum = (of: typeof wished, folded: boolean) =>
    columns().reduce((all, column) => all + of(column, folded), lead())

  const isTight = computed(() => seen.width > 0 && sum(wished, false) > seen.width)
  const folds = computed(() => {
    if (!isTight.value) return false
    const isWide = links.value.whole + PADDING > seen.width * MOST_FOR_LINKS
    return isWide || (sum(least, false) > seen.width && sum(least, true) <= seen.width)
  })
  const links = provideLinkRoom(folds)

  watch(
    [rows, columns, isTight],
    () => {
      const table = viewport.value?.querySelector('table')
      if (!rows()?.length || !isTight.value || !table) return
      const fields = columns().map(({ field }) => field)
      words.value = new Map(wordWidths(table).map((width, place) => [fields[place]!, width]))
    },
    { flush: 'post', immediate: true },
  )

  const widths = computed(() => {
    const wide = sum(wished, folds.value)
    const narrow = sum(least, folds.value)
    const missing = Math.min(1, Math.max(0, (wide - seen.width) / (wide - narrow || 1)))
    // What is left over is for texts: links stay as wide as they are.
    const texts = columns().filter(({ width, field }) => width && !drawn.value[field])
    const growing = texts.filter(({ grows }) => grows)
    const stretched = growing.length ? growing : texts
    const taken = stretched.reduce((all, column) => all + wished(column, false), 0)
    const growth = Math.max(0, seen.width - wide) / (taken || 1)
    return new Map(
      columns().map((column) => {
        const wish = wished(column, folds.value)
        const change = growth
          ? growth * (stretched.includes(column) ? wish : 0)
          : -missing * (wish - least(column, folds.value))
        return [column.field, Math.floor(wish + (seen.width && change))]
      }),
    )
  })
  const whole = computed(() => [...widths.value.values()].reduce((all, width) => all + width, lead()))

  /** Where columns go on behind the right edge, or behind the one that stays there. */
  const edge = computed(() => {
    if (whole.value - seen.width - seen.left <= 1) return undefined
    const last = columns().find(({ fixed }) => fixed === 'end')
    const left = seen.width - (last ? widths.value.get(last.field)! : 0)
    return { left: `${left}px`, height: `${seen.height}px` }
  })

  return {
    drawn,
    whole,
    edge,
    scrolled: computed(() => seen.left > 0),
    follow: () => (seen.left = viewport.value!.scrollLeft),
    colStyle: ({ field, grows }: Column) => ({
      width: grows && !drawn.value[field] ? 'auto' : `${widths.value.get(field)}px`,
    }),
  }
}
