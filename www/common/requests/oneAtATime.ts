/**
 * Runs a task at most once at a time and with a rest between two runs. Calls during a run or its rest end in one
 * further run, so that the last state is always seen.
 */
export function oneAtATime(task: () => Promise<unknown>, rest: number): () => void {
  let busy = false
  let again = false

  const run = () => {
    if (busy) return void (again = true)
    busy = true
    again = false
    void task()
      .catch((error: unknown) => console.error(error))
      .then(() =>
        setTimeout(() => {
          busy = false
          if (again) run()
        }, rest),
      )
  }
  return run
}
