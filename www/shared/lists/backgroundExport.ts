import { shallowReactive } from 'vue'
import { showFailed } from '@/www/shared/prompts'

const FIRST_CHECK = 2_000
const NEXT_CHECK = 5_000

interface Answer {
  code: number | string
  status: number
  tsid: string
}

interface Requests {
  /** Each asks the host, whose answer then arrives at the member of the same name. */
  check(tsid: string): void
  discard(tsid: string): void
}

const PREPARING = 1

/** 0 and 1: the file is being prepared; 2: it is ready; all else: there is none. */
const stateOf = (status: number) =>
  status === 0 || status === PREPARING ? 'preparing' : status === 2 ? 'ready' : 'idle'

/**
 * An export that the service prepares in the background, also while its screen is closed; `ExportStatus.vue` shows how
 * far it is.
 */
export function backgroundExport({ check, discard }: Requests) {
  const task = shallowReactive({
    state: 'idle' as 'idle' | 'preparing' | 'ready',
    tsid: '',
    timer: undefined as ReturnType<typeof setTimeout> | undefined,

    /** The screen was opened anew. */
    reset(): void {
      clearTimeout(task.timer)
      Object.assign(task, { state: 'idle', tsid: '' })
    },

    /** The answer to the wish for an export. */
    started({ code, status, tsid }: Answer): void {
      if (Number(code) !== 1) {
        task.state = 'idle'
        return showFailed()
      }
      if (stateOf(status) === 'preparing') follow(status, tsid, FIRST_CHECK)
    },

    /** What became of it; after a failed answer it is asked again. */
    checked({ code, status, tsid }: Answer): void {
      // Discarded while the answer was on its way.
      if (task.state === 'idle') return
      if (Number(code) !== 1) return follow(PREPARING, task.tsid)
      follow(status, tsid)
      // One that was given up in another window is known no more.
      if (stateOf(status) === 'idle' && tsid) showFailed()
    },

    /** An export that was there before the screen. */
    found({ code, status, tsid }: Answer): void {
      if (Number(code) === 1) follow(status, stateOf(status) === 'idle' ? '' : tsid)
    },

    discard(): void {
      clearTimeout(task.timer)
      task.state = 'idle'
      discard(task.tsid)
    },
  })

  function follow(status: number, tsid: string, pause = NEXT_CHECK): void {
    clearTimeout(task.timer)
    Object.assign(task, { state: stateOf(status), tsid })
    if (task.state === 'preparing') askIn(pause)
  }

  /** Asks on by itself: a question can be lost with the line, and then has no answer. */
  function askIn(pause: number): void {
    task.timer = setTimeout(() => {
      askIn(NEXT_CHECK)
      check(task.tsid)
    }, pause)
  }
  return task
}

export type BackgroundExport = ReturnType<typeof backgroundExport>
