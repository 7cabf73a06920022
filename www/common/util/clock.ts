import { ref, shallowRef } from 'vue'

/** Often enough for what is told by the minute, also after the machine has slept. */
const EVERY = 10_000

let ahead = 0

/** Writes "YYYY-MM-DD hh:mm:ss", as Swedes do. */
const companyClock = shallowRef(clockIn())
function clockIn(timeZone?: string) {
  return new Intl.DateTimeFormat('sv-SE', { dateStyle: 'short', timeStyle: 'medium', timeZone })
}

/** By how many milliseconds the service's clock is ahead of this machine's, and its zone, as the host has learnt. */
export function setClock(difference: number, zone?: string): void {
  ahead = difference
  companyClock.value = clockIn(zone || undefined)
}

/** The time of the service, by which all its times are to be judged. */
export const serviceTime = (): number => Date.now() + ahead

/** A time as the company's clocks show it, "YYYY-MM-DD hh:mm:ss": those of agents can stand elsewhere. */
export const companyTime = (time: number): string => companyClock.value.format(time)

const drawn = ref(0)
let timer: ReturnType<typeof setInterval> | undefined

/** The same for what stays on the screen: whatever is drawn with it is judged anew as time goes on. */
export function passingTime(): number {
  timer ??= setInterval(() => (drawn.value = serviceTime()), EVERY)
  void drawn.value
  return serviceTime()
}
