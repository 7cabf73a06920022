import type { RecentLogin } from './login'

/** A sign-in of a new company, with the mark of its password. */
export interface FirstSignIn extends RecentLogin {
  mark: string
}

/** An agent's name beside the mark of the password, which changes with it and tells nothing of it. */
export interface PasswordMark {
  name: string
  mark: string
}

/** A file of this name stands in the service's folder from the founding of its company on. */
export const FOUNDED = 'founded'

/** Holds the service's process id, for a start that finds it standing still. */
export const SERVICE_ID = 'pid'

export interface ReadyService {
  passwords: PasswordMark[]
  /** Opens the page that plays customers of platforms; empty where nobody may. */
  playKey: string
}

/** What the service tells the host that started it as a process of its own. */
export type FromServiceProcess =
  /** The company is founded once the host has kept its sign-ins: nobody else could tell them later. */
  | { kind: 'founding'; signIns: FirstSignIn[] }
  | ({ kind: 'ready' } & ReadyService)
  /** One sentence for whoever started the program. */
  | { kind: 'failed'; reason: string; code: string }
  | { kind: 'alive' }
  | { kind: 'passwords'; passwords: PasswordMark[] }

export type ToServiceProcess = { kind: 'kept' } | { kind: 'ping' } | { kind: 'passwords' }
