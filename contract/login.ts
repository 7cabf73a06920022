import type { ProxySettings } from './hosts/hostLogin'
import type { Flag } from './sharedConfig'

export interface RecentLogin {
  accountid: number
  name: string
  /** Empty when the agent chose not to have it remembered. */
  password: string
  /** Whose it is; an administrator can give them another name. */
  operatorid?: number
}

export interface LoginPageState {
  /** The first one is filled in. */
  recentLogins: RecentLogin[]
  autoLogin: Flag
  remberpwd: Flag
  agree: Flag
  /** The agent left, or failed to get in: the window keeps its boxes, but doesn't sign in by itself. */
  waits?: boolean
  /** The pages behind the links of the consent sentence. */
  termsUrl: string
  privacyUrl: string
  /** None where the agent has never set one. */
  proxy?: ProxySettings
}

/** Why a service elsewhere can't be used now. */
export interface ServiceFault {
  code: number
  /** Its address. */
  service: string
  /** What the system or a proxy says, in its own words. */
  reason?: string
  /** Something answers there: with a certificate that nobody vouches for, or it is another website. */
  answeredBy?: 'untrusted' | 'website'
}

export interface LoginFailure {
  code: number
  /** Wrong passwords in a row, with the codes 1007 and 1008. */
  count?: number
}
