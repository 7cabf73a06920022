import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'

/** Seals texts with a key that only this user of the machine can read. */
export class Sealer {
  private readonly key: Buffer

  constructor(keyFile: string) {
    try {
      this.key = readFileSync(keyFile)
    } catch {
      this.key = randomBytes(32)
      writeFileSync(keyFile, this.key, { mode: 0o600 })
    }
  }

  seal(text: string): string {
    const nonce = randomBytes(12)
    const cipher = createCipheriv('aes-256-gcm', this.key, nonce)
    const body = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()])
    return Buffer.concat([nonce, cipher.getAuthTag(), body]).toString('base64')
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
