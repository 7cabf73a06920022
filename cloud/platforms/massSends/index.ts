/*
 * Ties the requests for mass sending to the tasks, the job that sends them and the tables they
 * need. Unbinding an account goes to cancelTasksFrom. A test message makes no task: it is checked
 * and brought to its one phone within the request.
 */
import { randomUUID } from 'node:crypto'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { bring, letterFor } from './delivery'
import { massSendMigrations } from './schema'
import { massSending } from './sending'
import { addTask, cancelTask, cancelTasksFrom, changeTask, deleteTask, listMembers, listTasks } from './tasks'

/** One WhatsApp template to many contacts, at once or at a set time. */
export const massSends: Area = {
  migrations: massSendMigrations,
  jobs: [massSending],
  records: { accountUnbound: cancelTasksFrom },
  answers: [
    answers('hostWhatsApp', {
      'post masslist': ({ store }, query) => listTasks(store, query),
      'post memberslist': ({ store }, query) => listMembers(store, query),
      'post addmass': (desk, task) => void addTask(desk, desk.agent.id, task),
      'post editmass': changeTask,
      'post cancelmass': (office, { id }) => cancelTask(office, id),
      'post delmass': (office, { id }) => deleteTask(office, id),
      'post sendtest'(office, { phone, code, mass }) {
        // Drops the plus sign: '+44' and '7700900009' give 447700900009.
        const number = code.slice(1) + phone
        const letter = letterFor(office.store, mass.appid, mass.content)
        // A letter that can't go out is text already, namely the reason. Otherwise bring tells why
        // it failed, or gives empty text on success. The new id for each test lets the same phone
        // get several.
        const reason =
          typeof letter === 'string' ? letter : bring(office, letter, number, `test-${randomUUID()}`)
        if (reason) throw new ServiceError('error', { reason })
      },
    }),
  ],
}
