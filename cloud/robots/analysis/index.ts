/*
 * Answers the calls for analyses and exports, and gathers what the feature adds to the office into
 * one Area. The queries themselves run through the desk's reader, by name; exports use runApart
 * instead of run. What the Area hears of transfers keeps the figures on handed-over conversations
 * up to date.
 */
import { operationKind } from '@/contract/logs'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { recordOperation } from '@/cloud/company/facts/operations'
import type { Desk } from '../../office'
import { analysesTalkOf } from './access'
import { hearTransfer } from './record'
import { robotAnalysisMigrations } from './schema'

/**
 * With 0 the result is 0, which spreads into nothing, so the accounts are added only when the
 * window asks for them.
 */
const accountsFor = ({ store }: Desk, isinit: 0 | 1) => isinit && { thirds: boundAccounts(store) }

/** The bytes as text, and a record of who took them out. */
function exported(desk: Desk, workbook: Uint8Array | undefined): string {
  // No workbook means that nothing was found. Throwing first keeps a failed export out of the
  // records.
  if (!workbook) throw new ServiceError('data_error')
  recordOperation(desk, desk.agent.id, operationKind.exportReport)
  return Buffer.from(workbook).toString('base64')
}

const analysisOperations = [
  answers('hostRobot', {
    'post getairobottotalstatistics': async ({ reader }, search) => ({
      list: await reader.run('countRobotDays', search),
    }),
    'post sessionanalysis': async (desk, search) => ({
      ...(await desk.reader.run('findRobotTalks', search)),
      ...accountsFor(desk, search.isinit),
    }),
    'post messageanalysis': async (desk, search) => ({
      ...(await desk.reader.run('findRobotQuestions', search)),
      ...accountsFor(desk, search.isinit),
    }),
  }),
  answers('hostSelf', {
    exportRobotTalks: async (desk, sheet) =>
      exported(desk, await desk.reader.runApart('exportRobotTalks', sheet)),
    exportRobotQuestions: async (desk, sheet) =>
      exported(desk, await desk.reader.runApart('exportRobotQuestions', sheet)),
  }),
]

/** What AI employees were asked, and how it went on. */
export const robotAnalysis: Area = {
  migrations: robotAnalysisMigrations,
  answers: analysisOperations,
  opens: analysesTalkOf,
  records: { transferred: hearTransfer },
}
