/*
 * Prepares a desk for tests of work orders: it starts the service, opens every agent's main
 * window, and stores one template and a setting. The helpers it returns act in the name of an
 * agent and go through the same operations as that agent's window, so the rights of the agent
 * count. Only `add` and `got` read the database directly.
 */
import type { OrderScope } from '@/contract/workOrders'
import type { NewWorkOrder, WorkOrderChange, WorkOrderCondition } from '@/contract/workOrderRequests'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from './startDesk'
import { openWindows } from './visitors'

type Desk = Awaited<ReturnType<typeof startDesk>>

/** A company at work, and short ways to make work orders, answer below them and read what is said there. */
export async function startOffice(plan: Parameters<typeof startDesk>[0] = {}) {
  const desk = await startDesk(plan)
  await openWindows(desk)
  const { store } = desk.office
  const tmplateid = store.run(
    store.query.insertInto('work_order_templates').values({ name: 't', fields: '[]', seq: 0 }),
  ).id
  // What every new work order has unless a test says otherwise; in `add` the fields of `given`
  // come last and win.
  const order = {
    tmplateid,
    description: 'broken leg',
    extra: '[]',
    attachment: '',
    ccids: '',
    followids: '',
  }
  saveSetting(store, 'worepeat', { allow: 1, hours: 24 })
  // Only names from the plan work here; any other has no agent and throws.
  const id = (name: string) => desk.as(name).id
  return {
    desk,
    store,
    id,
    async add(name: string, given: Partial<NewWorkOrder> = {}): Promise<number> {
      await desk.as(name).call('hostWorkOrder', 'addWorkOrder', { ...order, visitorid: '', ...given })
      // The new id is taken to be the highest one, so calls of `add` have to be awaited one after
      // the other. Two at once could both return the later id.
      return store.statement('SELECT max(id) FROM work_orders').pluck().get() as number
    },
    change: (name: string, change: object) =>
      desk.as(name).call('hostWorkOrder', 'updateWorkOrder', change as WorkOrderChange),
    // Only the first twenty hits come back, whatever the search finds.
    async find(name: string, scope: OrderScope = 0, search: WorkOrderCondition[] = []) {
      const query = { page: 1, size: 20, scope, total: 0 as const, search: search as never }
      return desk.as(name).call('hostWorkOrder', 'getInitData', query)
    },
    async said(name: string, workorderid: number) {
      const { messages } = await desk
        .as(name)
        .call('hostWorkOrder', 'getMessageList', { id: workorderid, accessway: 0, msgtype: '0' })
      // The parsed content is spread beside the type and sender, so {"content":"ok"} reads as {
      // msgtype, senderid, content: 'ok' }. `unsent` and `original` appear only when they hold
      // something, which lets a test leave them out of what it expects.
      return messages.map(({ msgtype, senderid, content, unsent, original }) => ({
        msgtype,
        senderid,
        ...(JSON.parse(content) as object),
        ...(unsent && { unsent }),
        ...(original && { original }),
      }))
    },
    // Without a `replytype` the field is missing from the stored text altogether, as
    // JSON.stringify drops undefined values.
    reply: (
      name: string,
      workorderid: number,
      content: string,
      more: { replytype?: 1; anonym?: 1; to_lang?: string } = {},
    ) =>
      desk.as(name).call('hostWorkOrder', 'addWorkOrderMessage', {
        workorderid,
        msgtype: 1,
        content: JSON.stringify({ contenttype: 0, content, replytype: more.replytype }) as never,
        accessway: 0,
        visitorid: '',
        reminder: 0,
        anonym: more.anonym,
        to_lang: more.to_lang,
      }),
  }
}

/** What a customer got from agents. */
export const got = ({ office }: Desk, visitorid: string) =>
  (
    office.store
      .statement('SELECT content FROM messages WHERE visitorid = ? AND msgtype = 3 ORDER BY id')
      .pluck()
      .all(visitorid) as string[]
  ).map((content) => (JSON.parse(content) as { content: string }).content)
