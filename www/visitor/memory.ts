/** Kept by the browser of whoever started the program: it opens the page that plays customers of platforms. */
export const PLAY_KEY = 'play-key'

/** What the visitor's browser keeps for this page. Browsers that keep nothing still let people talk. */
export function remember(key: string, value: unknown): void {
  try {
    localStorage.setItem(key, JSON.stringify(value))
  } catch {
    // Kept until the page closes, by the page itself.
  }
}

export function recall<T>(key: string): T | undefined {
  try {
    return JSON.parse(localStorage.getItem(key) ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}
