import { ref } from 'vue'
import { companyTime, serviceTime } from './clock'
import { format } from './date'

/** Often enough for a clock without seconds, also after the machine has slept. */
const EVERY = 10_000

/** What is drawn with it is drawn anew once the day has changed. */
function followed(find: () => string): () => string {
  const day = ref(find())
  let timer: ReturnType<typeof setInterval> | undefined
  return () => {
    timer ??= setInterval(() => (day.value = find()), EVERY)
    // Read for whoever draws with it; the clock itself is never late.
    void day.value
    return find()
  }
}

/** Today as YYYY-MM-DD. */
export const today = followed(() => format())

/** The same where the company is, for all that goes by its days. */
export const companyToday = followed(() => companyTime(serviceTime()).slice(0, 'YYYY-MM-DD'.length))
