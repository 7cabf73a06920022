import { learnStatus, type FileProblem, type Learnt, type ListPage } from '@/contract/knowledge'
import type { Flag, Id } from '@/contract/sharedConfig'
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'
import { serviceTime } from '@/www/common/util/clock'
import { isConfirmed, showConfirm, showDone, showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import { pagedList, rowOf, type FoundPage } from '@/www/shared/lists/pagedList'
import { showRefusal } from './waitingFile'

const { getLngStr } = Knowledge_MultiLang
const HOUR = 3_600_000

export interface Search {
  rbid: number
  /** 0 in use, 1 switched off, -1 both. */
  state: -1 | 0 | 1
  word: string
}

interface Answer {
  code: number
  /** Why a file was refused. */
  reason?: FileProblem
}

/** What the host does for the list of one kind of base. */
interface Asked<Row> {
  page(search: Search, page: number, size: number): Promise<Answer & ListPage<Row>>
  setStates(request: { ids: string }): Promise<Answer>
  remove(request: { ids: string; status: number }): Promise<Answer>
}

export const tell = (answer: Answer): boolean => {
  const isDone = answer.code === 1
  if (isDone) showDone()
  else showRefusal(answer)
  return isDone
}

/** What is learnt for an hour never will be. */
export const statusOf = ({ status, learntime }: Learnt): Learnt['status'] =>
  status === learnStatus.learning && serviceTime() - new Date(learntime).getTime() >= HOUR
    ? learnStatus.failed
    : status

/** Whether a row waits for its end: nothing can be done with it. */
export const isLearning = (row: Learnt): boolean => statusOf(row) === learnStatus.learning

/** The entries of a knowledge base, and what can be done with them whatever their kind. */
export function entryList<Row extends Learnt>(asked: Asked<Row>) {
  async function ask(search: Search, page: number, size: number): Promise<FoundPage<Row> | undefined> {
    const { code, ...found } = await asked.page(search, page, size)
    return code === 1
      ? { rows: found.list, total: found.count, page: found.page, size: found.size }
      : undefined
  }
  const list = pagedList(ask)

  /** The first page, as after everything that adds, changes or takes away entries. */
  const restart = () => void (list.search && list.load(list.search))

  async function setState(ids: readonly Id[], state: Flag): Promise<void> {
    list.rows = list.rows?.map((row) => (ids.includes(row.id) ? { ...row, state } : row))
    const records = ids.map((id) => ({ id, state }))
    if (!tell(await asked.setStates({ ids: JSON.stringify(records) }))) list.reload()
  }

  return {
    list,
    restart,
    setState,

    /** The row as it is stored by now: null once it was deleted, nothing if it can't be had. */
    stored: ({ rbid, id }: Pick<Row, 'rbid' | 'id'>) =>
      rowOf((page, size) => ask({ rbid, state: -1, word: '' }, page, size), id),

    /** `status` is that of the row, where one alone goes. */
    remove: (ids: readonly Id[], question: string, status = 1): Promise<boolean> =>
      isConfirmed(question).then(async (isSure) => {
        if (!isSure) return false
        if (tell(await asked.remove({ ids: JSON.stringify(ids), status }))) restart()
        else list.reload()
        return true
      }),

    /** Shows the row as learning until the answer is in. */
    async relearn(row: Row, send: () => Promise<Answer>): Promise<void> {
      const learning = { status: learnStatus.learning, learntime: new Date(serviceTime()).toISOString() }
      list.rows = list.rows?.map((other) => (other.id === row.id ? { ...other, ...learning } : other))
      tell(await send())
      list.reload()
    },
  }
}
export type EntryList<Row extends Learnt> = ReturnType<typeof entryList<Row>>

/** What the host tells once it has written a file: above 0 it is there. */
export const exportSuccess = (code: number): void =>
  code > 0 ? showSuccessTip(getLngStr('exported')) : showErrorTip(getLngStr('export_failed'))

/** Asks before the ticked entries are exported; nothing happens without any. */
export function askToExport(ids: readonly Id[], send: () => void): void {
  showConfirm(getLngStr('export_title'), getLngStr('export_question'), () => {
    if (ids.length) send()
    else showErrorTip(getLngStr('none_ticked'))
  })
}
