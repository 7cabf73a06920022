import { fork, type ChildProcess } from 'node:child_process'
import { Worker } from 'node:worker_threads'

const MEGABYTE = 1024 * 1024
const MOST_MEGABYTES = 1_024

/**
 * Opens a program of ours as a process of its own, for what can take all memory or never come to an end. A thread that does so
 * takes the whole process with it.
 */
export function openApart(file: string, ...args: string[]): ChildProcess {
  const program = fork(file, args, {
    execArgv: [`--max-old-space-size=${MOST_MEGABYTES}`],
    serialization: 'advanced',
    // It has nothing to say but its answers; where memory ends, Node would say a lot.
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  })
  const end = () => void program.kill('SIGKILL')
  process.once('exit', end)
  program.once('exit', () => process.off('exit', end))
  return program
}

const WATCH = `const { workerData } = require('node:worker_threads')
  const end = () => process.kill(process.pid, 'SIGKILL')
  setTimeout(end, workerData.patience)
  setInterval(() => process.memoryUsage.rss() > workerData.most && end(), 50)`

/** For one that reads what a stranger has made: ends it after so many milliseconds, or once it has unpacked too much. */
export function endWithin(patience: number): void {
  new Worker(WATCH, { eval: true, workerData: { patience, most: MOST_MEGABYTES * MEGABYTE } }).unref()
}
