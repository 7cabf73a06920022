import type { ErrorCodeAndData } from '@/contract/answers'
import type { LogPage } from '@/contract/logs'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { pagedList } from '@/www/shared/lists/pagedList'

type Answer<Row> = Partial<ErrorCodeAndData<LogPage<Row> | null>>

/** A log that is asked for page by page; the host brings the answers to `arrive`. */
export function logList<Query, Row>(ask: (query: Query & { page: number; size: number }) => void) {
  const answers = answersInTurn<Answer<Row>>()
  const list = pagedList<Query, Row>(async (query, page, size) => {
    const { error_code, data } = await answers.after(() => ask({ ...query, page, size }))
    return error_code ? undefined : { rows: data?.list ?? [], total: data?.count ?? 0, page, size }
  })
  return { list, arrive: answers.arrive }
}
