/** The service refused to store what rests on records that are older than its own. */
export class Outdated extends Error {}

/** First thing for whoever catches the errors of a save: one that is outdated is joined anew, and hasn't failed. */
export function passOutdated(error: unknown): void {
  if (error instanceof Outdated) throw error
}

/** A save under way, with the `latestChange` by which was read what it stores. */
interface Save {
  since: number
  /** Not while it waits: what the page sends then comes from elsewhere, such as a switch that is pressed. */
  isSending: boolean
  pause?: ReturnType<typeof setTimeout>
}

/** The one that goes on comes last. */
const saves: Save[] = []
const asked = new Map<number, Save>()

/** The `latestChange` on which the request rests that is about to be sent; none where it is no part of a save. */
export function restOf(request: number): number | undefined {
  const save = saves.at(-1)
  if (!save?.isSending) return undefined
  asked.set(request, save)
  // Some send several requests at once.
  clearTimeout(save.pause)
  save.pause = setTimeout(() => (save.isSending = false))
  return save.since
}

function goOn(save: Save): void {
  if (!saves.includes(save)) return
  clearTimeout(save.pause)
  save.isSending = true
  saves.push(...saves.splice(saves.indexOf(save), 1))
}

/** The save that has sent it goes on with the answer. */
export function goOnAfter(request: number): void {
  const save = asked.get(request)
  if (save) goOn(save)
}

/** For a question, which a save may have asked: it goes on once the function is called that this gives. */
export function waitForAgent(): () => void {
  const save = saves.at(-1)
  if (!save?.isSending) return () => undefined
  save.isSending = false
  return () => goOn(save)
}

/** Whatever `store` sends is refused once somebody else has changed what it would replace: it then fails as `Outdated`. */
export async function restingOn<Outcome>(
  since: number | undefined,
  store: () => Promise<Outcome>,
): Promise<Outcome> {
  if (since === undefined) return store()
  const save: Save = { since, isSending: true }
  saves.push(save)
  try {
    return await store()
  } finally {
    saves.splice(saves.indexOf(save), 1)
    for (const [request, asking] of asked) if (asking === save) asked.delete(request)
  }
}
