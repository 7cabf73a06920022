/*
 * Drives a customer panel through its mounted fields and checks both what is sent to the host and
 * what stays on the screen. Typing goes through real DOM events, while the host's answers come
 * from mocks that store nothing and succeed unless a test queues another answer. Each test gets a
 * new panel showing the customer "omar". The joining of remarks is also checked directly, without
 * the screen.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, h, nextTick, type App } from 'vue'
import type { Customer } from '@/contract/customer'
import { Main_MultiLang } from '@/www/i18n/main'
import { mergeConfig } from '@/www/shared/config/config'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import CustomerFields from './CustomerFields.vue'
import { customerPanel } from './customerPanel'
import { joinedText } from './joinedText'

/**
 * Without an `id` in the changes the record has none, and the panel then sends `customerid` as
 * undefined.
 */
const customer = (visitorid: string, changes: Partial<Customer> = {}): Customer => ({
  visitorid,
  sessionid: '',
  tagids: '1',
  name: visitorid,
  phone: '',
  ...changes,
})

const saveFields = vi.fn(async (_change: unknown): Promise<{ code: number; now?: string }> => ({ code: 0 }))
const tag = vi.fn(async () => ({ code: 0 }))
let panel: ReturnType<typeof customerPanel>
let app: App

/**
 * Goes by the exact text of the label, so a field that isn't shown makes this throw.
 */
const box = (name: string) =>
  [...document.querySelectorAll('label')].find(({ textContent }) => textContent === name)!
    .control as HTMLInputElement

/**
 * With `leave` false the field is still being typed in when the test goes on. The wait at the end
 * lets the promises of a mocked save settle.
 */
async function type(name: string, text: string, leave = true) {
  box(name).value = text
  box(name).dispatchEvent(new Event('input'))
  if (leave) box(name).dispatchEvent(new Event('blur'))
  await new Promise(process.nextTick)
}

const saved = () => saveFields.mock.calls.map(([change]) => change)

beforeEach(async () => {
  await Main_MultiLang.load('cn')
  // `shownFields` keeps these because `display` is 1 and kind 0 is text. Names equal the field
  // keys, so `box('phone')` finds its label.
  const fields = ['name', 'phone', 'email', 'qq', 'remark'].map((field, seq) => ({
    field,
    name: field,
    seq,
    kind: 0,
    display: 1,
  }))
  mergeConfig({ CustomerFields: JSON.stringify(fields), RolePermissions: 'k8,k12' })
  vi.clearAllMocks()
  panel = customerPanel({ saveFields, tag, untag: tag })
  panel.setInfo(customer('omar'))
  app = createApp(() => h(CustomerFields, { panel }))
  app.mount(document.body.appendChild(document.createElement('div')))
})
afterEach(() => {
  app.unmount()
  document.body.replaceChildren()
})

it('saves a field once, and again after it could not be saved', async () => {
  saveFields.mockResolvedValueOnce({ code: 1 })
  await type('phone', '13800138000')
  expect(prompts.toast?.style).toBe('error')
  expect(box('phone').value).toBe('13800138000')
  await type('phone', '13800138000')
  await type('phone', '13800138000')
  const change = { visitorid: 'omar', sessionid: '', fields: { phone: '13800138000' } }
  // The refused text is still unequal to the stored empty value, so the second try is sent. By the
  // third the record holds the number and there is nothing to save.
  expect(saved()).toMatchObject([change, change])
})

it('keeps a text that was refused, with a word why, also from one customer to the next and back', async () => {
  panel.setInfo(customer('omar', { id: 7 }))
  await nextTick()
  await type('phone', '13800138000', false)
  // Somebody deletes the customer while the agent types.
  panel.setInfo(customer('omar'))
  // The field has to see the record without its id before it is left, or the first call below
  // would prove nothing about whose record is sent.
  await nextTick()
  saveFields.mockResolvedValueOnce({ code: 1011 })
  box('phone').dispatchEvent(new Event('blur'))
  await vi.waitFor(() => expect(panel.unsavedOf('omar')).toHaveLength(1))
  for (const visitorid of ['lena', 'omar']) {
    panel.setInfo(customer(visitorid))
    await nextTick()
  }
  expect(box('phone').value).toBe('13800138000')
  expect(document.querySelector('[role=alert]')?.textContent).toBe('未保存：该客户已被删除')

  // Left again, nothing new is said. Who types on does so for the record that is there now.
  box('phone').dispatchEvent(new Event('blur'))
  await new Promise(process.nextTick)
  await type('phone', '13800138001')
  await nextTick()
  // The first call still carries id 7, from the record for which typing began. The second comes
  // from the record shown by then, which has no id.
  expect(saved()).toMatchObject([
    { visitorid: 'omar', sessionid: '', customerid: '7', fields: { phone: '13800138000' } },
    { visitorid: 'omar', sessionid: '', customerid: undefined, fields: { phone: '13800138001' } },
  ])
  expect(document.querySelector('[role=alert]')).toBeNull()
})

it('saves what was typed for the customer for whom it was typed', async () => {
  await type('phone', '13800138000', false)
  panel.setInfo(customer('lena'))
  // No blur is dispatched here: the change of customer alone has to bring about the save.
  await nextTick()
  expect(saved()).toMatchObject([{ visitorid: 'omar' }])
  expect(box('phone').value).toBe('')
})

it('saves no blanks around a value, nor blanks alone', async () => {
  await type('phone', '   ')
  expect(box('phone').value).toBe('')
  await type('phone', ' 13800138000 ')
  expect(saved()).toMatchObject([{ fields: { phone: '13800138000' } }])
})

// A Chinese mobile number loses +86 and its separators, and "(503) 555-0199" gains +1. "+44 (0)
// 7700.900999 " drops the bracketed zero, the dot and the blanks. "081 234 5678" and
// "0757-88880000" stay as typed.
it.each([
  ['phone', '+86 138-0013 8000', '13800138000'],
  ['phone', '+44 7700 900-999', '+447700900999'],
  ['phone', '+44 (0) 7700.900999 ', '+447700900999'],
  ['phone', '(503) 555-0199', '+15035550199'],
  ['phone', '081 234 5678', '081 234 5678'],
  ['phone', '0757-88880000', '0757-88880000'],
  ['email', 'a@x.com', 'a@x.com'],
  ['email', 'li+shop@x.com', 'li+shop@x.com'],
])('saves the %s "%s" as %s', async (name, text, kept) => {
  await type(name, text)
  expect(saved()).toMatchObject([{ fields: { [name]: kept } }])
  expect(box(name).value).toBe(kept)
})

// Only the phone is being edited, so it keeps "138" while the untouched email takes the newer
// value.
it('keeps what is being typed when a newer record arrives', async () => {
  await type('phone', '138', false)
  panel.setInfo(customer('omar', { phone: '13900139000', email: 'omar@example.com' }))
  await nextTick()
  expect([box('phone').value, box('email').value]).toEqual(['138', 'omar@example.com'])
})

// In the first row both add at position 9, so the colleague's words come first and mine follow. In
// the third both fill an empty text, and as mine begins with a letter a line break parts them. In
// the last both replace "red": the ranges overlap and nothing can be joined.
it.each([
  ['Wants red', 'Wants red, call at 5', 'Wants red, Wednesday', 'Wants red, Wednesday, call at 5'],
  ['Wants red', 'Omar wants red', 'Wants red, Wednesday', 'Omar wants red, Wednesday'],
  ['', 'Call at 5', 'Wednesday', 'Wednesday\nCall at 5'],
  ['Wants red', 'Wants red', 'Wants blue', 'Wants blue'],
  ['Wants red', 'Wants green', 'Wants blue', undefined],
])('joins a remark "%s" that became "%s" here and "%s" there', (before, mine, now, joined) => {
  expect(joinedText(mine, before, now)).toBe(joined)
})

it('leaves the typed words of a field that is deleted meanwhile, until they are taken out', async () => {
  saveFields.mockResolvedValueOnce({ code: 1 })
  await type('qq', '10001', false)
  mergeConfig({
    CustomerFields: JSON.stringify([{ field: 'name', name: 'name', seq: 0, kind: 0, display: 1 }]),
  })
  // One label is the configured name, the other is qq, which stays only for its unsaved words.
  await vi.waitFor(() => expect(document.querySelectorAll('label')).toHaveLength(2))
  expect(box('qq').value).toBe('10001')
  // The empty text equals what is stored, so the unsaved entry is dropped and the label goes with
  // it.
  await type('qq', '')
  await vi.waitFor(() => expect(document.querySelectorAll('label')).toHaveLength(1))
})

it('keeps what a colleague has saved while somebody types, or asks', async () => {
  // An answer with `now` tells that the stored value is no longer the `before` that was sent.
  const outdated = (now: string) => saveFields.mockResolvedValueOnce({ code: 1051, now })
  outdated('Wednesday')
  await type('remark', 'Red')
  await vi.waitFor(() => expect(panel.customer?.remark).toBe('Wednesday\nRed'))
  expect(box('remark').value).toBe('Wednesday\nRed')
  outdated('13900139000')
  await type('phone', '13800138000')
  await vi.waitFor(() => expect(prompts.question).toBeDefined())
  // Declining sends nothing further: the typed number stays in the box as unsaved, which is why
  // the phone appears only once among the calls below.
  answerQuestion(false)
  await vi.waitFor(() => expect(document.querySelector('[role=alert]')).not.toBeNull())
  expect(box('phone').value).toBe('13800138000')
  expect(saved()).toMatchObject([
    { before: '', fields: { remark: 'Red' } },
    { before: 'Wednesday', fields: { remark: 'Wednesday\nRed' } },
    { before: '', fields: { phone: '13800138000' } },
  ])
})

// The third column is what the box shows again after the refusal. A blank is refused for the name
// alone; another field may be emptied.
it.each([
  ['name', ' ', 'omar'],
  ['phone', '12800138000', ''],
  ['phone', '1380013800', ''],
  ['phone', '0571 138 0013 8000', ''],
  ['phone', '+44 7700 900 999 123 456 789', ''],
  ['email', 'omar@', ''],
  ['qq', '01234', ''],
])('refuses the %s "%s"', async (name, text, former) => {
  await type(name, text)
  expect(box(name).value).toBe(former)
  expect(saved()).toEqual([])
})

it('takes a tag back that was refused or did not arrive, and tells so', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  for (const fail of [async () => ({ code: 1 }), () => Promise.reject(new Error('gone'))]) {
    // Cleared so that the second round can't pass on the toast of the first.
    prompts.toast = undefined
    tag.mockImplementationOnce(fail)
    const adding = panel.onAddTag('2')
    // The tag shows before the host has answered, which is why the call isn't awaited until after
    // this check.
    expect(panel.customer?.tagids).toBe('1,2')
    await adding
    expect(panel.customer?.tagids).toBe('1')
    expect(prompts.toast).toMatchObject({ style: 'error' })
  }
})
