/*
 * Lists, adds, edits and removes blocked address ranges. Requests go out by `send`, and their
 * answers return through `addressAnswers`, which the page publishes under the names the host
 * calls. After a successful change the list is loaded again with the search it had.
 */
import { isAddress, isSameSegment } from '@/contract/addresses'
import type { BlockedAddresses } from '@/contract/protection'
import { Settings_preventmal_MultiLang } from '@/www/i18n/main/settings/dialogue/preventmalicious'
import { api } from '@/www/common/requests/api'
import { showConfirm, showErrorTip, showFailed } from '@/www/shared/prompts'
import { rowOf } from '@/www/shared/lists/pagedList'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { blockList, changeOf } from './blockList'

const HOST = 'hostPreventMalicious'
const IS_THERE = 1013

export interface AddressSearch {
  /** Blocks in force, or those that are over. */
  islate: '0' | '1'
  ip: string
}

const { list, find, arrive } = blockList<AddressSearch, BlockedAddresses>((search, page, size) =>
  api.send(HOST, 'ipBlackPage', { page, size, ...search }),
)
/**
 * Each callback has its own queue of answers, so the code for an edit can't be taken for that of a
 * removal.
 */
const added = changeOf()
const edited = changeOf()
const one = changeOf()
const several = changeOf()

export const addressAnswers = {
  ipblacklistCallback: arrive,
  addipblackCallback: added.arrive,
  editipblackCallback: edited.arrive,
  delipblackCallback: one.arrive,
  batchdelipblackCallback: several.arrive,
}

export const blockedAddresses = list

/** A block, also one that is over by now. */
export async function findBlock(id: number): Promise<BlockedAddresses | null | undefined> {
  // Blocks in force are looked through first, then those that are over. Only null leads on to the
  // second list: undefined is returned at once, so that the caller can tell it from a block that
  // is in neither.
  for (const islate of ['0', '1'] as const) {
    const block = await rowOf((page, size) => find({ islate, ip: '' }, page, size), id)
    if (block !== null) return block
  }
  return null
}

/**
 * Before the first search there is none to repeat, so the blocks in force are loaded.
 */
const begin = () => void list.load(list.search ?? { islate: '0', ip: '' })

export function removeBlocks(chosen: readonly BlockedAddresses[]): void {
  const { getLngStr } = Settings_preventmal_MultiLang
  // The ids are taken before the question is asked, so a selection that changes meanwhile does not
  // alter what gets removed.
  const ids = chosen.map(({ id }) => id)
  const isSingle = ids.length === 1
  showConfirm('', getLngStr(isSingle ? 'preventmal_67' : 'preventmal_86'), async () => {
    const done = isSingle
      ? await one.make(() => api.send(HOST, 'delIpBlack', { id: ids[0]! }))
      : await several.make(() => api.send(HOST, 'batchdelIpBlack', ids))
    if (done) begin()
  })
}

/** A block as it is made or changed. */
export interface BlockDraft {
  /** Of the edited one, whose addresses stay. */
  id?: number
  first: string
  /** Empty for a single address. */
  last: string
  expirekind?: number
  reason: string
}

/**
 * A range that ends where it starts is shown as a single address, with `last` empty; `saveBlock`
 * turns that back into a range.
 */
export const draftOf = ({ id, ipsstart, ipsend, expirekind, reason }: BlockedAddresses): BlockDraft => ({
  id,
  first: ipsstart,
  last: ipsend === ipsstart ? '' : ipsend,
  expirekind,
  reason,
})

/**
 * Gives the first fault alone. The segment is compared last, once both ends are known to be
 * addresses, and an empty `last` skips both checks on it.
 */
function refusalOf(first: string, last: string): Refusal | undefined {
  const { getLngStr } = Settings_preventmal_MultiLang
  if (!isAddress(first)) return { field: 'first.0', text: getLngStr('preventmal_68') }
  if (last && !isAddress(last)) return { field: 'last.0', text: getLngStr('preventmal_68') }
  if (last && !isSameSegment(first, last)) return { field: 'last.3', text: getLngStr('preventmal_69') }
  return undefined
}

export async function saveBlock({
  id,
  first,
  last,
  expirekind,
  reason,
}: BlockDraft): Promise<boolean | Refusal> {
  const { getLngStr } = Settings_preventmal_MultiLang
  // The addresses of an edited block stay as they are, so they are checked only for a new one.
  const refusal = id ? undefined : refusalOf(first, last)
  if (refusal) return refusal
  if (expirekind === undefined) return { field: 'expirekind', text: getLngStr('duration_missing') }
  // A single address is stored as a range whose start and end are the same.
  const block = { ipsstart: first, ipsend: last || first, reason, expirekind }
  // Used for adding only: code 1013 gets a text of its own, any other failure the general one.
  // Edits fall back on the general message of `changeOf`.
  const tellWhy = (code: number) =>
    code === IS_THERE ? showErrorTip(getLngStr('preventmal_65')) : showFailed()
  const done = id
    ? await edited.make(() => api.send(HOST, 'editIpBlack', { ...block, id: String(id) }))
    : await added.make(() => api.send(HOST, 'addIpBlack', block), tellWhy)
  if (done) begin()
  return done
}
