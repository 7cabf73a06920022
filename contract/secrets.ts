const KEPT = 4
const SHORT = KEPT * 2

/** How a secret is shown: its ends, with its length; nothing of a short one. */
export function maskSecret(secret: string): string {
  if (!secret) return ''
  if (secret.length <= SHORT) return '*'.repeat(SHORT)
  return secret.slice(0, KEPT) + '*'.repeat(secret.length - SHORT) + secret.slice(-KEPT)
}
