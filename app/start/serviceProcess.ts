import { fork, type ChildProcess } from 'node:child_process'
import type { RecentLogin } from '@/contract/login'
import { log } from '../log'

const RETRY_FIRST = 200
const RETRY_LONGEST = 10_000
const LONGEST_END = 5_000

/** The cloud service as a child of the host; one that dies is started again. */
export class ServiceProcess {
  private child?: ChildProcess
  private stopping = false
  private retry = RETRY_FIRST

  constructor(
    private readonly program: string,
    private readonly args: string[],
  ) {}

  /** Resolves when the service answers, with the sign-ins of a company that was just made. */
  start(): Promise<RecentLogin[]> {
    const child = fork(this.program, this.args, { execArgv: [] })
    this.child = child
    return new Promise((resolve, reject) => {
      let ready = false
      child.once('message', (message) => {
        ready = true
        this.retry = RETRY_FIRST
        resolve((message as { signIns?: RecentLogin[] }).signIns ?? [])
      })
      child.once('exit', (code) => {
        if (this.stopping) return
        if (ready) this.startAgain()
        else reject(new Error(`The service ended with code ${code}`))
      })
    })
  }

  /** Ends a running service, which is then started anew. */
  restart(): void {
    this.child?.kill()
  }

  async stop(): Promise<void> {
    this.stopping = true
    const child = this.child
    if (!child || child.exitCode !== null || child.signalCode !== null) return
    const gone = new Promise((resolve) => child.once('exit', resolve))
    if (child.connected) child.disconnect()
    setTimeout(() => child.kill('SIGKILL'), LONGEST_END).unref()
    await gone
  }

  private startAgain(): void {
    setTimeout(() => {
      if (this.stopping) return
      this.start().catch((error: unknown) => {
        log.error('The service could not be started again', error)
        this.retry = Math.min(this.retry * 2, RETRY_LONGEST)
        this.startAgain()
      })
    }, this.retry)
  }
}
