import { Main_MultiLang } from '@/www/i18n/main'
import { isConfirmed, showFailed } from '@/www/shared/prompts'
import { mergedEdit, type Together } from '@/www/shared/settings/mergedEdit'
import { mayReplace } from './replacing'

type Id = number | string

interface Rules<Draft, Key extends Id, Outcome> {
  /** None for a new one. */
  id?: Key
  /** The record as it is stored by now, in the form of the draft: null once it was deleted, nothing if it can't be had. */
  find(id: Key): Promise<Draft | null | undefined>
  /** Fields that count as one. */
  together?: Together<Draft>
  /** Checks the draft and stores it, as a new one without an id. */
  save(id: Key | undefined): Promise<Outcome>
}

const copy = <Draft>(draft: Draft): Draft => JSON.parse(JSON.stringify(draft)) as Draft

/**
 * A record in a dialog, which colleagues can save and delete meanwhile. It is read again before it is saved: what was changed
 * here goes over what is stored by then, with a question only where both changed the same field. One that was deleted can be
 * kept as a new one.
 *
 *     const record = openRecord(draft, {
 *       id: goal?.id,
 *       find: async (id) => { const goal = await findGoal(id); return goal && draftOf(goal) },
 *       save: (id) => saveGoal(draft, id),
 *     })
 *     <FormDialog :submit="record.save">
 */
export function openRecord<Draft extends object, Key extends Id, Outcome>(
  draft: Draft,
  { id: given, find, together, save }: Rules<Draft, Key, Outcome>,
) {
  let id = given
  let seen = copy(draft)

  /** Brings the draft to what is stored by now; false where it can't be saved. */
  async function follow(): Promise<boolean> {
    while (id !== undefined) {
      const now = await find(id)
      if (now === undefined) {
        showFailed()
        return false
      }
      if (now === null) {
        if (!(await isConfirmed(Main_MultiLang.getLngStr('record_gone')))) return false
        id = undefined
        return true
      }
      const { value, clashes } = mergedEdit(draft, seen, now, together)
      if (!(await mayReplace(clashes))) return false
      Object.assign(draft, value)
      seen = copy(now)
      // While the question stood, others may have saved again.
      if (!clashes) return true
    }
    return true
  }

  return { save: async (): Promise<Outcome | false> => (await follow()) && save(id) }
}
