import { reactive } from 'vue'
import { mayReplace, writtenSince } from '@/www/shared/dialogs/replacing'
import { passOutdated } from '@/www/common/requests/joined'
import { refuseFull, type LimitedList } from './fullLists'
import type { Joining } from './joining'
import { mergedEdit, type Together } from './mergedEdit'

/** A field that can't be saved as it stands. */
export interface Refusal {
  /** The `name` of its control, which takes the focus. */
  field: string
  /** Told as an error, where there is something to tell. */
  text?: string
  /** The same in place, below the field. */
  error?: string
}

export interface BlockRules<Values> {
  /** What the fields hold before anything was loaded. */
  blank: Values
  /** The first field that can't be saved. */
  check?(values: Values): Refusal | undefined
  limits?: readonly LimitedList<Values>[]
  /** A switch with the fields that it shows: turned off by a colleague, it takes nothing away that is typed there. */
  together?: Together<Values>
  /**
   * True once the values are stored; it may bring them into the form in which they were. A field that was refused while
   * all others are stored leaves the block open.
   */
  save(values: Values): Promise<boolean | Refusal>
  /** Loads the block anew where a colleague was faster than a save. */
  joined?: Joining
  /** What shows of the stored values, where they can't all be meant; `edited` is what was stored for an edit that is open. */
  shown?(stored: Values, edited?: Values): Values
  /** Cancelling only closes the block: what was typed stays, for the next edit. */
  keepsTyped?: boolean
}

export interface EditBlock<Values extends object> {
  /** What the fields show and change. */
  values: Values
  /** Nothing was loaded yet; shown as kept; being edited; waiting for the answer to a save. */
  state: 'empty' | 'viewing' | 'editing' | 'saving'
  load(values: Values): void
  edit(): void
  cancel(): void
  /** Gives up what was changed in one field. */
  restore(field: keyof Values): void
  /** Whether the edit holds something that cancelling would lose. */
  isChanged(): boolean
  /** Tells whether the values are stored, or which field was refused; nothing when there was nothing to save. */
  save(): Promise<boolean | Refusal | undefined>
}

/** Settings are plain records, as they travel. */
const copy = <T>(values: T): T => JSON.parse(JSON.stringify(values)) as T

/**
 * The state behind `EditBlock.vue`: settings that are shown until they are edited, then saved or given up. What is
 * kept changes with a load or a successful save alone, so whatever fails leaves the typed values to try again.
 */
export function useEditBlock<Values extends object>({
  blank,
  check,
  limits,
  together,
  save,
  joined,
  shown = (stored) => stored,
  keepsTyped = false,
}: BlockRules<Values>): EditBlock<Values> {
  let kept = blank
  /** How often colleagues have saved what was changed here too, and how many of those may be replaced. */
  let clashes = 0
  let settled = 0
  let theirs = ''

  async function store(): Promise<boolean | Refusal | undefined> {
    const refusal = check?.(block.values) ?? refuseFull(block.values, kept, limits)
    if (refusal) return refusal
    // While the question stands, others may save again.
    while (clashes > settled && block.isChanged()) {
      const asked = clashes
      if (!(await mayReplace(true, theirs))) return undefined
      settled = asked
    }

    block.state = 'saving'
    const sent = copy(block.values)
    const stored = await save(sent).catch((error: unknown) => {
      passOutdated(error)
      console.error(error)
      return false
    })
    if (stored === true) show(sent)
    return stored
  }

  function show(stored: Values): void {
    kept = copy(shown(stored))
    block.values = copy(kept)
    block.state = 'viewing'
  }

  const block: EditBlock<Values> = reactive({
    values: copy(blank),
    state: 'empty',

    load(values) {
      if (block.state === 'empty' || block.state === 'viewing') return show(values)
      // Also while a save is under way, which may be refused.
      const before = kept
      kept = copy(shown(values, before))
      const merged = mergedEdit(block.values, before, copy(kept), together)
      Object.assign(block.values, merged.value)
      if (!merged.clashes) return
      clashes++
      theirs = writtenSince(before, kept)
    },

    edit() {
      if (block.state !== 'viewing') return
      block.state = 'editing'
      settled = clashes
    },

    cancel() {
      if (block.state !== 'editing') return
      if (keepsTyped) block.state = 'viewing'
      else show(kept)
    },

    restore(field) {
      block.values[field] = copy(kept)[field]
    },

    isChanged: () =>
      block.state !== 'viewing' &&
      block.state !== 'empty' &&
      JSON.stringify(block.values) !== JSON.stringify(kept),

    async save() {
      if (block.state !== 'editing') return undefined
      try {
        return await (joined ? joined.store(store) : store())
      } finally {
        if ((block.state as string) === 'saving') block.state = 'editing'
      }
    },
  } as EditBlock<Values>) as EditBlock<Values>
  return block
}
