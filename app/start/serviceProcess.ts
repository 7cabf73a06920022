import { fork, type ChildProcess } from 'node:child_process'
import type {
  FirstSignIn,
  FromServiceProcess,
  PasswordMark,
  ReadyService,
  ToServiceProcess,
} from '@/contract/serviceProcess'
import { StartError } from '@/contract/startError'
import { log } from '../log'

const RETRY_FIRST = 200
const RETRY_LONGEST = 10_000
const LONGEST_END = 5_000

/** A login window can open without the answer. */
const PATIENCE = 1_000

const PING = 4_000
/** Some seconds of work are no reason to end it. */
const MOST_UNANSWERED = 3

interface ServiceProcessOptions {
  program: string
  args: string[]
  /** What it finds set beside what the host does. */
  env?: NodeJS.ProcessEnv
  /** Keeps the sign-ins of a company that is about to be founded; after that they are told to nobody else. */
  onFounding(signIns: FirstSignIn[]): Promise<void>
}

/** The cloud service as a child of the host; one that dies or no longer answers is started again. */
export class ServiceProcess {
  private child?: ChildProcess
  private stopping = false
  private retry = RETRY_FIRST

  constructor(private readonly options: ServiceProcessOptions) {}

  /** Resolves when the service answers, with what the host prints of it. */
  start(): Promise<ReadyService> {
    const { program, args, env, onFounding } = this.options
    const child = fork(program, args, { execArgv: [], env: { ...process.env, ...env } })
    this.child = child
    return new Promise((resolve, reject) => {
      let ready = false
      let failure = new StartError('The service ended before it was ready; the lines above tell why.')
      child.on('message', (message: FromServiceProcess) => {
        if (message.kind === 'failed') failure = new StartError(message.reason, message.code)
        else if (message.kind === 'founding') {
          onFounding(message.signIns).then(() => tell(child, { kind: 'kept' }), reject)
        } else if (message.kind === 'ready') {
          ready = true
          this.retry = RETRY_FIRST
          watch(child)
          resolve(message)
        }
      })
      child.once('exit', () => {
        if (this.stopping) return
        if (ready) this.startAgain()
        else reject(failure)
      })
    })
  }

  /** Ends a running service, which is then started anew. */
  restart(): void {
    this.child?.kill()
  }

  /** The marks that passwords have now; none while the service can't answer. */
  passwords(): Promise<PasswordMark[] | undefined> {
    const { child } = this
    if (!child?.connected) return Promise.resolve(undefined)
    return new Promise((resolve) => {
      const end = (passwords?: PasswordMark[]) => {
        clearTimeout(timer)
        child.off('message', hear)
        resolve(passwords)
      }
      const hear = (message: FromServiceProcess) => message.kind === 'passwords' && end(message.passwords)
      const timer = setTimeout(end, PATIENCE)
      child.on('message', hear)
      tell(child, { kind: 'passwords' })
    })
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
      this.start().catch((error: Error) => {
        log.error(`The service could not be started again: ${error.message}`)
        this.retry = Math.min(this.retry * 2, RETRY_LONGEST)
        this.startAgain()
      })
    }, this.retry)
  }
}

/** A child that has just ended takes no message; its exit tells enough. */
const tell = (child: ChildProcess, message: ToServiceProcess) => child.send(message, () => undefined)

/** Ends a service that stands still, so that another takes its place. Pings are counted: a machine may have slept. */
function watch(child: ChildProcess): void {
  let unanswered = 0
  child.on('message', () => (unanswered = 0))
  const timer = setInterval(() => {
    if (unanswered++ < MOST_UNANSWERED) return tell(child, { kind: 'ping' })
    log.error('The service no longer answers and is started anew.')
    clearInterval(timer)
    child.kill('SIGKILL')
  }, PING)
  timer.unref()
  child.once('exit', () => clearInterval(timer))
}
