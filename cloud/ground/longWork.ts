/**
 * Work on many things, which yields behind each of them so that others come between. Anything can have changed by then, and the
 * service can have ended: whatever is done next, or by the next start, has to be looked up as it is by that time.
 */
export type LongWork = Generator<void, void>

/**
 * In milliseconds: a question of an agent waits for several, at each step of its way. What follows from the work comes on top, such as
 * the news for a hundred windows.
 */
const SLICE = 5

/** Goes on with it for a moment; tells whether more is left. */
export function goOn(work: LongWork): boolean {
  const end = performance.now() + SLICE
  do if (work.next().done) return false
  while (performance.now() < end)
  return true
}
