/**
 * Lets the event loop go some rounds, which takes no time where nobody waits, and so many milliseconds at most. In each it hears
 * all open connections, but takes in only one new.
 */
export async function letOthersPass(rounds: number, longest: number): Promise<void> {
  const end = performance.now() + longest
  do await new Promise(setImmediate)
  while (--rounds > 0 && performance.now() < end)
}
