import { reactive } from 'vue'
import type { ProxySettings } from '@/contract/hosts/hostLogin'
import type { LoginFailure, LoginPageState, RecentLogin, ServiceFault } from '@/contract/login'
import type { Flag } from '@/contract/sharedConfig'
import { MultiLang, textsIn, type LoginTexts } from '@/www/i18n/login'
import { api } from '@/www/common/requests/api'
import { parseInt } from '@/www/common/util/number'
import { failureText, faultText, isWrongPassword } from './failureText'

const TOAST_TIME = 2_000
const AUTO_LOGIN_AFTER = 300
const ACCOUNT_STOPPED = 1065

type Field = 'accountid' | 'name' | 'password'

let toastTimer: ReturnType<typeof setTimeout> | undefined
let autoLoginTimer: ReturnType<typeof setTimeout> | undefined

const toFlag = (ticked: boolean): Flag => (ticked ? 1 : 0)

/** State and rules of the login window. */
export const JSLogin = reactive({
  form: { accountid: '', name: '', password: '', remberpwd: false, autologin: false, agree: false },
  recentLogins: [] as RecentLogin[],
  pages: { terms: '', privacy: '' },
  /** The host has filled the form; before that it would overwrite what is typed. */
  filled: false,
  /** A sign-in is on its way. */
  waiting: false,
  /** The field that asks for the cursor; a new object each time. */
  wanted: undefined as { field: Field } | undefined,
  toast: '',
  question: undefined as { title: string; text: string; texts: LoginTexts; onOk: () => void } | undefined,
  accountStopped: false,
  proxy: undefined as ProxySettings | undefined,
  /** Why the service can't be used now; empty as long as it can. */
  fault: '',

  /** Called by the host when the page has loaded. */
  initUI(state: LoginPageState): void {
    const { recentLogins = [], autoLogin, remberpwd, agree, waits, termsUrl, privacyUrl, proxy } = state
    const [first] = recentLogins
    this.filled = true
    this.recentLogins = recentLogins
    this.proxy = proxy
    this.pages = { terms: termsUrl, privacy: privacyUrl }
    if (first) this.initOne(first)
    Object.assign(this.form, { autologin: autoLogin === 1, remberpwd: remberpwd === 1, agree: agree === 1 })
    this.findMissing()

    clearTimeout(autoLoginTimer)
    if (first && autoLogin === 1 && remberpwd === 1 && !waits) {
      autoLoginTimer = setTimeout(() => this.login(), AUTO_LOGIN_AFTER)
    }
  },

  initOne({ accountid, name, password }: RecentLogin): void {
    Object.assign(this.form, { accountid: String(accountid), name, password })
  },

  login(): void {
    if (this.waiting || this.findMissing()) return
    const { accountid, name, password, remberpwd, autologin, agree } = this.form
    if (!agree) {
      return this.showConfirm(MultiLang.getLngStr('tips'), this.consent(), () => {
        this.form.agree = true
        this.login()
      })
    }
    this.waiting = true
    api.send('hostLogin', 'login', {
      accountid: parseInt(accountid),
      name,
      password,
      remberpwd: toFlag(remberpwd),
      autologin: toFlag(autologin),
      agree: 1,
    })
  },

  /** Called by the host when a sign-in failed. */
  loginError(failure?: LoginFailure): void {
    this.waiting = false
    if (isWrongPassword(failure?.code)) {
      this.form.password = ''
      this.findMissing()
    }
    if (failure?.code === ACCOUNT_STOPPED) this.accountStopped = true
    else this.showErrorTip(failureText(failure ?? {}))
  },

  /** Called by the host for a service elsewhere: what is wrong with it, or nothing any more. */
  serviceFault(fault: ServiceFault | null): void {
    this.fault = fault ? faultText(fault) : ''
  },

  /** Sends the cursor to the first field without a usable value; false when the form is complete. */
  findMissing(): boolean {
    const { accountid, name, password } = this.form
    const values: [Field, unknown][] = [
      ['accountid', parseInt(accountid)],
      ['name', name],
      ['password', password],
    ]
    const field = values.find(([, value]) => !value)?.[0]
    if (field) this.wanted = { field }
    return field !== undefined
  },

  /** The consent sentence, as markup with its two links. */
  consent(): string {
    return MultiLang.getLngStr('agressmsg2', this.pages.terms, this.pages.privacy)
  },

  delLocalLogin(accountid: number): void {
    api.send('hostLogin', 'delLocalLogin', accountid)
    this.recentLogins = this.recentLogins.filter((login) => login.accountid !== accountid)
  },

  /** Asks in the language that was chosen: whoever looks for it may not read the window's. */
  async switchLanguage(code: string, name: string): Promise<void> {
    const texts = await textsIn(code).catch(() => MultiLang)
    const text = texts.getLngStr('lngtip', name, texts.getLngStr('maintitle'))
    const change = () => api.send('hostLogin', 'switchLanguage', code)
    this.showConfirm(texts.getLngStr('tips'), text, change, texts)
  },

  showErrorTip(text: string): void {
    clearTimeout(toastTimer)
    this.toast = text
    toastTimer = setTimeout(() => (this.toast = ''), TOAST_TIME)
  },

  showConfirm(title: string, text: string, onOk: () => void, texts = MultiLang): void {
    this.question = { title, text, texts, onOk }
  },

  answerQuestion(ok: boolean): void {
    const { question } = this
    this.question = undefined
    if (ok) question?.onOk()
  },

  saveProxy(settings: ProxySettings): void {
    this.proxy = settings
    api.send('hostLogin', 'saveProxy', settings)
  },

  openBrowser: (address: string) => api.send('hostLogin', 'openURL', address),
  signUp: () => api.send('hostLogin', 'signUp'),
  close: () => api.send('hostLogin', 'close'),
})
