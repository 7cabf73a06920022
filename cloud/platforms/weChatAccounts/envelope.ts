import { createDecipheriv, createHash, randomInt, timingSafeEqual } from 'node:crypto'

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'
const random = (length: number) => Array.from({ length }, () => LETTERS[randomInt(LETTERS.length)]).join('')

/** What the owner of an account enters on the platform, so that it signs and seals what it sends here. */
export const newServerKeys = () => ({ token: random(32), aeskey: random(43) })

/** Whether the platform signed these parts: sorted among them stands the account's token. */
export function isSigned(signature: string, ...parts: string[]): boolean {
  const expected = createHash('sha1').update(parts.sort().join('')).digest()
  const given = Buffer.from(signature, 'hex')
  return given.length === expected.length && timingSafeEqual(given, expected)
}

/** Before the text stand random bytes and its length, behind it the account for which it was sealed. */
const RANDOM = 16
const HEAD = RANDOM + 4

/** Opens what the platform sealed for an account; nothing for whatever was sealed otherwise. */
export function unseal(aeskey: string, appid: string, sealed: string): string | undefined {
  try {
    const key = Buffer.from(`${aeskey}=`, 'base64')
    const decipher = createDecipheriv('aes-256-cbc', key, key.subarray(0, 16)).setAutoPadding(false)
    const whole = Buffer.concat([decipher.update(sealed, 'base64'), decipher.final()])
    const content = whole.subarray(0, whole.length - whole.at(-1)!)
    const end = HEAD + content.readUInt32BE(RANDOM)
    return content.toString('utf8', end) === appid ? content.toString('utf8', HEAD, end) : undefined
  } catch {
    return undefined
  }
}
