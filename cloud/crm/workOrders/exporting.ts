/*
 * Has a workbook of the chosen work orders written by a job apart from this one, and hands back
 * its address once the job has succeeded.
 */
import type { z } from 'zod'
import { operationKind } from '@/contract/logs'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { ServiceError } from '@/contract/serviceError'
import type { workOrderExport } from '@/contract/workOrderRequests'
import { recordOperation } from '@/cloud/company/facts/operations'
import { prepareFile } from '@/cloud/ground/files/prepared'
import type { Desk } from '../../office'
import { readerOf } from './access'

/** Writes what a view of the list holds into a workbook; gives the address that serves it once. */
export async function exportWorkOrders(
  desk: Desk,
  view: z.output<typeof workOrderExport>,
  lng: ProgramLanguage,
): Promise<string> {
  const { reader, agent } = desk
  const address = await prepareFile(desk, 'xlsx', async (path) => {
    // The job gets the agent's rights as plain data beside the view, language and path, and so
    // lists no more than this agent may see.
    const order = { ...view, reader: readerOf(desk), lng, path }
    if (!(await reader.runApart('exportWorkOrders', order))) throw new ServiceError('data_error')
  })
  // A failed export has thrown before this, so it leaves no entry.
  recordOperation(desk, agent.id, operationKind.exportWorkOrders)
  return address
}
