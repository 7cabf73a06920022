// What the service does by itself. None of it keeps a process alive that has nothing else to do.

/** Does something again and again; returns what ends it. */
export function repeat(action: () => void, every: number): () => void {
  const timer = setInterval(action, every)
  timer.unref()
  return () => clearInterval(timer)
}

/** Does long work in steps between other work, and rests when a step says that nothing is left. */
export function workThrough(step: () => boolean, rest: number): () => void {
  let timer: NodeJS.Timeout
  const wait = (time: number) => {
    timer = setTimeout(() => wait(step() ? 0 : rest), time)
    timer.unref()
  }
  wait(rest)
  return () => clearTimeout(timer)
}
