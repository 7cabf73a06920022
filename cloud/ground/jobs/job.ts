import { letOthersPass } from '@/programs/letOthersPass'
import type { Office } from '../../office'
import { goOn, type LongWork } from '../longWork'

export interface Progress<Data> {
  /** Stores how far the work is: after a stop or a failure it goes on from there, with all its tries. */
  keep(data: Data): void
  /**
   * Stores what came of it together with the end of the job, so that no stop makes it happen twice. Nothing is stored
   * once the job is cancelled or the service stops.
   */
  finish(change: () => void): void
  /** Ends when the job is cancelled or the service stops; for `fetch` and long loops. */
  signal: AbortSignal
}

interface Changing<Data> {
  /** Happens exactly once: it is stored together with the outcome, or neither is. */
  change(office: Office, data: Data): void
}

interface Working<Data> {
  /**
   * For all that waits for others: another server, a file, a worker. It holds up nobody, and a stop of the service
   * begins it again, so a receiver may see the same twice.
   */
  work(office: Office, data: Data, progress: Progress<Data>): Promise<void>
  /** How many run at the same time; with 1 they begin in the order of their times. */
  atOnce?: number
}

export type JobKind<Data = never> = (Changing<Data> | Working<Data>) & {
  name: string
  /** How often it is tried before it counts as failed; the pauses grow from seconds to hours. */
  tries?: number
  /** Runs once the last try has failed, within the change that stores it. */
  failed?(office: Office, data: Data): void
}

/**
 * Declares what the service does later, or until it succeeds. The subject lists it in `jobs` of its area, and anybody
 * orders it with `office.jobs.add(kind, data)`. Data is stored as JSON and holds no secrets.
 */
export const job = <Data>(kind: JobKind<Data>): JobKind<Data> => kind

interface LongJob<Data> extends Pick<JobKind<Data>, 'name'> {
  work(office: Office, data: Data): LongWork
}

/** The same for what changes thousands of things. After a stop it begins again, and finds those that are left. */
export const longJob = <Data>({ name, work }: LongJob<Data>): JobKind<Data> => ({
  name,
  atOnce: 1,
  async work(office, data, { keep, signal }) {
    const all = work(office, data)
    while (goOn(all)) {
      keep(data)
      await letOthersPass(10, 20)
      signal.throwIfAborted()
    }
  },
})
