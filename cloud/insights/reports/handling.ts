/*
 * Hands queries on left messages and work orders to the reader, together with the time of the
 * desk's clock in milliseconds. Only the template list is read from the desk directly.
 */
import { answers } from '../../area'
import { readTemplates } from '@/cloud/crm/workOrders/templates'

/** Reports on what agents have to handle: left messages and work orders. */
export const handlingAnswers = answers('hostStatistic', {
  getLeaveStatisticData: ({ reader, clock }, query) =>
    reader.run('leaveReport', query, clock.now().getTime()),
  workorderSts: ({ reader, clock }, query) => reader.run('orderReport', query, clock.now().getTime()),
  oprWorkorderSts: ({ reader, clock }, query) => reader.run('agentOrderReport', query, clock.now().getTime()),
  getTemplateList: (desk) => ({ list: readTemplates(desk).map(({ id, name }) => ({ id, name })) }),
})
