/*
 * Checks, hashes and draws the passwords of agents. A password is stored as salt and scrypt key,
 * both in base64 with a colon between them, a sign that base64 doesn't use. isPassword derives the
 * key again with the stored salt and compares.
 */
import { createHash, randomBytes, randomInt, scrypt, timingSafeEqual } from 'node:crypto'
import { ServiceError } from '@/contract/serviceError'
import { LONGEST_PASSWORD } from '@/contract/serviceLink'
import type { PasswordMark } from '@/contract/serviceProcess'
import { verifyPassword } from '@/contract/text/formats'
import type { Store } from '@/cloud/ground/store/store'

/** Refuses passwords that are easy to guess. */
export function demandGoodPassword(password: string): void {
  const { length } = password
  if (password !== password.trim() || length < 8 || length > 16 || !verifyPassword(password))
    throw new ServiceError('param_error')
}

/**
 * Neither the length nor the cost is written into the stored text: changing one of them makes the
 * existing passwords fail.
 */
const LENGTH = 32
const COST = { N: 16_384, r: 8, p: 1 }

/**
 * normalize() gives an accented letter the same key whether it was typed as one character or as
 * letter plus accent.
 */
const derive = (password: string, salt: Buffer) =>
  new Promise<Buffer>((resolve, reject) =>
    scrypt(password.normalize(), salt, LENGTH, COST, (error, key) => (error ? reject(error) : resolve(key))),
  )

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  return `${salt.toString('base64')}:${(await derive(password, salt)).toString('base64')}`
}

export async function isPassword(password: string, stored: string): Promise<boolean> {
  // Overlong input is turned away before the costly derivation.
  if (password.length > LONGEST_PASSWORD) return false
  const [salt = '', key = ''] = stored.split(':').map((part) => Buffer.from(part, 'base64'))
  // The length is compared first because timingSafeEqual throws on buffers of unequal length; a
  // malformed stored value thus gives false.
  return key.length === LENGTH && timingSafeEqual(await derive(password, salt as Buffer), key as Buffer)
}

/** Tells whether a password was changed, and nothing else of it. */
export const markOf = (stored: string): string => createHash('sha256').update(stored).digest('hex')

/**
 * The salt is drawn anew for each hash, so the mark changes even when the same password is set
 * again.
 */
export const passwordMarks = (store: Store): PasswordMark[] =>
  store
    .all(store.query.selectFrom('agents').select(['operatorname', 'password']).where('deleted', '=', 0))
    .map(({ operatorname, password }) => ({ name: operatorname, mark: markOf(password) }))

const LETTERS = 'abcdefghijkmnpqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ'
const DIGITS = '23456789'
const SIGNS = '-+=!@#%'

/** A password of twelve characters that meets the rule for passwords, without signs that look alike. */
export function drawPassword(): string {
  const pick = (from: string) => from[randomInt(from.length)]!
  const all = LETTERS + DIGITS + SIGNS
  const characters = [pick(LETTERS), pick(DIGITS), pick(SIGNS), ...Array.from({ length: 9 }, () => pick(all))]
  // Without this shuffle the first three characters would always be letter, digit and sign, in
  // that order.
  for (let i = characters.length - 1; i > 0; i--) {
    const j = randomInt(i + 1)
    ;[characters[i], characters[j]] = [characters[j]!, characters[i]!]
  }
  return characters.join('')
}
