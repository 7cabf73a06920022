/** What a library's page can change. Each tells how it went, and gives true when it is done. */
export interface MaterialChanges<Row> {
  /** A new group without `id`; left out where there are no groups. */
  saveGroup?(name: string, id?: number): Promise<boolean>
  deleteGroup?(id: number): Promise<boolean>
  /** `groupid` 0 takes them out of every group. */
  move?(rows: readonly Row[], groupid: number): Promise<boolean>
  /** They can be moved only as long as there is a group. */
  needsGroups?: boolean
  remove(rows: readonly Row[]): Promise<boolean>
  /** What is asked before something is deleted, in place of the usual texts. */
  questions?: { group: string; one: string; several: string }
  /** What is asked where they are still in use; nothing where they aren't. */
  questionFor?(rows: readonly Row[]): Promise<string | undefined>
}
