import { ref, watch, type Ref } from 'vue'
import { keptInTab } from './keptInTab'
import { emptyLeave, writtenInVain } from './leaving'
import type { VisitorChat } from './visitorChat'

/** The form for who finds nobody. Once somebody is there, what was typed goes on in `draft`, the text box. */
export function useLeaving(chat: VisitorChat, draft: Ref<string>) {
  const { view } = chat
  /** Pictures have to be chosen again. */
  const leaving = keptInTab('leaving', emptyLeave(), (form) => ({ ...form, pictures: [] }))
  /** The form opens by itself when nobody takes the conversation, and again from the line above the text box. */
  const showsForm = ref(false)
  let writtenBefore = ''

  // What was typed stays until the message is taken.
  watch(
    () => chat.sends('leaveform'),
    (isOnItsWay) => {
      if (!isOnItsWay && !view.returned) leaving.value = emptyLeave()
    },
  )
  watch(
    () => Boolean(view.state.leave),
    (isOffered) => {
      showsForm.value = isOffered
      // Who is there by now gets what is on its way.
      if (isOffered || chat.sends('leaveform')) return
      if (leaving.value.text !== writtenBefore) draft.value ||= leaving.value.text
      leaving.value.text = ''
    },
  )
  watch(
    () => view.returned,
    (body) => {
      if (body?.form !== 'leaveform') return
      showsForm.value = Boolean(view.state.leave)
      // Another tab may have sent it.
      if (showsForm.value) leaving.value.text ||= body.text
      else draft.value ||= body.text
    },
  )
  watch(showsForm, (isShown) => {
    if (!isShown) return
    const written = writtenInVain(chat)
    if ([writtenBefore, ''].includes(leaving.value.text)) leaving.value.text = written
    writtenBefore = written
  })
  return { leaving, showsForm }
}
