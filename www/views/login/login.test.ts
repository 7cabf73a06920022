/*
 * Drives `JSLogin` directly, playing both the agent and the host. A fake transport records what
 * would be sent, and fake timers run the automatic sign-in and the error tips. All tests share the
 * one `JSLogin` object, so each starts by resetting it and filling the form again.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { MultiLang } from '@/www/i18n/login'
import { useTransport } from '@/www/common/requests/api'
import { JSLogin } from './login'

const mia = { accountid: 100001, name: 'mia', password: 'open sesame' }
const omar = { accountid: 100002, name: 'omar', password: '' }
/**
 * Mia comes first and so fills the form. With `autoLogin` at 0 this state starts no timer.
 */
const filled = {
  recentLogins: [mia, omar],
  autoLogin: 0,
  remberpwd: 1,
  agree: 1,
  termsUrl: 'https://example.com/terms',
  privacyUrl: 'https://example.com/privacy',
} as const satisfies Parameters<typeof JSLogin.initUI>[0]

const sent = vi.fn()

beforeEach(async () => {
  vi.useFakeTimers()
  useTransport({ send: sent, invoke: () => Promise.reject(new Error('Nothing is called here')) })
  await MultiLang.load('cn')
  // `initUI` doesn't reset these. A `waiting` left over from the test before would make `login`
  // return at once.
  Object.assign(JSLogin, { waiting: false, question: undefined, toast: '', wanted: undefined })
  // `initUI` keeps the list it is given, so it gets a copy and the fixtures stay as they are.
  JSLogin.initUI(structuredClone(filled) as never)
})

afterEach(() => {
  vi.useRealTimers()
  sent.mockClear()
})

const logins = () => sent.mock.calls.filter(([, operation]) => operation === 'login')

it('sends the form as it was typed, once', () => {
  // The account id is parsed to 12 on sending, while name and password keep their spaces; a single
  // space counts as filled in. The second `login` stops at `waiting`.
  Object.assign(JSLogin.form, { accountid: ' 12abc', name: ' ', password: ' x ', autologin: true })
  JSLogin.login()
  JSLogin.login()
  const request = { accountid: 12, name: ' ', password: ' x ', remberpwd: 1, autologin: 1, agree: 1 }
  expect(sent.mock.calls).toEqual([['hostLogin', 'login', request]])
})

it.each([
  [{ accountid: 'abc', name: '' }, 'accountid'],
  [{ accountid: '0' }, 'accountid'],
  [{ name: '', password: '' }, 'name'],
  [{ password: '' }, 'password'],
])('puts the cursor where %o lacks something', (typed, field) => {
  // Consent is missing as well, yet no question comes up: empty fields are looked for first. The
  // id '0' parses to 0 and counts as missing.
  Object.assign(JSLogin.form, typed, { agree: false })
  JSLogin.login()
  expect(JSLogin.wanted).toEqual({ field })
  expect([sent.mock.calls, JSLogin.question]).toEqual([[], undefined])
})

it('asks for consent and then signs in with the form as it stands', () => {
  JSLogin.form.agree = false
  JSLogin.login()
  expect(JSLogin.question?.text).toContain(`data-url="${filled.termsUrl}"`)
  JSLogin.answerQuestion(false)
  expect([JSLogin.form.agree, logins()]).toEqual([false, []])

  JSLogin.login()
  // Changed while the question is open: the answer runs `login` again, which reads the form anew,
  // so 'omar' is sent.
  JSLogin.form.name = 'omar'
  JSLogin.answerQuestion(true)
  expect(JSLogin.form.agree).toBe(true)
  expect(logins()).toEqual([['hostLogin', 'login', expect.objectContaining({ name: 'omar' })]])
})

it('signs in by itself after 300 ms, only with a remembered sign-in', () => {
  const automatic = { ...filled, recentLogins: [mia], autoLogin: 1 as const }
  // Each of these three states lacks one condition: a recent sign-in, a remembered password, or a
  // host that doesn't ask to wait. None of them may start the timer, though the box stays ticked.
  JSLogin.initUI({ ...automatic, recentLogins: [] })
  JSLogin.initUI({ ...automatic, remberpwd: 0 })
  JSLogin.initUI({ ...automatic, waits: true })
  expect(JSLogin.form.autologin).toBe(true)
  vi.advanceTimersByTime(1_000)
  expect(logins()).toEqual([])

  // The timer runs the ordinary `login`, so without consent it ends in the question and sends
  // nothing.
  JSLogin.initUI({ ...automatic, agree: 0 })
  vi.advanceTimersByTime(300)
  expect(JSLogin.question).toBeDefined()
  JSLogin.answerQuestion(false)

  JSLogin.initUI(automatic)
  vi.advanceTimersByTime(299)
  expect(logins()).toEqual([])
  vi.advanceTimersByTime(1)
  expect(logins()).toEqual([['hostLogin', 'login', expect.objectContaining(mia)]])
})

// Code 4711 has no text of its own and undefined brings no code at all; both fall back to the
// network error. Codes 1007 and 1008 are wrong passwords, with counts on either side of the
// warning threshold of 3.
it.each([
  [{ code: 1 }, '抱歉，登录账号无效，请确认后重新登录！'],
  [{ code: 1001 }, '抱歉，登录失败，请重试！'],
  [{ code: 1004 }, '抱歉，登录账号无效，请确认后重新登录！'],
  [{ code: 1005 }, '抱歉，登录名不正确！'],
  [{ code: 1007, count: 2 }, '抱歉，登录密码不正确！'],
  [{ code: 1008, count: 3 }, '您已连续3次输入错误密码，超过6次系统将自动锁定30分钟！'],
  [{ code: 1039 }, '抱歉，您未在可信任地区登录！'],
  [{ code: 1042 }, '出于安全考虑，已锁定当前账号，原因是密码尝试次数过多。请稍等片刻再重新尝试'],
  [{ code: 1046 }, '服务器磁盘已满，暂时无法登录，请联系管理员'],
  [{ code: 4711 }, '抱歉，网络异常，请稍后重试！'],
  [undefined, '抱歉，网络异常，请稍后重试！'],
])('tells why %o failed and lets the agent try again', (failure, text) => {
  JSLogin.login()
  JSLogin.loginError(failure)
  expect(JSLogin.toast).toBe(text)
  expect(JSLogin.waiting).toBe(false)
  // Just the two wrong password codes empty the password; after other failures it stays for the
  // next try.
  expect(JSLogin.form.password).toBe(/^100[78]$/.test(`${failure?.code}`) ? '' : mia.password)
})

it.each([
  [{ code: 1002, reason: 'no route' }, '无法连接 desk.example，请检查网络和“网络设置”（no route）'],
  [
    { code: 1002, reason: 'HTTP 200', answeredBy: 'website' as const },
    'desk.example 上没有客服服务，请检查服务地址（HTTP 200）',
  ],
  [{ code: 1040 }, '客服工作台与服务的版本不同，请联系管理员将两边更新到同一版本'],
])('tells why a service elsewhere can’t be used (%o) for as long as that is so', (fault, text) => {
  JSLogin.serviceFault({ service: 'https://desk.example/', ...fault })
  expect(JSLogin.fault).toBe(text)
  // The host reports null once the service can be used again.
  JSLogin.serviceFault(null)
  expect(JSLogin.fault).toBe('')
})

it('shows a notice for a stopped account, after which the button works again', () => {
  JSLogin.login()
  // This code sets `accountStopped` instead of showing an error tip, so `toast` stays empty.
  JSLogin.loginError({ code: 1065 })
  expect([JSLogin.accountStopped, JSLogin.toast, JSLogin.waiting]).toEqual([true, '', false])
})

it('shows each error for its full two seconds', () => {
  JSLogin.showErrorTip('first')
  vi.advanceTimersByTime(1_900)
  // The first tip's timer had 100 ms left. Unless it is cancelled, it would wipe the second tip
  // that early.
  JSLogin.showErrorTip('second')
  vi.advanceTimersByTime(1_999)
  expect(JSLogin.toast).toBe('second')
  vi.advanceTimersByTime(1)
  expect(JSLogin.toast).toBe('')
})

it('forgets a sign-in and leaves the form as it is', () => {
  JSLogin.delLocalLogin(mia.accountid)
  expect(sent).toHaveBeenCalledWith('hostLogin', 'delLocalLogin', mia.accountid)
  expect(JSLogin.recentLogins).toEqual([omar])
  expect(JSLogin.form.name).toBe('mia')
})

it('changes the language only after a question, which is asked in that language', async () => {
  await JSLogin.switchLanguage('en', 'English')
  // The question carries its own texts, since the window itself is still in the language loaded
  // before each test.
  const { text, texts } = JSLogin.question!
  expect(text).toBe('Switching the language to English requires restarting Quorvanta')
  expect(texts.getLngStr('mcancel')).toBe('Cancel')
  expect(sent).not.toHaveBeenCalled()
  JSLogin.answerQuestion(true)
  expect(sent).toHaveBeenCalledWith('hostLogin', 'switchLanguage', 'en')
})
