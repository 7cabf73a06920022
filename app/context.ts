import { setTimeout as pause } from 'node:timers/promises'
import type { LoginRequest } from '@/contract/hosts/hostLogin'
import type { LoginPageState, RecentLogin } from '@/contract/login'
import { ServiceError } from '@/contract/serviceError'
import type { OperatorInfo } from '@/contract/sharedConfig'
import { APPLICATION_NAME } from './application'
import { dispatch } from './bridge/dispatch'
import { PageWindow } from './bridge/pageWindow'
import { log } from './log'
import type { Program } from './program'
import { showFiles } from './service/chatFiles'
import { allSent } from './service/chatOrder'
import { joinedSince } from './service/joinedSince'
import { FAREWELL, ServiceClient } from './service/serviceClient'
import { watchService, wayToService } from './service/serviceFault'
import { siteAddress } from './service/siteAddress'
import type { Shell, ShellWindow, WindowKind, WindowPlan } from './shell/shell'

/** So long what the agent wrote during a break may take once the window is closed. */
const LAST_WORDS = 60_000

interface OpenWindow {
  page: PageWindow
  shell: ShellWindow
}

const plans: Record<WindowKind, Omit<WindowPlan, 'address' | 'kind'> & { path: string }> = {
  login: { path: 'views/login/index', title: APPLICATION_NAME, width: 800, height: 520, resizable: false },
  main: { path: 'views/main/index', title: APPLICATION_NAME, width: 1440, height: 900, resizable: true },
  about: { path: 'views/common/about', title: APPLICATION_NAME, width: 420, height: 300, resizable: false },
}

/** Owns one agent's windows and sign-in: the login window first, then the main window and the about box. */
export class MainWindowContext {
  private current?: OpenWindow
  private about?: OpenWindow
  private client?: ServiceClient
  private signedIn?: LoginRequest
  private signingIn?: Promise<void>
  /** Why the sign-in is over, for a main window that is loaded anew before the agent has left it. */
  private endedWith?: unknown[]
  /** After signing out, being signed out by another machine or a refusal, the window must not sign in by itself. */
  private mayAutoLogin = true
  private changing = false
  /** What the open windows speak. Another language that the agent chooses holds from the next sign-in on. */
  language = ''

  constructor(
    readonly program: Program,
    readonly shell: Shell,
  ) {}

  /** The window that the context shows; none before the first and after the last one. */
  get currentWindow(): ShellWindow | undefined {
    return this.current?.shell
  }

  /** The window that shows a page. */
  shellWindow(page: PageWindow): ShellWindow | undefined {
    return [this.current, this.about].find((open) => open?.page === page)?.shell
  }

  get isSignedIn(): boolean {
    return Boolean(this.client ?? this.signingIn)
  }

  /** Who works in these windows. */
  get agent(): RecentLogin | undefined {
    return this.client && this.signedIn
  }

  bringToFront(): void {
    this.current?.shell.bringToFront()
  }

  async showLogin(): Promise<void> {
    const { settings, firstSignIns, renewFirstSignIns } = this.program
    if (firstSignIns.length) await renewFirstSignIns?.()
    this.language = settings.language
    await this.replaceWindow('login', { lng: this.language }, (page) =>
      // A page that only lost its connection holds what the agent is typing.
      page.onAttached((again) => again || page.push('JSLogin.initUI', this.loginPageState())),
    )
    this.watchService()
  }

  /** Signs in and opens the main window; fails with the service's code. */
  login(request: LoginRequest): Promise<void> {
    // A page that was reloaded asks again: a second sign-in would end the first.
    this.signingIn ??= this.signIn(request).finally(() => (this.signingIn = undefined))
    return this.signingIn
  }

  private async signIn(request: LoginRequest): Promise<void> {
    const { settings, options } = this.program
    await options.serviceReady
    const client = new ServiceClient({
      ...wayToService(this.program),
      onPush: (entryPoint, args) => this.receivePush(entryPoint, args),
      onConnection: (connected) => {
        this.push('JSMain.setClock', client.clock, client.zone)
        this.push('JSMain.setConnected', connected)
      },
      onEnded: (code) => this.receivePush('JSMain.errorConfirm', [{ code }]),
    })
    try {
      const { accountid, operatorid, name } = await client.signIn({
        ...request,
        operatorid: this.rememberedFor(request),
      })
      // The agent closed the login window meanwhile.
      if (!this.current) return await client.signOut()
      this.client = client
      this.endedWith = undefined
      this.signedIn = { ...request, name }
      this.tryToRemember(this.signedIn)
      const elsewhere = options.isOwnService ? {} : { service: options.service }
      this.language = settings.language
      await this.replaceWindow('main', { lng: this.language, accountid, operatorid, ...elsewhere })
    } catch (error) {
      this.client = undefined
      this.mayAutoLogin = false
      void client.signOut()
      this.watchService()
      throw error
    }
  }

  /** Whose sign-in was filled in and left as it was. An administrator may have renamed them since. */
  private rememberedFor({ accountid, name, password }: LoginRequest): number | undefined {
    return this.program.settings.loginPage.recentLogins.find(
      (login) => login.accountid === accountid && login.name === name && login.password === password,
    )?.operatorid
  }

  /** A changed name or password must be the remembered one too, or the next start fails. */
  updateSignedIn(changed: Partial<Pick<LoginRequest, 'name' | 'password'>>): void {
    if (!this.signedIn) return
    this.signedIn = { ...this.signedIn, ...changed }
    this.rememberLogin(this.signedIn)
  }

  /** Whether who works here is to be signed in when the program starts. */
  get autoLogin(): 0 | 1 {
    return this.signedIn?.autologin ?? 0
  }

  /** Automatic sign-in needs the password, so switching it on remembers the running sign-in. */
  setAutoLogin(autologin: 0 | 1): void {
    if (!this.signedIn) return
    const remberpwd = autologin ? 1 : this.signedIn.remberpwd
    this.signedIn = { ...this.signedIn, autologin, remberpwd }
    this.rememberLogin(this.signedIn)
  }

  async callService(
    object: string,
    operation: string,
    args: unknown[],
    isRepeatable = false,
    behind?: () => Promise<unknown>,
  ): Promise<unknown> {
    if (!this.client) throw new ServiceError('client_sid_error')
    const since = joinedSince.getStore()
    if (since === undefined) return this.client.call(object, operation, args, isRepeatable, behind)
    return this.client.call('hostSelf', 'joined', [since, object, operation, args], isRepeatable, behind)
  }

  /** Waits until the service is back after a break; fails when a message written at `since` would have waited too long. */
  async serviceBack(since?: number): Promise<void> {
    await this.client?.back(since)
  }

  /** Call it when the agent writes to somebody. */
  noteWriting(): void {
    this.client?.noteWriting()
  }

  /** Aborted once the line of now breaks. */
  get lineBroken(): AbortSignal | undefined {
    return this.client?.broken
  }

  get isConnected(): boolean {
    return this.client?.isConnected ?? false
  }

  get sid(): string {
    return this.client?.sid ?? ''
  }

  get operatorid(): number {
    return this.client?.operatorid ?? 0
  }

  /** The time of the service, in milliseconds. */
  get now(): number {
    return Date.now() + (this.client?.clock ?? 0)
  }

  /** Ends the sign-in and shows the login window again. */
  async logout(): Promise<void> {
    this.mayAutoLogin = false
    await this.signOut()
    await this.showLogin()
  }

  /** Ends the sign-in and closes every window of the context. */
  async exit(): Promise<void> {
    // Over a broken line the closed window sees to it.
    if (this.isConnected) await this.signOut()
    this.about?.shell.close()
    this.current?.shell.close()
  }

  /** What waits for the line goes out before, though the agent sees the next window by then. */
  private async signOut(): Promise<void> {
    const { client } = this
    this.client = undefined
    await Promise.race([client?.signOut(), pause(FAREWELL, undefined, { ref: false })])
  }

  async showAbout(): Promise<void> {
    if (this.about) return this.about.shell.bringToFront()
    const platform = process.platform === 'darwin' ? 'darwin' : 'win32'
    this.about = await this.open('about', { lng: this.language, platform })
    this.about.shell.onFocus((focused) =>
      this.about?.page.push(focused ? 'JSAbout.onWindowFocus' : 'JSAbout.onWindowBlur'),
    )
  }

  private loginPageState(): LoginPageState {
    const { program, mayAutoLogin } = this
    const { recentLogins, ...choices } = program.settings.loginPage
    return {
      ...choices,
      recentLogins: recentLogins.map((login) => (program.isAtWork(login) ? this.besides(login) : login)),
      // A login beside a running sign-in is meant for another agent.
      waits: !mayAutoLogin || program.hasSignIn,
      termsUrl: siteAddress(program, 'terms'),
      privacyUrl: siteAddress(program, 'privacy'),
      proxy: program.settings.proxy,
    }
  }

  /** Another agent of the same company: who left this window, or one whose first password still holds. */
  private besides({ accountid }: RecentLogin): RecentLogin {
    const { program, signedIn } = this
    const left = signedIn && { ...signedIn, password: signedIn.remberpwd ? signedIn.password : '' }
    const free = [...(left ? [left] : []), ...program.firstSignIns].find(
      (login) => login.accountid === accountid && !program.isAtWork(login),
    )
    return { accountid, name: free?.name ?? '', password: free?.password ?? '' }
  }

  private watchService(): void {
    if (this.current) void watchService(this.program, this.current.page)
  }

  private receivePush(entryPoint: string, args: unknown[]): void {
    if (entryPoint === 'JSMain.errorConfirm') {
      this.mayAutoLogin = false
      this.endedWith = args
      this.client?.close()
    }
    if (entryPoint === 'JSMain.updateOperatorInfo') this.followName(args as [OperatorInfo])
    this.push(entryPoint, ...args)
  }

  /** An administrator can give the agent another name to sign in with. */
  private followName([{ operatorname: name }]: [OperatorInfo]): void {
    if (!this.signedIn || this.signedIn.name === name) return
    this.signedIn = { ...this.signedIn, name }
    this.tryToRemember(this.signedIn)
  }

  private push(entryPoint: string, ...args: unknown[]): void {
    this.current?.page.push(entryPoint, ...args)
  }

  private tryToRemember(login: LoginRequest): void {
    try {
      this.rememberLogin(login)
    } catch (error) {
      // Only the next login misses it.
      log.error('The sign-in could not be remembered', error)
    }
  }

  private rememberLogin({ accountid, name, password, remberpwd, autologin, agree }: LoginRequest): void {
    const { settings } = this.program
    const { operatorid } = this
    settings.rememberLogin({ accountid, name, password: remberpwd ? password : '', operatorid })
    settings.rememberChoices({ autoLogin: autologin, remberpwd, agree })
  }

  private async replaceWindow(
    kind: WindowKind,
    query: Record<string, unknown>,
    prepare?: (page: PageWindow) => void,
  ): Promise<void> {
    const before = this.current
    this.changing = true
    try {
      this.current = await this.open(kind, query, prepare)
    } finally {
      this.changing = false
    }
    before?.shell.close()
  }

  private async open(
    kind: WindowKind,
    query: Record<string, unknown>,
    prepare?: (page: PageWindow) => void,
  ): Promise<OpenWindow> {
    const { server } = this.program
    const { path, ...plan } = plans[kind]
    const page: PageWindow = new PageWindow(kind, (frame) => void dispatch(frame, page, this))
    prepare?.(page)
    server.add(page)
    const parameters = new URLSearchParams(
      Object.entries(query).map(([name, value]) => [name, String(value)]),
    )
    const address = `${server.address}${path}?${parameters}#${page.secret}`
    const shell = await this.shell.open({ kind, address, ...plan }, page)
    shell.onClosed(() => void this.closed(page))
    if (kind === 'main') {
      shell.onState((state) => page.push('JSMain.setMaxState', state === 'maximised' ? 2 : 1))
      page.onAttached((again) => {
        page.push('JSMain.setClock', this.client?.clock ?? 0, this.client?.zone ?? '')
        page.push('JSMain.setConnected', this.isConnected)
        if (this.endedWith) page.push('JSMain.errorConfirm', ...this.endedWith)
        if (!again) showFiles({ context: this, window: page })
      })
    }
    return { page, shell }
  }

  private async closed(page: PageWindow): Promise<void> {
    this.program.server.remove(page)
    if (this.about?.page === page) this.about = undefined
    if (this.current?.page !== page || this.changing) return
    this.current = undefined
    this.about?.shell.close()
    // What waits for the line goes out before the agent does.
    if (this.client && !this.isConnected)
      await Promise.race([allSent(this.sid), pause(LAST_WORDS, undefined, { ref: false })])
    const client = this.client
    this.client = undefined
    void client?.signOut()
    this.program.ended(this)
  }
}
