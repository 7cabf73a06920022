import { shallowReactive } from 'vue'
import { showFailed } from '@/www/shared/prompts'

const FIRST_CHECK = 2_000
const NEXT_CHECK = 5_000

interface Answer {
  code: number | string
  status: number
  tsid: string
  /** When it was asked for, and how many entries the file holds. */
  createtime?: number
  total?: number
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
    createtime: 0,
    total: 0,
    /** Something else was searched for since, and can be exported in its place once it is ready. */
    isPast: false,
    timer: undefined as ReturnType<typeof setTimeout> | undefined,

    /** The screen was opened anew. */
    reset(): void {
      clearTimeout(task.timer)
      Object.assign(task, { state: 'idle', tsid: '' })
    },

    searched(): void {
      task.isPast = true
    },

    /** The answer to the wish for an export. */
    started(answer: Answer): void {
      if (Number(answer.code) !== 1) {
        task.state = 'idle'
        return showFailed()
      }
      if (stateOf(answer.status) === 'preparing') follow(answer, FIRST_CHECK)
    },

    /** What became of it; after a failed answer it is asked again. */
    checked(answer: Answer): void {
      // Discarded while the answer was on its way.
      if (task.state === 'idle') return
      if (Number(answer.code) !== 1) return follow({ status: PREPARING, tsid: task.tsid })
      follow(answer)
      // One that was given up in another window is known no more.
      if (stateOf(answer.status) === 'idle' && answer.tsid) showFailed()
    },

    /** An export that was there before the screen. */
    found(answer: Answer): void {
      if (Number(answer.code) !== 1) return
      follow(answer)
      // The list that opens now can show something else.
      task.isPast = true
      if (task.state === 'idle') task.tsid = ''
    },

    discard(): void {
      clearTimeout(task.timer)
      task.state = 'idle'
      discard(task.tsid)
    },
  })

  function follow(
    { status, tsid, createtime = 0, total = 0 }: Omit<Answer, 'code'>,
    pause = NEXT_CHECK,
  ): void {
    clearTimeout(task.timer)
    Object.assign(task, {
      state: stateOf(status),
      tsid,
      createtime,
      total,
      isPast: task.isPast && task.tsid === tsid,
    })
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
