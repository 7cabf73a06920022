import { createCipheriv, createDecipheriv, createHmac, randomBytes } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'

const LENGTH = 32

/** Seals texts with a key that only this user of the machine can read. */
export class Sealer {
  /** The key was made just now: nothing that was sealed before can be opened. */
  readonly isNew: boolean
  private readonly key: Buffer

  constructor(keyFile: string) {
    const kept = existsSync(keyFile) ? readFileSync(keyFile) : undefined
    // What was sealed with a damaged key is lost; a new one lets agents type it again.
    this.key = kept?.length === LENGTH ? kept : randomBytes(LENGTH)
    this.isNew = this.key !== kept
    if (this.isNew) writeFileSync(keyFile, this.key, { mode: 0o600 })
  }

  seal(text: string): string {
    const nonce = randomBytes(12)
    const cipher = createCipheriv('aes-256-gcm', this.key, nonce)
    const body = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()])
    return Buffer.concat([nonce, cipher.getAuthTag(), body]).toString('base64')
  }

  /** A code for one purpose, the same at every start, that only holders of the key can make. */
  codeFor(purpose: string): string {
    return createHmac('sha256', this.key).update(purpose).digest('base64url')
  }

  /** The sealed text; empty when it was sealed with another key or changed since. */
  open(sealed: string): string {
    try {
      const bytes = Buffer.from(sealed, 'base64')
      const decipher = createDecipheriv('aes-256-gcm', this.key, bytes.subarray(0, 12))
      decipher.setAuthTag(bytes.subarray(12, 28))
      return Buffer.concat([decipher.update(bytes.subarray(28)), decipher.final()]).toString('utf8')
    } catch {
      return ''
    }
  }
}
