import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { ProxySettings } from '@/contract/hosts/hostLogin'
import type { LoginPageState, RecentLogin } from '@/contract/login'
import { isProgramLanguage } from '@/contract/programLanguages'
import type { FirstSignIn, PasswordMark } from '@/contract/serviceProcess'
import type { Flag } from '@/contract/sharedConfig'
import { Sealer } from '@/programs/sealer'
import { isHeld, whenFree } from '@/programs/whenFree'
import { log } from '../log'
import { systemLanguage } from './systemLanguage'

const MOST_LOGINS = 20

/** How agents signed in at one service. */
interface SignIns {
  /** Newest first, one for each account number; passwords are sealed. */
  logins: RecentLogin[]
  autoLogin: Flag
  remberpwd: Flag
  agree: Flag
}

const NONE: SignIns = { logins: [], autoLogin: 0, remberpwd: 1, agree: 0 }

/** The sign-ins that stand here themselves are those at the program's own service. */
interface Stored extends SignIns {
  language: string
  /** Its password is sealed. */
  proxy?: ProxySettings
  /** At services elsewhere, by their addresses. */
  elsewhere: Record<string, SignIns>
  /** Those of a company that was founded here, until their passwords are changed; sealed too. */
  firstSignIns: FirstSignIn[]
  /** Addresses of public pages that don't stand on the service itself. */
  site: { terms?: string; privacy?: string; register?: string }
  hostWhitelist: string[]
}

type RememberedLogin = Omit<LoginPageState, 'termsUrl' | 'privacyUrl'>

/** What this machine remembers apart from the service: language, proxy and sign-ins. */
export class MachineSettings {
  private readonly file: string
  private readonly sealer: Sealer
  private stored: Stored
  private isWritten = true

  constructor(
    folder: string,
    /** The service elsewhere that the workbench uses; its own where none is named. */
    private readonly service = '',
  ) {
    mkdirSync(folder, { recursive: true, mode: 0o700 })
    this.file = join(folder, 'machine.json')
    this.sealer = new Sealer(join(folder, 'machine.key'))
    const stored = this.read()
    this.stored = {
      language: stored.language ?? systemLanguage(),
      ...NONE,
      elsewhere: {},
      firstSignIns: [],
      site: {},
      hostWhitelist: [],
      ...stored,
    }
  }

  /** Names of the hosts, beside our own, that pages may navigate to. */
  get hostWhitelist(): string[] {
    return this.stored.hostWhitelist
  }

  get language(): string {
    return this.stored.language
  }

  set language(language: string) {
    if (isProgramLanguage(language)) this.change({ language })
  }

  /** Whether new companies speak Chinese; they know it and English. */
  get isChinese(): boolean {
    return ['cn', 'big5'].includes(this.language)
  }

  get site(): Stored['site'] {
    return this.stored.site
  }

  get proxy(): ProxySettings | undefined {
    const { proxy } = this.stored
    return proxy && { ...proxy, proxyPassword: this.sealer.open(proxy.proxyPassword) }
  }

  set proxy(proxy: ProxySettings | undefined) {
    this.change({ proxy: proxy && { ...proxy, proxyPassword: this.sealer.seal(proxy.proxyPassword) } })
  }

  /** What the login window starts from. */
  get loginPage(): RememberedLogin {
    const { logins, autoLogin, remberpwd, agree } = this.signIns
    return {
      recentLogins: logins.map((login) => ({
        ...login,
        password: login.password && this.sealer.open(login.password),
      })),
      autoLogin,
      remberpwd,
      agree,
    }
  }

  /** Whether a sign-in was ever remembered here, though it may be forgotten now. */
  get hasSignedIn(): boolean {
    const { logins, agree } = this.signIns
    return logins.length > 0 || agree === 1
  }

  /** Puts a sign-in first; an empty password remembers the name alone. */
  rememberLogin({ accountid, name, password, operatorid }: RecentLogin): void {
    const others = this.signIns.logins.filter((login) => login.accountid !== accountid)
    const login = { accountid, name, password: password && this.sealer.seal(password), operatorid }
    this.changeSignIns({ logins: [login, ...others].slice(0, MOST_LOGINS) })
  }

  forgetLogin(accountid: number): void {
    const { logins, autoLogin } = this.signIns
    this.changeSignIns({
      logins: logins.filter((login) => login.accountid !== accountid),
      // It was meant for the first sign-in, not for the one that takes its place.
      autoLogin: logins[0]?.accountid === accountid ? 0 : autoLogin,
    })
  }

  /** Keeps the sign-ins of a company that is being founded, beside those of an attempt that may have succeeded. */
  async keepFirstSignIns(signIns: readonly FirstSignIn[]): Promise<void> {
    const sealed = signIns.map((signIn) => ({ ...signIn, password: this.sealer.seal(signIn.password) }))
    this.stored = { ...this.stored, firstSignIns: [...this.stored.firstSignIns, ...sealed] }
    await whenFree(() => this.write())
  }

  /** Those that still open the company, under the names that its agents have now; others are forgotten. */
  firstSignIns(passwords: readonly PasswordMark[]): RecentLogin[] {
    const names = new Map(passwords.map(({ name, mark }) => [mark, name]))
    const valid = this.stored.firstSignIns.filter(({ mark }) => names.has(mark))
    if (valid.length < this.stored.firstSignIns.length) this.change({ firstSignIns: valid })
    const told = valid.map(({ accountid, password, mark }) => ({
      accountid,
      name: names.get(mark)!,
      password: this.sealer.open(password),
    }))
    // A damaged key opens none of them.
    return told.filter(({ password }) => password)
  }

  rememberChoices(choices: Omit<SignIns, 'logins'>): void {
    this.changeSignIns(choices)
  }

  /** Writes what could not be written when it changed. */
  async finish(): Promise<void> {
    // A later change may have written it meanwhile.
    await whenFree(() => this.isWritten || this.write())
  }

  private get signIns(): SignIns {
    return this.service ? (this.stored.elsewhere[this.service] ?? NONE) : this.stored
  }

  private changeSignIns(changed: Partial<SignIns>): void {
    const { elsewhere } = this.stored
    this.change(
      this.service
        ? { elsewhere: { ...elsewhere, [this.service]: { ...this.signIns, ...changed } } }
        : changed,
    )
  }

  private read(): Partial<Stored> {
    try {
      return JSON.parse(readFileSync(this.file, 'utf8')) as Partial<Stored>
    } catch (error) {
      // A damaged file costs what was remembered; one that can't be read at all is told of.
      if (!(error instanceof SyntaxError) && (error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
      return {}
    }
  }

  private change(changed: Partial<Stored>): void {
    this.stored = { ...this.stored, ...changed }
    try {
      this.write()
    } catch (error) {
      if (!isHeld(error)) throw error
      this.finish().catch((reason: unknown) =>
        log.error('What this machine remembers waits in memory', reason),
      )
    }
  }

  private write(): void {
    this.isWritten = false
    // Written aside first: a program that dies while writing leaves the old file whole.
    const aside = `${this.file}.new`
    writeFileSync(aside, JSON.stringify(this.stored), { mode: 0o600 })
    renameSync(aside, this.file)
    this.isWritten = true
  }
}
