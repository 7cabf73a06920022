/*
 * Serves the sign-in window: it signs in, forgets accounts, opens links and keeps language and
 * proxy in the program's settings.
 */
import { openAddress } from '../openAddress'
import { siteAddress } from '../siteAddress'
import { jsobject, noAnswer } from './handler'

export const hostLogin = jsobject('hostLogin', {
  async login({ context }, request): Promise<typeof noAnswer> {
    await context.login(request)
    // Reached only when the login succeeded; a failed one throws to whoever called.
    return noAnswer
  },

  delLocalLogin: ({ context }, accountid) => context.program.settings.forgetLogin(accountid),

  async switchLanguage({ context }, language) {
    // Stored before the login is shown again, which comes after the change.
    context.program.settings.language = language
    await context.showLogin()
  },

  saveProxy({ context }, proxy) {
    context.program.settings.proxy = proxy
  },

  openURL: ({ context }, address) => openAddress(context, address),

  signUp: ({ context }) => openAddress(context, siteAddress(context.program, 'register')),

  close: ({ context }) => context.exit(),
})
