/*
 * Plays a chat to `useLeaving` and looks at where typed words end up: in the form, in the text box
 * or nowhere. A reactive `view` and a plain `sends` stand for the chat, and each change of them
 * sets off the watchers. These run later, so a `nextTick` has to pass before the outcome can be
 * read.
 */
import { beforeEach, expect, it } from 'vitest'
import { nextTick, reactive, ref } from 'vue'
import { useLeaving } from './useLeaving'
import type { VisitorChat } from './visitorChat'

beforeEach(() => sessionStorage.clear())

/** Somebody has come while a left message was on its way. */
async function leave() {
  const view = reactive({ state: { leave: {} } as object, messages: [], returned: undefined as unknown })
  const isOnItsWay = ref(false)
  const draft = ref('')
  const { leaving } = useLeaving({ view, sends: () => isOnItsWay.value } as unknown as VisitorChat, draft)
  leaving.value.text = 'Do you deliver?'
  isOnItsWay.value = true
  await nextTick()
  view.state = {}
  // The watcher of the offer has to run while `sends` still says true. It then returns early and
  // leaves the text in the form instead of moving it to the draft.
  await nextTick()
  return { view, isOnItsWay, draft, leaving }
}

it('says a left message once, whoever came while it was on its way', async () => {
  const { isOnItsWay, draft, leaving } = await leave()
  // With `returned` undefined the end of sending counts as taken, and the form is emptied.
  isOnItsWay.value = false
  await nextTick()
  expect([draft.value, leaving.value.text]).toEqual(['', ''])
})

it('lets the visitor say to whoever came what was refused', async () => {
  const { view, isOnItsWay, draft } = await leave()
  // `returned` is there before sending ends, so the form isn't emptied as if the message were
  // taken. As `state.leave` is gone, the text goes to the draft.
  Object.assign(view, { returned: { form: 'leaveform', text: 'Do you deliver?' } })
  isOnItsWay.value = false
  await nextTick()
  expect(draft.value).toBe('Do you deliver?')
})

it('lets the visitor say to whoever came what they were still typing', async () => {
  const view = reactive({
    state: { leave: { fields: [{ key: 'phone', title: 'Phone' }] } } as object,
    messages: [],
  })
  const draft = ref('')
  const chat = { view, sends: () => false } as unknown as VisitorChat
  const { leaving } = useLeaving(chat, draft)
  const pictures = [{ url: 'files/lamp.png', file: 'lamp.png' }]
  Object.assign(leaving.value, { told: { phone: '020 7946 0958' }, text: 'Do you deliver?', pictures })
  await nextTick()
  // The new state has no fields any more. The phone still gets its title, because `useLeaving`
  // remembers the last fields it saw.
  view.state = {}
  await nextTick()
  expect(draft.value).toBe('Phone 020 7946 0958\nDo you deliver?')
  // The draft holds only text, so the pictures stay behind in the form.
  expect(leaving.value).toEqual({ told: {}, text: '', pictures })
})

// Somebody joining or a list of questions doesn't count as an answer here, so the question is
// offered again.
it.each([
  ['an agent who joined and left', { side: 'event', event: 'joined' }, 'Do you deliver?'],
  ['questions to choose from', { side: 'company', form: 'txtlist' }, 'Do you deliver?'],
  ['an answer', { side: 'company', form: 'txt' }, ''],
  ['the end of the talk', { side: 'event', event: 'ended' }, ''],
  ['the form itself', { side: 'visitor', form: 'leaveform' }, ''],
])('offers what was written in vain, after %s', async (_, then, offered) => {
  const question = { side: 'visitor', form: 'txt', content: { content: 'Do you deliver?' }, time: Date.now() }
  const view = reactive({ state: {} as object, messages: [question, then] })
  const { leaving } = useLeaving({ view, sends: () => false } as unknown as VisitorChat, ref(''))
  // The offer has to come after the call: its watcher isn't immediate, and a form offered from the
  // start would not open by itself.
  view.state = { leave: {} }
  await nextTick()
  expect(leaving.value.text).toBe(offered)
})

it('takes into the form what was written before the page knew that nobody is there', async () => {
  const view = reactive({ state: {} as object, messages: [] as object[] })
  const draft = ref('Do you deliver?')
  const { leaving } = useLeaving({ view, sends: () => false } as unknown as VisitorChat, draft)
  view.state = { leave: {} }
  await nextTick()
  expect([leaving.value.text, draft.value]).toEqual(['Do you deliver?', ''])
  // Text that the visitor has typed is not overwritten. Only an empty form, or one that still
  // holds what was last taken from the messages, takes in the later one.
  leaving.value.text = ''
  // It was on its way when the form opened.
  view.messages.push({ side: 'visitor', form: 'txt', time: Date.now(), content: { content: 'To Leeds?' } })
  await nextTick()
  expect(leaving.value.text).toBe('To Leeds?')
})

// The last two rows differ only in `mayRate`: the same question for a rating keeps the form closed
// until the rating is given.
it.each([
  ['an answer that has just come', false, { side: 'company' }, {}],
  ['a question for a rating', false, { side: 'event', event: 'inviteScore' }, { mayRate: true }],
  ['a rating that was given', true, { side: 'event', event: 'inviteScore' }, { mayRate: false }],
])('may cover %s: %s', async (_, isCovered, then, state) => {
  const said = { side: 'visitor', form: 'txt', time: Date.now(), content: { content: 'It broke.' } }
  const view = reactive({ state: {} as object, messages: [said, { ...then, time: Date.now() }] })
  const { showsForm } = useLeaving({ view, sends: () => false } as unknown as VisitorChat, ref(''))
  view.state = { leave: {}, ...state }
  await nextTick()
  expect(showsForm.value).toBe(isCovered)
})
