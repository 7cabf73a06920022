let ahead = 0

/** By how many milliseconds the service's clock is ahead of this machine's, as the host has learnt. */
export function setClock(difference: number): void {
  ahead = difference
}

/** The time of the service, by which all its times are to be judged. */
export const serviceTime = (): number => Date.now() + ahead
