import type { Component } from 'vue'
import type { Column } from './columns'

/** A column of a FigureTable: figures at the end of their cells, which can be sorted by. */
export interface FigureColumn<Row = never, Field extends string = string> extends Column<Field> {
  /** Holds names or other texts, which stand at the start and can't be sorted by. */
  isText?: boolean
  /** Holds figures that stay in the order in which they came. */
  isOrdered?: boolean
  /** What a cell shows and exports write; without it the row's value of the field. */
  text?: (row: Row) => string | number
  /** Numbers the rows as they stand. */
  isNumber?: true
  /** What the rows are sorted by, where that isn't the row's value of the field. */
  value?: (row: Row) => number
  /** The head that it shares with the columns beside it. */
  group?: string
  /** Draws the title, where that is more than a text. */
  head?: Component
  /** Explains the figure. */
  tip?: string
  /** Where a click leads somewhere from this column's cells alone, or from those of some rows. */
  isLink?: boolean | ((row: Row) => boolean)
}

export interface Sorting {
  field: string
  /** The largest first. */
  down: boolean
}

/** A row with its place in the tree. */
export interface ShownRow<Row> {
  row: Row
  depth: number
  /** Absent for rows that hold no others. */
  open?: boolean
}

/** The next order after a click on a head: the largest first, the smallest first, as the rows came. */
export function nextSorting(now: Sorting | undefined, field: string): Sorting | undefined {
  if (now?.field !== field) return { field, down: true }
  return now.down ? { field, down: false } : undefined
}

const valueIn = <Row extends object>(row: Row, field: string) => row[field as keyof Row] as unknown

export const isLinkIn = <Row extends object>({ isLink = false }: FigureColumn<Row>, row: Row): boolean =>
  typeof isLink === 'function' ? isLink(row) : isLink

export const textOf = <Row extends object>(
  { field, text, isNumber }: FigureColumn<Row>,
  row: Row,
  place: number,
): string => String((isNumber ? place + 1 : text ? text(row) : valueIn(row, field)) ?? '')

/** The rows in an order; equal ones stay as they came, and what is no number comes last. */
function sorted<Row extends object>(
  rows: readonly Row[],
  columns: readonly FigureColumn<Row>[],
  by: Sorting | undefined,
): readonly Row[] {
  const column = by && columns.find(({ field }) => field === by.field)
  if (!column) return rows
  const last = by.down ? -Infinity : Infinity
  const numberOf = (row: Row) => {
    const number = Number(column.value ? column.value(row) : valueIn(row, column.field))
    return Number.isNaN(number) ? last : number
  }
  const values = new Map(rows.map((row) => [row, numberOf(row)]))
  const sign = by.down ? -1 : 1
  return rows.toSorted((one, other) => {
    const [first, second] = [values.get(one)!, values.get(other)!]
    return first === second ? 0 : sign * (first < second ? -1 : 1)
  })
}

/** All that stands in the table, from top to bottom; each level of a tree is sorted by itself. */
export function shownRows<Row extends object>(
  rows: readonly Row[],
  columns: readonly FigureColumn<Row>[],
  by: Sorting | undefined,
  childrenOf: (row: Row) => readonly Row[] | undefined,
  opened: ReadonlySet<Row>,
  depth = 0,
): ShownRow<Row>[] {
  return sorted(rows, columns, by).flatMap((row) => {
    const children = childrenOf(row)
    if (!children) return { row, depth }
    const open = opened.has(row)
    const below = open ? shownRows(children, columns, by, childrenOf, opened, depth + 1) : []
    return [{ row, depth, open }, ...below]
  })
}

/** The sums of some fields: what a row of totals, or of a group, is made of. What is no number counts 0. */
export function sumOf<Row extends object, Field extends keyof Row>(
  rows: readonly Row[],
  fields: readonly Field[],
): Record<Field, number> {
  const sum = (field: Field) => rows.reduce((whole, row) => whole + (Number(row[field]) || 0), 0)
  return Object.fromEntries(fields.map((field) => [field, sum(field)])) as Record<Field, number>
}

type Head<Drawn> = { column: Drawn; rows: number } | { title: string; columns: number }

/** The lines of heads: one, or two where neighbours with the same group share a head above theirs. */
export function headLines<Drawn extends Pick<FigureColumn, 'group'>>(
  columns: readonly Drawn[],
): Head<Drawn>[][] {
  const below = columns.filter(({ group }) => group)
  const above: Head<Drawn>[] = []
  for (const [place, column] of columns.entries()) {
    const { group } = column
    const last = above.at(-1)
    if (!group) above.push({ column, rows: below.length ? 2 : 1 })
    else if (last && 'title' in last && columns[place - 1]!.group === group) last.columns++
    else above.push({ title: group, columns: 1 })
  }
  return below.length ? [above, below.map((column) => ({ column, rows: 1 }))] : [above]
}
