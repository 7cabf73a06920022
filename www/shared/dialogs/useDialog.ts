import { nextTick, ref, watch, type Ref } from 'vue'
import { focusedLast } from '@/www/common/shell/lastFocus'
import { useModal } from './openDialogs'
import { leaveUnsaved, useUnsaved, useUnsavedInside } from './unsaved'
import { useUploadsInside } from './uploads'

const WRITTEN_IN = '[contenteditable]:not([contenteditable=false])'
const EDITABLE = `input:not([type=checkbox], [type=radio], [type=file]), textarea, ${WRITTEN_IN}`
/** Date boxes open their calendar with the focus. */
const FIELD = `:is(${EDITABLE}):not(:disabled, .el-date-editor input)`
/** Where Enter already means something else. */
const OWN_ENTER = `textarea, button, a, .opens tr:focus, ${WRITTEN_IN}, [role=combobox], .el-date-editor`
/** What is typed here only finds something. */
const SEARCHED_IN = '[role=searchbox], [role=combobox]'

/** What dialogs and side panels have in common. */
export interface DialogProps {
  title: string
  width?: number
  confirm?: string
  cancel?: string
  /** An answer is due: the buttons rest until it is in. */
  busy?: boolean
  /** False while nothing is chosen yet that could be confirmed. */
  ready?: boolean
  /**
   * Holds work that would be lost: it is asked about before the close mark or the Escape key takes it. Without it, whatever
   * was typed counts where there is a button that saves it.
   */
  unsaved?: boolean
}

interface Dialog {
  open: Ref<boolean>
  content: () => HTMLElement | null | undefined
  /** Whether it holds work beside that of the components inside, by what the screen says or else by what was typed. */
  isUnsaved: (isTyped: boolean) => boolean
  canConfirm: () => boolean
  confirm: () => void
  focusConfirm: () => void
}

/**
 * Gives the focus back to where it was. Element Plus leaves that out when nothing in the dialog has it any more: the button
 * that confirms rests while an answer is due.
 */
function returnFocus(open: Ref<boolean>): void {
  let before = focusedLast()
  watch(open, async (isOpen) => {
    if (isOpen) return void (before = focusedLast())
    await nextTick()
    await nextTick()
    if (document.activeElement === document.body && before instanceof HTMLElement) before.focus()
  })
}

/** How dialogs and side panels take the focus, the Enter key, and their leave. */
export function useDialog({ open, content, isUnsaved, canConfirm, confirm, focusConfirm }: Dialog) {
  const inside = useUnsavedInside()
  const isBringing = useUploadsInside()
  const isTyped = ref(false)
  watch(open, () => (isTyped.value = false))
  const holdsWork = () => open.value && (isUnsaved(isTyped.value) || inside())
  useUnsaved(holdsWork)
  returnFocus(open)
  const shutPage = useModal(open)

  /** The close mark, the Escape key and a click beside it. */
  const beforeClose = () => leaveUnsaved(holdsWork(), () => (open.value = false))

  return {
    beforeClose,
    /** A file is on its way to a field: the buttons rest until it is there. */
    isBringing,

    noteTyping({ target }: Event): void {
      const field = target as Element
      if (field.matches(EDITABLE) && !field.closest(SEARCHED_IN)) isTyped.value = true
    },

    /** A select keeps the Escape key to itself even while its list is closed. */
    closeByKey(event: KeyboardEvent): void {
      if (!(event.target as Element).closest('[role=combobox][aria-expanded=false]')) return
      event.stopPropagation()
      beforeClose()
    },

    /** Element Plus gives the focus to the dialog itself, which comes first. */
    async focusStart(): Promise<void> {
      await nextTick()
      await nextTick()
      const first = ['[autofocus]', FIELD].map((field) => content()?.querySelector<HTMLElement>(field))
      const field = first[0] ?? first[1]
      if (field) field.focus()
      else focusConfirm()
      shutPage()
    },

    confirmByKey(event: KeyboardEvent): void {
      const target = event.target as Element
      if (
        event.isComposing ||
        event.defaultPrevented ||
        target.closest(OWN_ENTER) ||
        isBringing.value ||
        !canConfirm()
      )
        return
      // A form inside would be sent as well.
      event.preventDefault()
      confirm()
    },
  }
}
