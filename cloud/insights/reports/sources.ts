import { accessway } from '@/contract/enums'
import type { SourceView } from '@/contract/reports/sources'
import { cameBy } from '@/cloud/conversations/figures/sources'
import { countChatsBy } from '@/cloud/conversations/figures/chats'
import type { Figure } from '@/cloud/conversations/figures/definitions'
import type { Wanted } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'

/** What the rows of a view are, and which way of coming has been opened for it. */
const views = {
  '': { by: 'way', way: undefined },
  '0': { by: 'way', way: undefined },
  '1': { by: 'link', way: cameBy.link },
  '2': { by: 'engine', way: cameBy.engine },
  '3': { by: 'landing', way: undefined },
  '4': { by: 'chatpage', way: undefined },
} as const

/** Only on the company's own site it is known how somebody came. */
export const fromSources = (wanted: Wanted, view: SourceView): Wanted => ({
  ...wanted,
  channels: [accessway.web],
  way: views[view].way,
})

/** A row for each source of a view, the one with the largest first figure first. */
export const countBySource = <Name extends Figure>(
  store: Store,
  view: SourceView,
  figures: readonly Name[],
  wanted: Wanted,
): (Record<Name, number> & { source: number | string })[] =>
  countChatsBy(store, views[view].by, figures, fromSources(wanted, view)).map((row) => ({
    ...row,
    source: 'way' in row ? row.way : 'engine' in row ? row.engine : row.address,
  }))
