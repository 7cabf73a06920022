import { shallowReactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { sameId } from '@/www/common/ids'
import { htmlEncode } from '@/www/common/util/markup'
import { isConfirmed, showErrorTip, showFailed } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { refuseFull, type LimitedList } from '@/www/shared/settings/fullLists'
import { mergedEdit, type Together } from '@/www/shared/settings/mergedEdit'
import { joining, type Joining } from '@/www/shared/settings/joining'
import { mayReplace, writtenSince } from '../dialogs/replacing'

const { getLngStr } = Main_MultiLang

type Id = number | string

interface Place {
  name: string
  /** Puts the draft there. */
  take(): void
}

interface Rules<Draft, Row, Key extends Id, Outcome> {
  /** None for a new one. */
  id?: Key
  /** The record itself, where the draft doesn't hold all that is needed of it. */
  row?: Row
  /** The record as it is stored by now: null once it was deleted, nothing if it can't be had. */
  find(id: Key): Promise<Row | null | undefined>
  draftOf(stored: Row): Draft
  /** The draft as it was opened, where more was typed by now. */
  opened?: Draft
  /** Fields that count as one. */
  together?: Together<Draft>
  limits?: readonly LimitedList<Draft>[]
  /** Another group for a new record whose own was deleted; null if there is none left. */
  otherPlace?(): Promise<Place | null | undefined>
  /** It stands in a block that is edited, and is stored with that: nothing of it is sent. */
  inBlock?: boolean
  /** Checks the draft and stores it, as a new one without an id; otherwise `row` is the record as it was read last. */
  save(id: Key | undefined, row: Row | undefined): Promise<Outcome>
}

const copy = <Draft>(draft: Draft): Draft => JSON.parse(JSON.stringify(draft)) as Draft

/**
 * A record in a dialog, which colleagues can save and delete meanwhile. It is read again before it is saved: what was changed
 * here goes over what is stored by then, with a question only where both changed the same field. One that was deleted can be
 * kept as a new one.
 *
 *     const draft = reactive(draftOf(goal))
 *     const record = openRecord(draft, { id: goal?.id, find: findGoal, draftOf, save: (id) => saveGoal(draft, id) })
 *     <FormDialog :submit="record.save">
 */
export function openRecord<Draft extends object, Row, Key extends Id, Outcome>(
  draft: Draft,
  {
    id,
    row,
    find,
    draftOf,
    opened = draft,
    together,
    limits,
    otherPlace,
    inBlock = false,
    save,
  }: Rules<Draft, Row, Key, Outcome>,
) {
  let seen = copy(opened)

  /** Brings the draft to what is stored by now; false where it can't be saved. */
  async function follow(): Promise<boolean> {
    while (record.id !== undefined) {
      const stored = await find(record.id)
      if (stored === undefined) {
        showFailed()
        return false
      }
      if (stored === null) return begin(getLngStr('record_gone'))
      record.row = stored
      const now = draftOf(stored)
      const { value, clashes } = mergedEdit(draft, seen, now, together)
      if (!(await mayReplace(clashes, writtenSince(seen, now)))) return false
      Object.assign(draft, value)
      seen = copy(now)
      // While the question stood, others may have saved again.
      if (!clashes) return true
    }
    return begin()
  }

  /** Makes a new record of the draft, in another group where its own is gone too. */
  async function begin(question?: string): Promise<boolean> {
    const place = await otherPlace?.()
    if (place === null) {
      showErrorTip(getLngStr('place_gone_all'))
      return false
    }
    const asked = place ? getLngStr('place_gone', htmlEncode(place.name)) : question
    if (asked !== undefined && !(await isConfirmed(asked))) return false
    place?.take()
    record.id = undefined
    return true
  }

  const joined: Joining = inBlock ? { read: follow, store: (send) => send() } : joining(follow)
  const record = shallowReactive({
    /** None for a new one, and once a deleted one is kept as such. */
    id,
    /** As it was read last, also once it was deleted. */
    row,
    async save(): Promise<Outcome | Refusal | false> {
      if (!(await joined.read())) return false
      return joined.store(async () => {
        const known = record.id === undefined ? undefined : record.row
        return refuseFull(draft, id === undefined ? undefined : seen, limits) ?? save(record.id, known)
      })
    },
  })
  return record
}

/** What `find` gives of a list: `storedIn(rows, (row) => row.id === id)`, without rows where there was no answer. */
export const storedIn = <Row>(rows: readonly Row[] | undefined, isIt: (row: Row) => boolean) =>
  rows && (rows.find(isIt) ?? null)

/** What `otherPlace` gives: the first of the groups that are there, unless the draft's own still is. */
export function placeAmong<Group extends { id: Id; name: string }>(
  groups: readonly Group[] | undefined,
  own: Id,
  take: (id: Group['id']) => void,
): Place | null | undefined {
  if (!groups || groups.some(({ id }) => sameId(id, own))) return undefined
  const [other] = groups
  return other ? { name: other.name, take: () => take(other.id) } : null
}
