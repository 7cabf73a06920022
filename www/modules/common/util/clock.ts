import { ref } from 'vue'

/** Often enough for what is told by the minute, also after the machine has slept. */
const EVERY = 10_000

let ahead = 0

/** By how many milliseconds the service's clock is ahead of this machine's, as the host has learnt. */
export function setClock(difference: number): void {
  ahead = difference
}

/** The time of the service, by which all its times are to be judged. */
export const serviceTime = (): number => Date.now() + ahead

const drawn = ref(0)
let timer: ReturnType<typeof setInterval> | undefined

/** The same for what stays on the screen: whatever is drawn with it is judged anew as time goes on. */
export function passingTime(): number {
  timer ??= setInterval(() => (drawn.value = serviceTime()), EVERY)
  void drawn.value
  return serviceTime()
}
