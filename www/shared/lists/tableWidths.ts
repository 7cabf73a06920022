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

/** Left and right of what a cell holds … */
const PADDING = 24
/** … and what of it is given up where that spares a table scrolling sideways. */
const SPARED = 12
/** To this part of their width columns yield where there is little room. */
const LEAST = 0.7
/** The column that stays in sight tells the rows apart. */
const LEAST_OF_NAMES = 0.85
/** To this part of it, or of their `least`, columns yield that keep their width otherwise, where that spares more. */
const LAST_RESORT = 0.8
/** To this part of it they grow for a long word, such as a number. */
const MOST = 1.2
/** Room for a day, or for five Chinese characters: most names of kinds and states have no more. */
const SHORT = 104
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

/** What a table gives up before it scrolls sideways: gaps between its columns, lines that should be whole. */
interface Sparing {
  gaps?: true
  /** Of columns that tell to which width they yield, of the others, or of all. */
  lines?: 'yielding' | 'others' | 'all'
}

/** From the smallest loss on. */
const sparings: readonly Sparing[] = [
  {},
  { gaps: true },
  { gaps: true, lines: 'others' },
  { gaps: true, lines: 'yielding' },
  { lines: 'all' },
  { gaps: true, lines: 'all' },
]

/** What a column's content needs: its longest word, and all of it in one line. */
interface Needed {
  word: number
  line: number
}

function neededWidths(table: HTMLTableElement): Needed[] {
  const viewport = table.parentElement!
  const { scrollLeft, scrollTop } = viewport
  const heads = [...table.querySelectorAll<HTMLElement>('th:not(.lead)')]
  const measure = (...how: string[]) => {
    table.classList.add(...how)
    const found = heads.map((head) => Math.ceil(head.getBoundingClientRect().width))
    table.classList.remove(...how)
    return found
  }
  const words = measure('measured')
  const lines = measure('measured', 'inLines')
  viewport.scrollTo({ left: scrollLeft, top: scrollTop })
  return words.map((word, place) => ({ word, line: lines[place]! }))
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
  const given = ({ width }: Shown, folded: boolean) =>
    width ?? (folded ? links.value.folded : links.value.whole) + PADDING
  const needed = shallowRef<ReadonlyMap<string, Needed>>(new Map())
  const lineOf = ({ field }: Shown) => needed.value.get(field)?.line ?? 0
  const wished = (column: Shown, folded: boolean, { lines }: Sparing = {}): number => {
    const { field, width, room } = column
    const need = width && isShort.value ? needed.value.get(field) : undefined
    if (need && room === 'line') {
      const breaks = lines === 'all' || lines === (column.least ? 'yielding' : 'others')
      const text = breaks ? Math.max(need.word, column.least ?? 0) : need.line
      return drawn.value[field] ?? Math.max(text, titleOf(column))
    }
    // What a column of short texts doesn't need is for the others.
    const wish = need ? Math.min(width!, need.line) : given(column, folded)
    const word = need ? Math.min(need.word, width! * MOST) : 0
    return drawn.value[field] ?? Math.max(wish, word, titleOf(column))
  }
  const least = (column: Shown, folded: boolean, sparing: Sparing = {}) => {
    const wish = wished(column, folded, sparing)
    const word = needed.value.get(column.field)?.word
    if (!word || !column.width || column.room === 'line' || drawn.value[column.field]) return wish
    if (column.room === 'keeps') {
      const { gaps, lines } = sparing
      if (!column.least || !(gaps || lines)) return wish
      const part = lines && lines !== 'others' ? column.least : wish
      return Math.min(wish, part * (gaps ? LAST_RESORT : 1))
    }
    if (column.least) return Math.min(wish, Math.max(column.least, titleOf(column), word))
    // Short names would break for next to nothing.
    const part = column.fixed ? LEAST_OF_NAMES * Math.max(wish, column.width) : LEAST * wish
    if (column.room === 'breaks') return Math.min(wish, Math.max(SHORT, titleOf(column)))
    if (word > LONG) return Math.min(wish, Math.max(BROKEN, titleOf(column), column.fixed ? part : 0))
    return Math.min(wish, Math.max(part, titleOf(column), word, SHORT))
  }
  const sum = (of: typeof wished, folded: boolean, sparing?: Sparing) =>
    columns().reduce((all, column) => all + of(column, folded, sparing), lead())

  const whole = (column: Shown) =>
    drawn.value[column.field] ?? Math.max(given(column, false), titleOf(column))
  const isTight = computed(() => seen.width > 0 && sum(whole, false) > seen.width)
  /** Whether texts break for which other columns may have room. */
  const isShort = computed(() => {
    const inLines = (column: Shown) => Math.max(whole(column), column.width ? lineOf(column) : 0)
    return isTight.value || (seen.width > 0 && sum(inLines, false) > seen.width)
  })
  const folds = computed(() => {
    if (!isTight.value) return false
    const isWide = links.value.whole + PADDING > seen.width * MOST_FOR_LINKS
    return isWide || (sum(least, false) > seen.width && sum(least, true) <= seen.width)
  })
  const links = provideLinkRoom(folds)

  const gapOf = (column: Shown, { gaps }: Sparing) => (gaps && !drawn.value[column.field] ? SPARED : 0)
  /** The room for columns that are as wide as with their usual gaps. */
  const roomWith = (sparing: Sparing) =>
    columns().reduce((all, column) => all + gapOf(column, sparing), seen.width)
  const sparing = computed<Sparing>(() => {
    if (!seen.width || !needed.value.size) return {}
    return sparings.find((some) => sum(least, folds.value, some) <= roomWith(some)) ?? { lines: 'all' }
  })

  watch(
    [rows, columns, () => seen.width > 0],
    () => {
      const table = viewport.value?.querySelector('table')
      if (!rows()?.length || !seen.width || !table) return
      const now = neededWidths(table)
      const before = needed.value
      // Rows come and go with each page; a column stays as wide as its widest text was.
      needed.value = new Map(
        columns().map(({ field }, place) => {
          const { word, line } = now[place]!
          const last = before.get(field)
          return [field, { word: Math.max(word, last?.word ?? 0), line: Math.max(line, last?.line ?? 0) }]
        }),
      )
    },
    { flush: 'post', immediate: true },
  )

  const wishOf = (column: Shown) => wished(column, folds.value, sparing.value)
  const yieldOf = (column: Shown) => wishOf(column) - least(column, folds.value, sparing.value)
  /** Texts that fill several lines anyway yield first: times and names stay in one as long as they can. */
  const isLong = (column: Shown) => lineOf(column) > (column.width ?? 0)
  const turnOf = (column: Shown) => (column.room === 'keeps' ? 2 : isLong(column) ? 0 : 1)

  /** How much narrower than wished each column gets where `missing` pixels are. */
  function yielding(missing: number): (column: Shown) => number {
    const parts = [0, 1, 2].map((turn) => {
      const room = columns().reduce((all, column) => all + (turnOf(column) === turn ? yieldOf(column) : 0), 0)
      const part = Math.min(1, Math.max(0, missing / (room || 1)))
      missing -= room
      return part
    })
    return (column) => parts[turnOf(column)]! * yieldOf(column)
  }

  /** What is left over is for texts: links stay as wide as they are. */
  const texts = () => columns().filter(({ width, field }) => width && !drawn.value[field])

  /** Who gets what is left over so that texts stay in one line, the shortest first. */
  function completing(left: number): { added: ReadonlyMap<Shown, number>; left: number } {
    const lacking = texts()
      .map((column) => ({ column, lack: lineOf(column) - wishOf(column) }))
      .filter(({ lack }) => lack > 0)
      .sort((one, other) => one.lack - other.lack)
    const added = new Map<Shown, number>()
    for (const [place, { column, lack }] of lacking.entries()) {
      const part = Math.min(lack, left / (lacking.length - place))
      added.set(column, part)
      left -= part
    }
    return { added, left }
  }

  const widths = computed(() => {
    const wide = sum(wished, folds.value, sparing.value)
    const room = roomWith(sparing.value)
    const lost = yielding(wide - room)
    const { added, left } = completing(Math.max(0, room - wide))
    const growing = texts().filter(({ grows }) => grows)
    const stretched = growing.length ? growing : texts()
    const widthOf = (column: Shown) => wishOf(column) + (added.get(column) ?? 0)
    const growth = left / (stretched.reduce((all, column) => all + widthOf(column), 0) || 1)
    return new Map(
      columns().map((column) => {
        const change = stretched.includes(column) ? growth * widthOf(column) : 0
        const width = widthOf(column) - gapOf(column, sparing.value)
        return [column.field, Math.floor(width + (seen.width && change - lost(column)))]
      }),
    )
  })
  const drawnWidth = computed(() => [...widths.value.values()].reduce((all, width) => all + width, lead()))

  /** Where columns go on behind the right edge, or behind the one that stays there. */
  const edge = computed(() => {
    if (drawnWidth.value - seen.width - seen.left <= 1) return undefined
    const last = columns().find(({ fixed }) => fixed === 'end')
    const left = seen.width - (last ? widths.value.get(last.field)! : 0)
    return { left: `${left}px`, height: `${seen.height}px` }
  })

  return {
    drawn,
    whole: drawnWidth,
    edge,
    scrolled: computed(() => seen.left > 0),
    /** Whether less stands between its columns. */
    dense: computed(() => Boolean(sparing.value.gaps)),
    follow: () => (seen.left = viewport.value!.scrollLeft),
    colStyle: ({ field, grows }: Column) => ({
      width: grows && !drawn.value[field] ? 'auto' : `${widths.value.get(field)}px`,
    }),
  }
}
