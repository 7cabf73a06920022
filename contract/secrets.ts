const MOST_SHOWN = 4
const SHORT = 16
const HIDDEN = '*'.repeat(8)

/** How a secret is shown: its ends, at most a quarter of it, with its length; nothing of a short one. */
export function maskSecret(secret: string): string {
  if (secret.length < SHORT) return secret && HIDDEN
  const shown = Math.min(MOST_SHOWN, Math.floor(secret.length / 8))
  return secret.slice(0, shown) + '*'.repeat(secret.length - 2 * shown) + secret.slice(-shown)
}

/** Whether a text is the mask of a secret, whichever that is. */
export const isMask = (text: string): boolean => text.includes(HIDDEN)
