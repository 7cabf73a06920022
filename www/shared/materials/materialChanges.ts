import { showDone, showErrorTip, showFailed, showSuccessTip } from '@/www/modules/main/prompts'

/** What a library's page can change. Each tells how it went, and gives true when it is done. */
export interface MaterialChanges<Row> {
  /** A new group without `id`; left out where there are no groups. */
  saveGroup?(name: string, id?: number): Promise<boolean>
  deleteGroup?(id: number): Promise<boolean>
  /** `groupid` 0 takes them out of every group. */
  move?(rows: readonly Row[], groupid: number): Promise<boolean>
  remove(rows: readonly Row[]): Promise<boolean>
  /** What is asked before something is deleted, in place of the usual texts. */
  questions?: { group: string; one: string; several: string }
}

/** Waits for the answer to a change and tells whether it was done, in the usual words or its own. */
export async function tellOutcome<Answer>(
  answer: Promise<Answer>,
  isDone: (answer: Answer) => boolean,
  texts?: { done: string; failed: string },
): Promise<boolean> {
  const done = await answer.then(isDone, () => false)
  if (texts) (done ? showSuccessTip : showErrorTip)(done ? texts.done : texts.failed)
  else if (done) showDone()
  else showFailed()
  return done
}
