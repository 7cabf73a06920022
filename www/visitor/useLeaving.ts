import { ref, watch, type Ref } from 'vue'
import type { AskedField } from '@/contract/visitorLink'
import { keptInTab } from './keptInTab'
import { emptyLeave, keptPictures, staysInSight, writtenInVain } from './leaving'
import { inLines } from './telling'
import type { VisitorChat } from './visitorChat'

/** The form for who finds nobody. Once somebody is there, what was typed goes on in `draft`, the text box, and its pictures above that. */
export function useLeaving(chat: VisitorChat, draft: Ref<string>) {
  const { view } = chat
  const leaving = keptInTab('leaving', emptyLeave(), (form) => ({
    ...form,
    pictures: keptPictures(form.pictures),
  }))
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
  let fields: readonly AskedField[] = []
  watch(
    () => view.state.leave?.fields,
    (asked) => (fields = asked ?? fields),
    { immediate: true },
  )
  watch(
    () => Boolean(view.state.leave),
    (isOffered) => {
      showsForm.value = isOffered && !staysInSight(chat)
      // Who is there by now gets what is on its way.
      if (isOffered || chat.sends('leaveform')) return
      const { text, told } = leaving.value
      const typed = [inLines(fields, told), text === writtenBefore ? '' : text]
      draft.value ||= typed.filter(Boolean).join('\n')
      leaving.value = { ...emptyLeave(), pictures: leaving.value.pictures }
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
  // On a slow line somebody writes before the page knows that nobody is there: the form takes over from the text box.
  watch(
    () => showsForm.value && writtenInVain(chat),
    (written, before) => {
      const isAnswered = !written && before
      if (written === false || isAnswered) return
      if ([writtenBefore, ''].includes(leaving.value.text)) {
        leaving.value.text = [written, draft.value].filter(Boolean).join('\n')
        draft.value = ''
      }
      writtenBefore = written
    },
  )
  return { leaving, showsForm }
}
