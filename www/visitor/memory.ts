import { jsonRecord } from '@/contract/storedText'

/** Kept by the browser of whoever started the program: it opens the page that plays customers of platforms. */
export const PLAY_KEY = 'play-key'

/** Browsers may refuse all storage to a page that stands in another site's: this one then holds it until it closes. */
const held = new Map<string, unknown>()
/** What the other site may keep of it, so that the next page there knows the visitor. */
const handedOver = [
  'token',
  'seen',
  'talked',
  'unwanted',
  'lng',
  'unsent',
  'draft',
  'leaving',
  'told',
  'bulletin',
  'card',
]
let handOver: (notes: string) => void = () => undefined

function storage(): Storage | undefined {
  try {
    return localStorage
  } catch {
    return undefined
  }
}

/** What the visitor's browser keeps for this page. Browsers that keep nothing still let people talk. */
export function remember(key: string, value: unknown): void {
  const kept = storage()
  if (!kept) {
    held.set(key, value)
    const notes = [...held].filter(([name]) => handedOver.includes(name))
    return handedOver.includes(key) ? handOver(JSON.stringify(Object.fromEntries(notes))) : undefined
  }
  try {
    kept.setItem(key, JSON.stringify(value))
  } catch {
    // Kept until the page closes, by the page itself.
  }
}

export function recall<T>(key: string): T | undefined {
  const kept = storage()
  if (!kept) return held.get(key) as T | undefined
  try {
    return JSON.parse(kept.getItem(key) ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

/** Names who keeps what the browser refuses to. Where it refuses nothing, they are neither told nor heard. */
export function keepElsewhere(tell: typeof handOver): (notes: string) => void {
  handOver = tell
  return (notes) => {
    if (storage() || held.size) return
    const known = jsonRecord(notes)
    for (const key of handedOver) if (Object.hasOwn(known, key)) held.set(key, known[key])
  }
}
