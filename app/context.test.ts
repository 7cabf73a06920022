/*
 * Tests a whole host from the outside: pages send requests as a window's page would, and the tests
 * read what is pushed back, what the shell was asked for and what the settings remember.
 * `startHost` gives the program, the service behind it and a `request` that signs in; each `open`
 * gives a context with its own shell and pages. `page()` connects the page of the window that is
 * open at that moment, so a test awaits `closed()` before it takes the page of the following
 * window.
 */
import { once } from 'node:events'
import { readdirSync, readFileSync } from 'node:fs'
import { createServer, get } from 'node:http'
import { connect, type AddressInfo } from 'node:net'
import { join } from 'node:path'
import { expect, it, onTestFinished, vi } from 'vitest'
import { announceOperator } from '@/cloud/company/agents/records'
import { timeZone } from '@/cloud/ground/clock'
import { searchFor } from '@/cloud/testing/searchHistory'
import { enumErrorCode } from '@/contract/enums'
import type { LoginPageState } from '@/contract/login'
import { openFile } from './service/openFile'
import { siteAddress } from './service/siteAddress'
import { upload } from './service/upload'
import { startHost, type TestPage } from './testing/startHost'

/** What the login window is filled with, once its page has loaded. */
async function filledWith(page: TestPage): Promise<LoginPageState> {
  const [state] = (await page.next('JSLogin.initUI'))!
  return state as LoginPageState
}

/** A proxy that asks for a password; it tells where it was led. */
async function startProxy(credentials: string) {
  const targets: string[] = []
  const proxy = createServer(({ url, headers }, response) => {
    if (headers['proxy-authorization'] !== `Basic ${btoa(credentials)}`) return response.writeHead(407).end()
    // For plain HTTP a proxy is given the full address, which can be fetched as it stands.
    targets.push(url!)
    get(url!, (answer) => answer.pipe(response))
  }).on('connect', ({ url, headers }, client) => {
    if (headers['proxy-authorization'] !== `Basic ${btoa(credentials)}`) {
      return client.end('HTTP/1.1 407 Proxy Authentication Required\r\n\r\n')
    }
    targets.push(url!)
    const { hostname, port } = new URL(`http://${url}`)
    // The client hears of success only once the far end is connected, since it starts to talk
    // right after.
    const target = connect(Number(port), hostname, () => {
      client.write('HTTP/1.1 200 Connection Established\r\n\r\n')
      target.pipe(client).pipe(target)
    })
    // Each side takes the other down with it, and an 'error' event that nobody listens to would
    // end the test run.
    target.on('error', () => client.destroy())
    client.on('error', () => target.destroy())
  })
  await new Promise<void>((resolve) => {
    proxy.listen(0, '127.0.0.1', resolve)
  })
  onTestFinished(() => void proxy.close())
  return { port: String((proxy.address() as AddressInfo).port), targets }
}

const proxySettings = (proxyPort: string, proxyPassword: string) => ({
  useProxy: '1' as const,
  proxyAddress: '127.0.0.1',
  proxyPort,
  proxyUsername: 'mia',
  proxyPassword,
})

it('ends each login in one failure or in the main window', async () => {
  const { open, request } = await startHost()
  const { shell, page } = await open()
  const login = page()
  await filledWith(login)

  // Each mistake replaces one field of a request that is otherwise right.
  const failures = [
    [{ password: 'wrong' }, { code: 1007, count: 1 }],
    [{ name: 'nobody' }, { code: 1005 }],
    [{ accountid: 7 }, { code: 1004 }],
    [{ name: null }, { code: 1001 }],
  ]
  // All on one page: a failed login leaves its window open, which is why 'open login' stands only
  // once in the list below.
  for (const [mistake, failure] of failures) {
    login.send('hostLogin', 'login', { ...request, ...mistake })
    expect(await login.next('JSLogin.loginError')).toEqual([failure])
  }
  // A page that is reloaded while it signs in asks twice.
  login.send('hostLogin', 'login', request)
  login.send('hostLogin', 'login', request)
  expect(await login.next('JSLogin.loginError')).toBeUndefined()
  // Two logins were sent, yet the main window is opened once and the login window closed once.
  expect(shell.asked).toEqual(['open login', 'open main', 'login: close'])
})

it('opens nothing when the login window is closed while it signs in', async () => {
  const { open, request } = await startHost()
  const { context, shell } = await open()
  // Not awaited, so that `exit` overtakes it.
  const signingIn = context.login(request)
  await context.exit()
  // It has to end without an error, although its window is gone.
  await signingIn
  expect(shell.asked).toEqual(['open login', 'login: close'])
})

it('keeps the choice to sign in by itself, but waits after a sign-out, a sign-in elsewhere and beside another agent', async () => {
  const { open, request } = await startHost()
  const { page } = await open()
  const signIn = async (login: TestPage) => {
    await filledWith(login)
    login.send('hostLogin', 'login', request)
    // Comes back either way: with the failure, or with undefined once the window has gone on.
    await login.next('JSLogin.loginError')
  }
  await signIn(page())
  const main = page()
  const elsewhere = await open()
  const other = elsewhere.page()
  // Another agent is at work in the first context, so this page knows the choice but waits.
  expect(await filledWith(other)).toMatchObject({ autoLogin: 1, remberpwd: 1, waits: true })
  other.send('hostLogin', 'login', request)
  expect(await main.next('JSMain.errorConfirm')).toEqual([{ code: 1010 }])
  // The page is loaded anew and told again, so the context must keep the message beyond the page
  // that first got it.
  const reloaded = page()
  expect(await reloaded.next('JSMain.errorConfirm')).toEqual([{ code: 1010 }])
  reloaded.send('hostMain', 'exit')
  await reloaded.closed()
  // Signing in once more would close the other window.
  expect(await filledWith(page())).toMatchObject({ waits: true, recentLogins: [{ name: '' }] })

  await other.closed()
  const otherMain = elsewhere.page()
  otherMain.send('hostMain', 'logout')
  await otherMain.closed()
  // The choice outlives the sign-out; only this window holds back.
  expect(await filledWith(elsewhere.page())).toMatchObject({ autoLogin: 1, waits: true })
  // Nobody is signed in by now, and this context has seen no sign-out, so nothing makes it wait.
  expect(await filledWith((await open()).page())).toMatchObject({ autoLogin: 1, waits: false })
})

it('leaves a page alone that only lost its connection, and a refused sign-in to the agent', async () => {
  const { open, request } = await startHost()
  const { page } = await open()
  const login = page()
  await filledWith(login)
  login.send('hostLogin', 'login', { ...request, password: 'wrong' })
  await login.next('JSLogin.loginError')
  const back = page({ again: true })
  back.send('hostLogin', 'login', { ...request, password: 'wrong' })
  await back.next('JSLogin.loginError')
  // No second 'JSLogin.initUI': filling the page again would overwrite what the agent has typed
  // meanwhile.
  expect(back.pushes).toEqual([])
  // A newly loaded page is filled, but after the refusal it doesn't sign in by itself with the
  // same password.
  expect(await filledWith(page())).toMatchObject({ waits: true })
})

it('remembers one sign-in for each account until it is deleted', async () => {
  const { open, program } = await startHost()
  const { settings } = program
  settings.rememberChoices({ autoLogin: 1, remberpwd: 1, agree: 1 })
  settings.rememberLogin({ accountid: 1, name: 'mia', password: 'first' })
  settings.rememberLogin({ accountid: 2, name: 'omar', password: '' })
  // Replaces the entry of account 1 along with its password, and stands first as the latest;
  // account 2 keeps its own.
  settings.rememberLogin({ accountid: 1, name: 'mia', password: 'second' })
  const { page } = await open()
  const login = page()
  const { recentLogins } = await filledWith(login)
  expect(recentLogins).toEqual([
    { accountid: 1, name: 'mia', password: 'second' },
    { accountid: 2, name: 'omar', password: '' },
  ])

  login.send('hostLogin', 'delLocalLogin', 1)
  // Switching the language closes the window and opens another, so the list that follows comes
  // from the settings and not from the old page.
  login.send('hostLogin', 'switchLanguage', 'en')
  await login.closed()
  // The next one in the list was never meant to be signed in by itself.
  expect(await filledWith(page())).toMatchObject({ autoLogin: 0, recentLogins: [{ accountid: 2 }] })
})

it('remembers the name that an administrator has given to the agent', async () => {
  const { open, program, office, request } = await startHost()
  const { context, page } = await open()
  await context.login(request)
  const main = page()
  const { operatorid } = context
  // Writes past the service's own operations, so nobody hears of the new name until
  // `announceOperator` is called.
  const rename = (name: string) =>
    office.store.statement('UPDATE agents SET operatorname = ? WHERE id = ?').run(name, operatorid)
  const remembered = () => program.settings.loginPage.recentLogins[0]!
  rename('nora')
  announceOperator(office, operatorid)
  await main.next('JSMain.updateOperatorInfo')
  expect(remembered()).toMatchObject({ name: 'nora', password: request.password })

  // Nobody tells who is away.
  await context.logout()
  rename('nina')
  // The old name with a wrong password: it must fail as an unknown name and leave the remembered
  // sign-in as it was.
  const mistyped = { ...request, name: 'nora', password: 'another' }
  await expect(context.login(mistyped)).rejects.toMatchObject({ code: enumErrorCode.loginname_invalid })
  // What is remembered still says 'nora'. With the right password that gets in, and 'nina' takes
  // its place.
  await context.login({ ...request, ...remembered() })
  expect(remembered()).toMatchObject({ name: 'nina', password: request.password })
})

it('exports in the language of the window, though another was chosen for the next sign-in', async () => {
  const { open, request } = await startHost()
  const { context, page } = await open()
  await context.login(request)
  const main = page()
  // Saves 'en' for later, while the open window goes on in 'cn'.
  expect(await main.call('hostMain', 'saveSettings', { language: 'en' })).toBeTruthy()
  // Only watches: the calls still reach the service.
  const asked = vi.spyOn(context, 'callService')
  const order = { search: searchFor({}), export: '1', callback: 'JSHistory.exporthistoryCallback' }
  main.send('hostHistory', 'exporthistory', order)
  await main.next('JSHistory.exporthistoryCallback')
  expect(asked).toHaveBeenCalledWith('hostHistory', 'exporthistory', [expect.objectContaining({ lng: 'cn' })])
  main.send('hostWhatsApp', 'whatsappExport', { create_start: '', create_end: '', country: '', name: '' })
  // A call is recorded as object, operation and arguments, so the order itself is the first item
  // at index 2.
  const contacts = () => asked.mock.calls.find(([, operation]) => operation === 'exportWhatsAppContacts')
  await expect.poll(() => contacts()?.[2]).toMatchObject([{ language: 'cn' }])
  // Waits for the calls still under way, so that none of them outlives the test.
  await Promise.all(asked.mock.results.map(({ value }) => value as Promise<unknown>))
})

it("leads to the service's public pages in the program's language, unless the settings name others", async () => {
  const { open, program } = await startHost()
  program.settings.language = 'en'
  const { shell, page } = await open()
  const login = page()
  const { termsUrl, privacyUrl } = await filledWith(login)
  login.send('hostLogin', 'signUp')
  login.send('hostLogin', 'close')
  await login.closed()
  // The shell notes 'openExternal' and the address with a blank between them.
  const registerUrl = shell.asked.find((request) => request.startsWith('openExternal'))!.split(' ')[1]!
  const pages = await Promise.all([termsUrl, privacyUrl, registerUrl].map((address) => fetch(address)))
  const titles = await Promise.all(pages.map(async (answer) => /<h1>(.*?)</.exec(await answer.text())?.[1]))
  expect(titles).toEqual(['Terms of Service', 'Privacy Policy', 'Get an account'])

  program.settings.site.terms = 'https://example.com/terms?of=service'
  // The address already has a query, so the language is joined with '&' and not with a second '?'.
  expect(siteAddress(program, 'terms')).toBe('https://example.com/terms?of=service&lng=en')
})

it.each([
  ['on this machine', false],
  ['behind a certificate', true],
])('reaches a service elsewhere through the proxy: %s', async (_place, secure) => {
  const { open, program, request } = await startHost({ secure })
  const { port, targets } = await startProxy('mia:open sesame')
  const { context, page } = await open()
  const login = page()
  await filledWith(login)
  const { settings, server, options } = program
  // The service would otherwise count as the program's own and be reached without the proxy.
  options.isOwnService = false
  const signIn = async (password: string) => {
    login.send('hostLogin', 'saveProxy', proxySettings(port, password))
    login.send('hostLogin', 'login', request)
    return login.next('JSLogin.loginError')
  }
  // The proxy turns the host away, so the password of the account isn't even put to the test.
  expect(await signIn('wrong')).toEqual([{ code: 1002 }])
  if (secure) {
    // Whoever shows a certificate that nobody vouches for gets no password.
    expect(await signIn('open sesame')).toEqual([{ code: 1002 }])
    vi.stubEnv('NODE_TLS_REJECT_UNAUTHORIZED', '0')
    onTestFinished(() => void vi.unstubAllEnvs())
    // The attempt that failed over the certificate had got past the proxy and is already noted;
    // the one with the wrong proxy password isn't, as the proxy notes only what it lets through.
    targets.length = 0
  }
  expect(await signIn('open sesame')).toBeUndefined()

  const { url } = await upload(context, await server.keep('plan.txt', Buffer.from('our plan')))
  expect(url.startsWith(options.service)).toBe(true)
  expect(await (await openFile(url, settings.proxy)).text()).toBe('our plan')
  const { host } = new URL(options.service)
  // One entry each for signing in, uploading and opening the file. The first two use a tunnel even
  // without a certificate, so the proxy sees host and port; a plain file is asked for by its full
  // address.
  expect(targets).toEqual([host, host, secure ? host : url])
})

it('reaches its own service directly, whatever proxy the company has', async () => {
  const { open, program, request } = await startHost()
  // Nothing listens at this port, so whatever took the proxy would fail.
  program.settings.proxy = proxySettings('1', '')
  const { context } = await open()
  await context.login(request)
  const { server } = program
  const { url } = await upload(context, await server.keep('plan.txt', Buffer.from('our plan')))
  // An offer whose file can't be opened has an empty path, so any other path shows that the file
  // was reached.
  expect((await server.downloads.offer(url, 'plan.txt', program.proxyTo(url))).path).not.toBe('')
  expect(program.proxyTo('https://files.example/plan.txt')).toMatchObject({ proxyPort: '1' })
})

it('tells the main window by how much the clock of the service is ahead, and its zone', async () => {
  const { open, office, request } = await startHost()
  // One hour ahead, 3_600_000 ms. Divided by 60_000 and rounded that makes 60, and the few
  // milliseconds on the way don't show.
  vi.spyOn(office.clock, 'now').mockImplementation(() => new Date(Date.now() + 3_600_000))
  onTestFinished(() => void vi.restoreAllMocks())
  const { context, page } = await open()
  await context.login(request)
  const [ahead, zone] = (await page().next('JSMain.setClock'))!
  expect([Math.round((ahead as number) / 60_000), zone]).toEqual([60, timeZone()])
})

it('says in the login window why the service elsewhere can’t be used', async () => {
  const { open, program } = await startHost({ secure: true })
  const behindCertificate = program.options.service
  // Answers whatever is asked with a page and status 200, as any website might.
  const site = createServer((_request, response) => response.end('<h1>Shop</h1>')).listen(0, '127.0.0.1')
  onTestFinished(() => void site.close())
  await once(site, 'listening')
  const otherSite = `http://127.0.0.1:${(site.address() as AddressInfo).port}/`
  for (const [service, told] of [
    ['http://127.0.0.1:1/', { reason: expect.stringContaining('ECONNREFUSED') }],
    [behindCertificate, { answeredBy: 'untrusted', reason: expect.stringContaining('certificate') }],
    [otherSite, { answeredBy: 'website', reason: 'HTTP 200' }],
  ] as const) {
    // Set before `open`, because the page is told of the fault without having asked for anything.
    Object.assign(program.options, { service, isOwnService: false })
    const { page } = await open()
    expect(await page().next('JSLogin.serviceFault')).toEqual([{ code: 1002, service, ...told }])
  }
})

it('keeps passwords out of its files and its log', async () => {
  const written: unknown[] = []
  // Before the host starts, so that its first lines are caught as well.
  for (const method of ['log', 'info', 'warn', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((...parts) => void written.push(...parts))
  }
  const { open, program, request, folder } = await startHost()
  program.options.isOwnService = false
  const { context, page } = await open()
  const login = page()
  await filledWith(login)
  // Leads the sign-in into a proxy that nobody runs, to see what the failure writes while both
  // passwords are in play.
  login.send('hostLogin', 'saveProxy', proxySettings('1', 'open sesame'))
  login.send('hostLogin', 'login', request)
  await login.next('JSLogin.loginError')
  // Switched off but not forgotten: the proxy's password stays in the settings, and the next
  // sign-in goes through.
  program.settings.proxy = { ...program.settings.proxy!, useProxy: '0' }
  // Remembering fails on a disk that is full, the sign-in doesn't.
  vi.spyOn(program.settings, 'rememberLogin').mockImplementationOnce((login) => {
    // The error carries the whole login, password included, so logging it with its properties
    // would give the password away.
    throw Object.assign(new Error('ENOSPC: no space left on device'), { login })
  })
  login.send('hostLogin', 'login', request)
  expect(await login.next('JSLogin.loginError')).toBeUndefined()
  context.setAutoLogin(1)

  // Shows that the failure was logged at all; without it the search below could succeed on an
  // empty log.
  expect(written.join('\n')).toContain('ENOSPC')
  const files = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) =>
    entry.isFile(),
  )
  // One character for each byte, so files that aren't text can be searched too.
  const texts = files.map((file) => readFileSync(join(file.parentPath, file.name), 'latin1'))
  // The name must be found, which shows that the files read are those that hold the sign-in.
  expect(texts.join('\n')).toContain(request.name)
  for (const secret of [request.password, 'open sesame']) {
    expect([...texts, ...written.map(String)].filter((text) => text.includes(secret))).toEqual([])
  }
})
