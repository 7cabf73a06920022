import type { Area } from '../../area'
import type { Office } from '../../office'
import { logOperations } from './logs'
import { factMigrations, type FactTables } from './schema'

/** Keeps what happened for the reports. Call it within the change that makes it happen. */
export function recordFact<Name extends keyof FactTables>(
  { store, clock }: Pick<Office, 'store' | 'clock'>,
  name: Name,
  agentid: number,
  fact: FactTables[Name],
): void {
  const columns = Object.keys(fact)
  store
    .statement(
      `INSERT INTO ${name} (time, agentid, ${columns.join(', ')}) VALUES (?, ?${', ?'.repeat(columns.length)})`,
    )
    .run(clock.now().getTime(), agentid, ...Object.values(fact))
}

export const facts: Area = { migrations: factMigrations, answers: logOperations }
