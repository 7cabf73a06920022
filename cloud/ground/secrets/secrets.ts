import { inspect } from 'node:util'
import { isMask, maskSecret } from '@/contract/secrets'
import { ServiceError } from '@/contract/serviceError'
import { Sealer } from '@/programs/sealer'
import type { Log } from '../../office'

/** Keys, tokens and passwords of one record by their names. */
export type SecretFields = Record<string, string>

/** Shorter ones would tear other words apart. */
const SHORTEST_HIDDEN = 8

/**
 * Keeps what lets somebody act as the company: sealed as one text in a column of the record it belongs to, with a key
 * that lies outside the database. A copy of the database alone opens none of it.
 */
export class Secrets {
  private readonly sealer: Sealer
  /** Whatever was in the clear since the start: only that could get into the log. */
  private readonly seen = new Map<string, string>()

  constructor(keyFile: string) {
    this.sealer = new Sealer(keyFile)
  }

  /** Whether what was kept before has to be typed again. */
  get areLost(): boolean {
    return this.sealer.isNew
  }

  /** A code of the company's own for one purpose, the same at every start. */
  codeFor(purpose: string): string {
    return this.sealer.codeFor(purpose)
  }

  seal(fields: SecretFields): string {
    this.remember(fields)
    return this.sealer.seal(JSON.stringify(fields))
  }

  /**
   * For the service's own use, and for the few pages that show and copy a secret. Nothing, where it was sealed with
   * another key: it has to be typed again.
   */
  open(sealed: string): SecretFields {
    const text = sealed && this.sealer.open(sealed)
    const fields = text ? (JSON.parse(text) as SecretFields) : {}
    this.remember(fields)
    return fields
  }

  /** For answers. */
  masked(sealed: string): SecretFields {
    const masks = Object.entries(this.open(sealed)).map(([name, secret]) => [name, maskSecret(secret)])
    return Object.fromEntries(masks) as SecretFields
  }

  /**
   * Seals what a page saves. A field that it doesn't send, or sends back as the mask it was given, stays. The mask of
   * what was changed or deleted since is refused. Where secrets go to an address that somebody types, `isMoved` tells that
   * it is another one: it gets none that was typed for the last.
   */
  change(sealed: string, given: Partial<SecretFields>, isMoved = false): string {
    const fields = this.open(sealed)
    const isTyped = (name: string) =>
      given[name] !== undefined && !(fields[name] && given[name] === maskSecret(fields[name]))
    if (isMoved && Object.keys(fields).some((name) => fields[name] && !isTyped(name)))
      throw new ServiceError('token_error')
    const typed = Object.entries(given).filter(([name]) => isTyped(name))
    if (typed.some(([, secret]) => isMask(secret ?? ''))) throw new ServiceError('token_error')
    return this.seal({ ...fields, ...(Object.fromEntries(typed) as SecretFields) })
  }

  /** A text with masks in place of all secrets: addresses of other services carry them, and so do their errors. */
  hide(text: string): string {
    for (const [secret, mask] of this.seen) text = text.replaceAll(secret, mask)
    return text
  }

  /** The log without any secret. */
  guard(log: Log): Log {
    const clean = (error: unknown) => {
      const text = inspect(error, { depth: 6 })
      const hidden = this.hide(text)
      return hidden === text ? error : hidden
    }
    return {
      error: (message, ...details) => log.error(this.hide(message), ...(details.map(clean) as [unknown?])),
    }
  }

  private remember(fields: SecretFields): void {
    for (const secret of Object.values(fields)) {
      if (secret.length < SHORTEST_HIDDEN) continue
      for (const form of [secret, encodeURIComponent(secret)]) this.seen.set(form, maskSecret(secret))
    }
  }
}
