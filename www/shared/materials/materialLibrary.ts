import { computed, shallowReactive, watch } from 'vue'
import type { MaterialGroup } from '@/contract/materials'
import type { Id } from '@/contract/sharedConfig'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showErrorTip, showLoadFailed } from '@/www/shared/prompts'
import { pagedList, rowOf, type FoundPage } from '@/www/shared/lists/pagedList'
import { onMaterialsChanged } from './changes'

export interface MaterialSearch {
  title: string
  /** Nothing for the materials of all groups. */
  groupid?: number
}

/** Where somebody was in a library. */
export interface LibraryPlace extends MaterialSearch {
  page: number
  size: number
}

export interface PictureRow {
  id: number
  title: string
  groupid: number
  url: string
}

export interface VideoRow {
  id: number
  title: string
  url: string
  updatetime: number
}

/** Where the materials of one type come from: an account of one channel or another. */
export interface MaterialSource<Row> {
  appid: string
  /** How many stand on a page, where it isn't the usual number. */
  size?: number
  /** Nothing for a refusal; left out where there are none. */
  groups?(): Promise<readonly MaterialGroup[] | undefined>
  find(search: MaterialSearch, page: number, size: number): Promise<FoundPage<Row> | undefined>
  /** How many there are in all groups, or in one. */
  count?(groupid?: number): Promise<number>
  /** What is told when they can't be read, in place of the usual text. */
  failures?(): { groups: string; materials: string }
}

/**
 * A library as its page and the picker show it: its groups, and the materials of the chosen one that the search finds.
 *
 *     const library = useMaterials(source)
 *     library.start()
 */
export function useMaterials<Row extends { id: Id }>(source: MaterialSource<Row>) {
  const tellFailed = (what: 'groups' | 'materials') => () =>
    source.failures ? showErrorTip(source.failures()[what]) : showLoadFailed()
  const list = pagedList<MaterialSearch, Row>(
    (search, page, size) => source.find(search, page, size),
    tellFailed('materials'),
  )
  const takeGroups = newestAnswer()
  const takeCounts = newestAnswer()
  const state = shallowReactive({
    /** None before the first answer. */
    groups: undefined as readonly MaterialGroup[] | undefined,
    /** The marked one; none for all materials. */
    groupid: undefined as number | undefined,
    word: '',
    ticked: [] as Id[],
    /** By group, that of all under "all". */
    counts: {} as Readonly<Record<string, number>>,
  })
  // What is gone can't stay chosen.
  watch(
    () => list.rows,
    (rows = []) => (state.ticked = state.ticked.filter((id) => rows.some((row) => row.id === id))),
  )

  async function count(): Promise<void> {
    if (!source.count) return
    const ids = [undefined, ...(state.groups ?? []).map(({ id }) => id)]
    const counts = ids.map(async (id) => [id ?? 'all', await source.count!(id).catch(() => 0)] as const)
    await takeCounts(Promise.all(counts), (all) => (state.counts = Object.fromEntries(all)))
  }

  const readGroups = (apply: (groups: readonly MaterialGroup[] | undefined) => void): Promise<void> =>
    takeGroups(source.groups?.().catch(() => undefined) ?? Promise.resolve([]), apply)

  const library = {
    source,
    state,
    list,
    chosen: computed(() => (list.rows ?? []).filter(({ id }) => state.ticked.includes(id))),

    /** The groups, then the materials of all of them, or those at an earlier place. */
    start: ({ title = state.word, groupid, page, size = source.size }: Partial<LibraryPlace> = {}) =>
      readGroups((groups) => {
        if (!groups) return tellFailed('groups')()
        const isThere = groups.some(({ id }) => id === groupid)
        Object.assign(state, { groups, groupid: isThere ? groupid : undefined, word: title, ticked: [] })
        void list.load({ title, groupid: state.groupid }, { page, size })
        void count()
      }),

    search(): void {
      state.ticked = []
      void list.load({ title: state.word, groupid: state.groupid }, { size: source.size })
    },

    choose(groupid: number | undefined): void {
      state.groupid = groupid
      library.search()
    },

    /** A material as it is stored by now: null once it was deleted, nothing if it can't be had. */
    stored: (id: Id) => rowOf((page, size) => source.find({ title: '' }, page, size), id),

    /** After a change to some of the materials. */
    changed(): void {
      library.search()
      void count()
    },

    /** The same as is shown, with what others have changed in it. */
    refresh: (): Promise<void> =>
      readGroups((groups) => {
        if (!groups) return
        state.groups = groups
        if (state.groupid !== undefined && !groups.some(({ id }) => id === state.groupid))
          return library.choose(undefined)
        list.refresh()
        void count()
      }),
  }
  onMaterialsChanged(source.appid, () => void library.refresh())
  return library
}

export type MaterialLibrary<Row extends { id: Id }> = ReturnType<typeof useMaterials<Row>>
