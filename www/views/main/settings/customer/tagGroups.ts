/*
 * Reads, stores, deletes and sorts the customer tags and their groups. `tagGroups` builds the list
 * from the configuration at each call, so storing or deleting changes no list here: it sends a
 * request, waits for the answer and reports how it went. Every request names one of the
 * `callbacks`, and each of these feeds its own queue of answers. Sorting works on a separate set
 * that `getTagAndGroup` fetches; `placed` numbers what is dropped, and `saveOrder` sends only the
 * numbers that differ.
 */
import { shallowRef } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import type { CustomerTagEntry, CustomerTagGroup, CustomerTagSet } from '@/contract/customerTags'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_Property_MultiLang } from '@/www/i18n/main/settings/customer/property'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { JSConfig, mergeConfig } from '@/www/shared/config/config'
import { showConfirm, showDone, showErrorTip, showFailed, showLoadFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { askToDeleteTags } from '@/www/shared/tags/deleting'

/** A group with its tags, both in their order. */
export interface TagGroup extends CustomerTagGroup {
  tags: CustomerTagEntry[]
}

/**
 * The gap between neighbours when numbers are given anew. It leaves room to drop items in between
 * many times while only the dropped one gets another number.
 */
const SPACE = 100_000

const { getLngStr } = Settings_Property_MultiLang
/**
 * `toSorted` makes a copy, so the arrays in the configuration keep their order.
 */
const bySeq = <T extends { seq: number }>(list: readonly T[]) => list.toSorted((a, b) => a.seq - b.seq)

/**
 * A tag whose `pid` matches none of the groups appears nowhere.
 */
const grouped = ({ taggroups, tags }: CustomerTagSet): TagGroup[] =>
  bySeq(taggroups).map((group) => ({ ...group, tags: bySeq(tags.filter(({ pid }) => pid === group.id)) }))

/** The tags of the company; every change, whoever makes it, reaches the configuration of each window. */
export const tagGroups = (): TagGroup[] =>
  grouped({
    taggroups: (JSConfig.CustomerTagGroupList ?? []) as CustomerTagGroup[],
    tags: (JSConfig.CustomerTagList ?? []) as CustomerTagEntry[],
  })

type Answer = ErrorCodeAndData<unknown>
type Loaded = ErrorCodeAndData<CustomerTagSet>
const loaded = answersInTurn<Loaded>()
/**
 * Brings the same kind of data as `loaded`, but in a queue of its own, so that an answer for
 * sorting can't be taken for the one that `ready` waits for.
 */
const forSorting = answersInTurn<Loaded>()
const groupSaved = answersInTurn<Answer>()
const tagSaved = answersInTurn<Answer>()
const groupDeleted = answersInTurn<Answer>()
const tagDeleted = answersInTurn<Answer>()
const sorted = answersInTurn<Answer>()

/** Where the host brings the answers. */
export const callbacks = {
  readyCallback: loaded.arrive,
  getTagAndGroupCallBack: forSorting.arrive,
  addOrUpdateTagGroupCallback: groupSaved.arrive,
  addOrUpdateTagCallback: tagSaved.arrive,
  delGroupCallback: groupDeleted.arrive,
  delTagCallback: tagDeleted.arrive,
  crmBatchUpdateSortCallback: sorted.arrive,
}

export async function ready(): Promise<boolean> {
  const { error_code, data } = await loaded.after(() =>
    api.send('hostSettingCustomer', 'crmReady', 'JSProperty.readyCallback'),
  )
  // `tagGroups` reads these two entries. After an error they are left alone, and the former tags
  // stay.
  if (!error_code) mergeConfig({ CustomerTagGroupList: data.taggroups, CustomerTagList: data.tags })
  return !error_code
}

/**
 * The common end of storing, deleting and sorting: any error code other than 0 counts as failed.
 */
async function finish(answer: Promise<Answer>): Promise<boolean> {
  const isDone = !(await answer).error_code
  if (isDone) showDone()
  else showFailed()
  return isDone
}

/**
 * A function, so that the text is looked up when it is needed and not while the module loads.
 */
const nameless = (): Refusal => ({ field: 'name', text: getLngStr('string22') })

/** Stores a group; one without an id is new. */
export async function addOrUpdateTagGroup(typed: string, id?: number): Promise<boolean | Refusal> {
  const name = typed.trim()
  if (!name) return nameless()
  const answered = 'JSProperty.addOrUpdateTagGroupCallback'
  return finish(
    groupSaved.after(() =>
      id
        ? api.send('hostSettingCustomer', 'crmUpdateTagGroup', { name, id }, answered)
        : api.send('hostSettingCustomer', 'crmAddTagGroup', { name }, answered),
    ),
  )
}

export type TagDraft = Pick<CustomerTagEntry, 'id' | 'pid' | 'name' | 'op'>

/** Stores a tag; one with the id 0 is new. */
export async function addOrUpdateTag({ id, pid, name: typed, op }: TagDraft): Promise<boolean | Refusal> {
  const name = typed.trim()
  if (!name) return nameless()
  // '#ff00aa' is sent as '#FF00AA'.
  const color = op.toUpperCase()
  const answered = 'JSProperty.addOrUpdateTagCallback'
  // Only a new tag is sent with its `pid`; a change carries just name and colour, so it can't move
  // the tag to another group.
  return finish(
    tagSaved.after(() =>
      id
        ? api.send('hostSettingCustomer', 'crmUpdateTag', { name, id, color }, answered)
        : api.send('hostSettingCustomer', 'crmAddTag', { name, pid, color }, answered),
    ),
  )
}

export function deleteGroup({ id, tags }: TagGroup): void {
  // Only an empty group can be deleted, and this is settled before the question is asked.
  if (tags.length) return showErrorTip(getLngStr('string18'))
  showConfirm('', Settings_MultiLang.getLngStr('confirm_delete'), () => {
    const send = () =>
      api.send('hostSettingCustomer', 'crmDelTagGroup', { id }, 'JSProperty.delGroupCallback')
    void finish(groupDeleted.after(send))
  })
}

export const deleteTag = ({ id }: CustomerTagEntry): Promise<void> =>
  askToDeleteTags('customer', [id], Settings_MultiLang.getLngStr('confirm_delete'), () => {
    // Runs only as the last step of `askToDeleteTags`, so nothing is sent before that calls back.
    const send = () => api.send('hostSettingCustomer', 'crmDelTag', { id }, 'JSProperty.delTagCallback')
    void finish(tagDeleted.after(send))
  })

/** The groups while they are put into another order; none while the panel is closed. */
export const sorting = shallowRef<readonly TagGroup[]>()
/**
 * The groups as they were when the panel was opened, which `changedPlaces` compares with.
 */
let before: readonly TagGroup[] = []

export async function getTagAndGroup(): Promise<void> {
  // Without groups there is nothing to sort, so the panel stays closed and nothing is asked for.
  if (!tagGroups().length) return
  const { error_code, data } = await forSorting.after(() =>
    api.send('hostSettingCustomer', 'crmGetTagAndGroup', 'JSProperty.getTagAndGroupCallBack'),
  )
  if (error_code) return showLoadFailed()
  before = grouped(data)
  // Both hold the same objects from here on. A new order has to be set as new arrays and items, as
  // `placed` makes them; numbers changed in place would change `before` too, and nothing would
  // seem to differ.
  sorting.value = before
}

/** Numbers a dropped item by its neighbours; where these leave no even number between them, all get new ones. */
export function placed<Item extends { seq: number }>(items: readonly Item[], at: number): Item[] {
  // `items` are already in their new order, with the dropped one at `at`. A neighbour that doesn't
  // exist gives NaN, which fails the test for an even number below.
  const seqOf = (place: number) => Math.trunc(items[place]?.seq ?? NaN)
  const isLast = at === items.length - 1
  // Before 200,000 the first place gets 100,000; after 100,000 the last gets 200,000; between
  // these two it is 150,000. A lone item counts as first and has no neighbour, so the result is
  // NaN.
  const seq = at === 0 ? seqOf(1) / 2 : isLast ? seqOf(at - 1) + SPACE : (seqOf(at - 1) + seqOf(at + 1)) / 2
  // Between 100,000 and 100,001 the middle is 100,000.5, which is not even, so the whole list is
  // numbered 100,000, 200,000, 300,000.
  if (seq % 2 === 0) return items.with(at, { ...items[at]!, seq })
  return items.map((item, place) => ({ ...item, seq: SPACE * (place + 1) }))
}

/** What has another number than when the panel was opened, each group behind its tags. */
export function changedPlaces(): { id: string; seq: string }[] {
  const rowsOf = (groups: readonly TagGroup[]) => groups.flatMap((group) => [...group.tags, group])
  // Groups and tags share this map, so it relies on no group having the id of a tag.
  const former = new Map(rowsOf(before).map(({ id, seq }) => [id, seq]))
  return rowsOf(sorting.value ?? [])
    .filter(({ id, seq }) => former.get(id) !== seq)
    .map(({ id, seq }) => ({ id: String(id), seq: String(seq) }))
}

export async function saveOrder(): Promise<void> {
  // The list travels as JSON text inside the request, with ids and numbers as strings.
  const list = JSON.stringify(changedPlaces())
  const answered = 'JSProperty.crmBatchUpdateSortCallback'
  const answer = sorted.after(() => api.send('hostSettingCustomer', 'crmBatchUpdateSort', { list }, answered))
  // When saving fails, the panel stays open with the new order, and it can be saved again.
  if (await finish(answer)) sorting.value = undefined
}
