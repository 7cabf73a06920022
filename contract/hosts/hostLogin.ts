import { z } from 'zod'
import { codeOnly } from '../answers'
import type { LoginFailure } from '../login'
import { sent } from '../operation'
import { count, flag, text, url } from '../schemas'

const loginRequest = z.object({
  accountid: z.int(),
  name: text(50),
  password: text(64),
  remberpwd: flag,
  autologin: flag,
  agree: z.literal(1),
})
export type LoginRequest = z.infer<typeof loginRequest>

export const proxySettings = z.object({
  useProxy: z.enum(['0', '1']),
  proxyAddress: text(255),
  proxyPort: text(16),
  proxyUsername: text(255),
  proxyPassword: text(255),
})
export type ProxySettings = z.infer<typeof proxySettings>

/** Requests of the login window. The host fills its page with the push `JSLogin.initUI`. */
export const hostLogin = {
  /** Answered only when it fails: otherwise the main window takes the place of the login window. */
  login: sent({
    takes: [loginRequest],
    callback: 'JSLogin.loginError',
    answers: codeOnly<Pick<LoginFailure, 'count'>>(),
    byHost: true,
  }),
  delLocalLogin: sent({ takes: [count], byHost: true }),
  switchLanguage: sent({ takes: [text(8)], byHost: true }),
  saveProxy: sent({ takes: [proxySettings], byHost: true }),
  openURL: sent({ takes: [url], byHost: true }),
  signUp: sent({ byHost: true }),
  close: sent({ byHost: true }),
}
