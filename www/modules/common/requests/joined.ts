/** The service refused to store what rests on records that are older than its own. */
export class Outdated extends Error {}

/** First thing for whoever catches the errors of a save: one that is outdated is joined anew, and hasn't failed. */
export function passOutdated(error: unknown): void {
  if (error instanceof Outdated) throw error
}

const resting: { since: number }[] = []

/** The `latestChange` by which was read what the page is about to store. */
export const restsOn = (): number | undefined => resting.at(-1)?.since

/** Whatever `store` sends is refused once somebody else has changed what it would replace: it then fails as `Outdated`. */
export async function restingOn<Outcome>(
  since: number | undefined,
  store: () => Promise<Outcome>,
): Promise<Outcome> {
  if (since === undefined) return store()
  const rest = { since }
  resting.push(rest)
  try {
    return await store()
  } finally {
    resting.splice(resting.indexOf(rest), 1)
  }
}
