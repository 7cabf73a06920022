/*
 * Checks the personal settings from the form down to the call that leaves the window. The
 * transport is replaced by two mocks: invoke answers by itself with success, while what goes
 * through send stays open until the test calls the matching member of JSPersonalSet, as the host
 * would. The prompts and the texts are the real ones, so results are compared with the shown text.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { PersonalSet_MultiLang } from '@/www/i18n/main/personalSet'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { ownAvatar } from '@/www/views/main/frame/agentStatus'
import { prompts } from '@/www/shared/prompts'
import { useAccountCard } from './accountCard'
import { useAutoReplies } from './autoReplies'
import { JSPersonalSet } from './JSPersonalSet'
import { saveName, savePassword } from './signIn'

const send = vi.fn()
/**
 * Success is the usual answer, so a save that goes through invoke fails here by its own checks
 * alone.
 */
const invoke = vi.fn(async (..._call: unknown[]) => ({ code: 0 }))

// The texts have to be loaded first, because the expectations look them up by the same keys.
beforeEach(async () => {
  await Promise.all([Main_MultiLang.load('en'), PersonalSet_MultiLang.load('en')])
  useTransport({ invoke, send })
  // Forgets earlier calls, which the checks for "not called" and for the last call depend on.
  vi.clearAllMocks()
})

// The first check that fails decides. In the third row the confirmation is empty too, yet the form
// of the new password is told. In the fourth the new password has 17 characters, one more than
// allowed.
it.each([
  [' ', 'abcd-123', 'abcd-123', 'current', 'pwd_err3'],
  ['old', ' ', 'abcd-123', 'next', 'pwd_err4'],
  ['old', 'abcd1234', '', 'next', 'pwd_err2'],
  ['old', 'abcd-123456789012', 'x', 'next', 'pwd_err2'],
  ['old', 'abcd-123', ' ', 'confirmed', 'pwd_err5'],
  ['old', 'abcd-123', 'abcd-124', 'confirmed', 'pwd_err1'],
] as const)('refuses the passwords "%s", "%s" and "%s"', async (current, next, confirmed, field, text) => {
  const refusal = { field, text: PersonalSet_MultiLang.getLngStr(text) }
  expect(await savePassword({ current, next, confirmed })).toEqual(refusal)
  expect(send).not.toHaveBeenCalled()
})

it('tells why a login name or password was not changed', async () => {
  // The blank name is empty once trimmed; the other keeps its inner space, which counts as a
  // special symbol.
  expect([await saveName(' '), await saveName('a b')]).toEqual([
    { field: 'operatorname' },
    { field: 'operatorname' },
  ])
  expect(send).not.toHaveBeenCalled()

  // Not awaited yet: the promise settles with the answer given below, so waiting here would never
  // end.
  const named = saveName(' mia ')
  expect(send.mock.lastCall).toEqual(['hostMain', 'changeName', 'JSPersonalSet.changeNameSuccess', 'mia'])
  // This code has a text of its own, unlike a general failure.
  JSPersonalSet.changeNameSuccess({ code: 1022 })
  expect([await named, prompts.toast?.text]).toEqual([false, Main_MultiLang.getLngStr('string6')])

  const passwords = { current: ' old ', next: ' abcd-123', confirmed: 'abcd-123 ' }
  // One code with its own text, one that falls back to the general failure, and success.
  for (const [code, text] of [
    [1007, 'string7'],
    [1002, 'string12'],
    [0, 'string11'],
  ] as const) {
    const changed = savePassword(passwords)
    // The first three arguments are the target, the operation and the callback; what remains are
    // the passwords, trimmed.
    expect(send.mock.lastCall?.slice(3)).toEqual(['old', 'abcd-123'])
    JSPersonalSet.changePasswordSuccess({ code })
    expect([await changed, prompts.toast?.text]).toEqual([code === 0, Main_MultiLang.getLngStr(text)])
  }
})

it('checks the filled fields of the card in their order', async () => {
  mergeConfig({ OperatorInfo: { id: 1, email: '' } as never })
  const card = useAccountCard()
  card.edit()
  // All three values break their rules, and they are assigned in another order than that of the
  // rows.
  Object.assign(card.values, { email: 'x', tel: '12', qq: '0' })
  const refused = []
  // Each round saves first and then mends one field, so the next refusal has to name the next
  // wrong row. The last one is mended by emptying it, as an empty field has no rule to meet.
  for (const [field, value] of Object.entries({ tel: '010-12345678', email: 'mia@example.com', qq: '' })) {
    refused.push(((await card.save()) as { field: string }).field)
    Object.assign(card.values, { [field]: value })
  }
  expect(refused).toEqual(['tel', 'email', 'qq'])
  expect(await card.save()).toBe(true)
  // Every field of the card is sent, the untouched ones as empty text.
  const sent = { friendlyname: '', signature: '', mobile: '', tel: '010-12345678', email: 'mia@example.com' }
  expect(invoke.mock.lastCall).toEqual(['hostMain', 'updateOperatorInfo', { ...sent, qq: '', weixin: '' }])
})

it('saves the welcome message with the channels that have a text, and that of the web in any case', async () => {
  const { welcome, load } = useAutoReplies()
  const loaded = load()
  // The record has enable as text and no customs; the block turns them into the number 1 and an
  // empty list.
  JSPersonalSet.loadAutoreplySuccess({
    code: 0,
    data: { oautoreply: '{"enable":"1","content":"hello"}', oleavereply: '' },
  })
  expect(await loaded).toBe(true)
  expect(welcome.values).toEqual({ enable: 1, content: 'hello', customs: [] })

  // Saves the given channels and returns the JSON text that was sent, after checking that the
  // block holds the same channels.
  const saved = async (customs: typeof welcome.values.customs) => {
    welcome.edit()
    welcome.values.customs = customs
    expect(await welcome.save()).toBe(true)
    const [, , [record]] = invoke.mock.lastCall as unknown as [string, string, [{ paramvalue: string }]]
    // A record without customs stands for an empty list.
    expect(welcome.values.customs).toEqual(JSON.parse(record.paramvalue).customs ?? [])
    return record.paramvalue
  }
  const entry = (accessway: string, content = '') => ({ accessway, content })
  // Channel 105 has no text, so it goes, and with it the whole list.
  expect(await saved([entry('105')])).toBe('{"enable":1,"content":"hello"}')
  // 115 stays for its text and 100 because it is the web; 105 is dropped from between them.
  expect(await saved([entry('115', 'hi'), entry('105'), entry('100')])).toContain(
    '"customs":[{"accessway":"115","content":"hi"},{"accessway":"100","content":""}]',
  )
})

it('turns the welcome on with its first text, and leaves it off for who turns it off again', async () => {
  const { welcome, load } = useAutoReplies()
  const loaded = load()
  JSPersonalSet.loadAutoreplySuccess({ code: 0, data: { oautoreply: '', oleavereply: '' } })
  await loaded
  welcome.edit()
  // Gives Vue a turn, so that the start of editing and the first letter are seen as two changes.
  await nextTick()
  welcome.values.content = 'h'
  await nextTick()
  expect(welcome.values.enable).toBe(1)
  // The message has a text already, so a longer one is no first text and must not turn it on
  // again.
  welcome.values.enable = 0
  welcome.values.content = 'hello'
  await nextTick()
  expect(welcome.values.enable).toBe(0)
})

it('shows a new picture in the header, and keeps the old one when it could not be stored', () => {
  mergeConfig({ OperatorInfo: { id: 1, avatar: 'old.png' } as never })
  // Null is the answer for a picture that could not be stored.
  JSPersonalSet.changeAvatarSuccess(null)
  expect([ownAvatar.value, prompts.toast?.style]).toEqual(['old.png', 'error'])
  JSPersonalSet.changeAvatarSuccess('new.png')
  expect([ownAvatar.value, prompts.toast?.style]).toEqual(['new.png', 'success'])
})
