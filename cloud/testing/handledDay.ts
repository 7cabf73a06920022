import { accessway } from '@/contract/enums'
import { startDesk } from './startDesk'
import { addVisitor, write } from './visitors'

const HOUR = 60

/**
 * Three visitors leave a message at the same time. Omar's is processed after an hour, comes again an hour later and takes
 * another half of one; Anna's needs no action after two and a half hours; Bo's waits.
 */
export async function playLeftMessages() {
  const desk = await startDesk({ area: { routing: { rules: () => ({ to: 'leaveMessage' }) } } })
  const begin = desk.clock.now().getTime()
  const settle = (visitorid: string, status: 1 | 2 | 3) => {
    const { sessionid } = desk.office.chat.live.get(visitorid)!
    return desk.as('mia').call('hostLeave', 'leaveUpdateLeaveMsg', { id: 1, sessionid, status })
  }
  for (const visitorid of ['omar', 'anna', 'bo']) {
    addVisitor(desk, visitorid, { accessway: visitorid === 'bo' ? accessway.telegram : accessway.line })
    write(desk, visitorid, 'Is it back?')
  }
  desk.clock.pass(HOUR)
  await settle('omar', 2)
  desk.clock.pass(HOUR)
  write(desk, 'omar', 'And in oak?')
  desk.clock.pass(HOUR / 2)
  await settle('omar', 2)
  await settle('anna', 3)
  return { desk, begin }
}

/**
 * Mia makes three work orders, due after an hour, after two days and never. Two hours later Leo answers the first and
 * resolves the first two.
 */
export async function playWorkOrders() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { store } = desk.office
  const [mia, leo] = [desk.as('mia'), desk.as('leo')]
  const template = { name: 't', fields: '[]', seq: 0 }
  const tmplateid = store.run(store.query.insertInto('work_order_templates').values(template)).id
  const begin = desk.clock.now().getTime()
  const texts = { description: 'x', extra: '[]', attachment: '', ccids: '', followids: '', visitorid: '' }
  for (const hours of [1, 48, 0]) {
    const due = hours && { expiretime: begin + hours * 3_600_000 }
    await mia.call('hostWorkOrder', 'addWorkOrder', { ...texts, tmplateid, ...due })
  }
  desk.clock.pass(2 * HOUR)
  const reply = { workorderid: 1, msgtype: 1, accessway: 0, visitorid: '', reminder: 0 } as const
  const content = JSON.stringify({ contenttype: 0, content: 'hi' })
  await leo.call('hostWorkOrder', 'addWorkOrderMessage', { ...reply, content } as never)
  for (const id of [1, 2]) {
    const taken = { id, assignedoid: leo.id, assignedgid: 1, state: 1 } as const
    await leo.call('hostWorkOrder', 'updateWorkOrder', taken)
    await leo.call('hostWorkOrder', 'updateWorkOrder', { id, handleroid: 0, handlergid: 0, state: 3 })
  }
  return { desk, begin, mia, leo, tmplateid }
}
