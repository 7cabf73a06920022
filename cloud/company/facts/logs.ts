/*
 * Answers the lookups of sign-ins and operation records from one query that serves both tables.
 * Each page call first brings its filters into the same form, then `readLog` counts the matches
 * and fetches the page. The export does not query here: the reader runs it apart, and its bytes go
 * out as base64 text.
 */
import type { LoginLogEntry, LoginLogFilter, LogPage, OperationRecord } from '@/contract/logs'
import { ServiceError } from '@/contract/serviceError'
import type { Id } from '@/contract/sharedConfig'
import { answers } from '../../area'
import type { Store } from '@/cloud/ground/store/store'

/** What administrators look up, with the column by which they narrow it beside agents and days. */
const logs = {
  sign_ins: { code: 'status', columns: 'status, ip, iplocation, devicetype' },
  operation_records: { code: 'actiontype', columns: 'actiontype, iplocation, devicetype, content' },
}

interface Wanted {
  timebegin: number
  /** The last second, which counts whole. */
  timeend: number
  /** None for all of them. */
  agents: readonly Id[]
  /**
   * Compared with the log's own column. Missing, empty or '-1' leaves that column open.
   */
  code?: string
}

const EVERY = '-1'
const SECOND = 1_000
/** Pages know this code as "nothing matches". */
const NOTHING = 2

/** The rows that are wanted, the newest first. */
export function readLog<Row>(
  store: Store,
  log: keyof typeof logs,
  { timebegin, timeend, agents, code }: Wanted,
  { page = 1, size = -1 } = {},
): LogPage<Row> {
  // Names of tables and columns cannot be bound as parameters, so they go into the text from
  // `logs`; the values of the filter are bound.
  const { columns, code: narrowing } = logs[log]
  const found = `FROM ${log} WHERE time >= @begin AND time < @end
    AND (@agents = '[]' OR agentid IN (SELECT value FROM json_each(@agents)))
    AND (@code IS NULL OR ${narrowing} = @code)`
  // A `timeend` of 23:59:59.000 becomes midnight, which the query excludes, so 23:59:59.999 still
  // counts. The agents travel as one JSON text such as [7,9].
  const wanted = {
    begin: timebegin,
    end: timeend + SECOND,
    agents: JSON.stringify(agents.map(Number)),
    code: code && code !== EVERY ? Number(code) : null,
  }
  const { count } = store.statement(`SELECT COUNT(*) AS count ${found}`).get(wanted) as { count: number }
  // Page 3 of size 20 skips 40 rows, and a size of -1 means no limit in SQLite. The id settles the
  // order of rows with equal times, so that pages neither repeat nor lose them.
  const list = store
    .statement(
      `SELECT id, time AS createtime, agentid AS operatorid, ${columns} ${found}
       ORDER BY time DESC, id DESC LIMIT @size OFFSET @skipped`,
    )
    .all({ ...wanted, size, skipped: (page - 1) * size }) as Row[]
  return { list, count, page, size }
}

export const wantedSignIns = ({ timebegin, timeend, search }: LoginLogFilter): Wanted => ({
  timebegin,
  timeend,
  agents: search.operatorids ?? [],
  code: search.status,
})

export const logOperations = [
  answers('hostSettings', {
    logGetLoginLogData: ({ store }, query) =>
      readLog<LoginLogEntry>(store, 'sign_ins', wantedSignIns(query), query),
    logGetOperateRecordsData({ store }, { oid, actiontype, ...query }) {
      const wanted = { ...query, agents: oid ? [oid] : [], code: actiontype }
      return readLog<OperationRecord>(store, 'operation_records', wanted, query)
    },
  }),
  answers('hostSelf', {
    async exportSignIns({ reader }, sheet, lng) {
      const bytes = await reader.runApart('exportSignIns', sheet, lng)
      if (!bytes) throw new ServiceError(NOTHING)
      return Buffer.from(bytes).toString('base64')
    },
  }),
]
