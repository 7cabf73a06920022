import { openAddress } from '../openAddress'
import { jsobject } from './handler'

export const hostLogin = jsobject('hostLogin', {
  login: ({ context }, request) => context.login(request),

  delLocalLogin: ({ context }, accountid) => context.program.settings.forgetLogin(accountid),

  async switchLanguage({ context }, language) {
    context.program.settings.language = language
    await context.showLogin()
  },

  saveProxy({ context }, proxy) {
    context.program.settings.proxy = proxy
  },

  openURL: ({ context }, address) => openAddress(context, address),

  signUp: ({ context }) => openAddress(context, `${context.program.options.service}register`),

  close: ({ context }) => context.exit(),
})
