import { ref } from 'vue'
import { format } from './date'

/** Often enough for a clock without seconds, also after the machine has slept. */
const EVERY = 10_000

const day = ref(format())
let timer: ReturnType<typeof setInterval> | undefined

/** Today as YYYY-MM-DD. What is drawn with it is drawn anew once the day has changed. */
export function today(): string {
  timer ??= setInterval(() => (day.value = format()), EVERY)
  // Read for whoever draws with it; the clock itself is never late.
  void day.value
  return format()
}
