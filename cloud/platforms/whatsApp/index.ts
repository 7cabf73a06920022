/*
 * Joins the WhatsApp area together: its tables, its synchronisation job and the calls that pages
 * make. Most handlers only unpack the request and pass it to the functions for numbers, contacts
 * or templates. Template functions tell the open windows of a change themselves, whereas contact
 * functions do not, so the handlers here do it after them.
 */
import { accessway } from '@/contract/enums'
import { operationKind } from '@/contract/logs'
import { answers, type Area } from '../../area'
import { unbindAccount } from '@/cloud/channels/accounts/accounts'
import { recordOperation } from '@/cloud/company/facts/operations'
import { bindNumber, checkNumber, listNumbers, listSenders } from './accounts'
import { tellWindows } from './changes'
import { addContacts, changeContact, listContacts } from './contacts'
import { whatsAppMigrations } from './schema'
import {
  addTemplate,
  changeTemplate,
  deleteTemplate,
  listTemplates,
  syncTemplates,
  templateOf,
  templateSync,
} from './templates'

/** The company's WhatsApp numbers, the contacts it can write to, and the templates that it may send them. */
export const whatsApp: Area = {
  migrations: whatsAppMigrations,
  jobs: [templateSync],
  answers: [
    answers('hostWhatsApp', {
      'post getaccounts': ({ store }, query) => listNumbers(store, query),
      'post getappslim': ({ store }, query) => ({ apps: listSenders(store, query) }),
      'post getaccounthealth': (office, { appid }) => checkNumber(office, appid),
      'post auth': bindNumber,
      'post remove': (desk, { appid }) => unbindAccount(desk, desk.agent.id, accessway.whatsapp, appid),

      'post getfans': ({ store }, query) => listContacts(store, query),
      'post updatefansinfo'(office, contact) {
        // An unknown id throws here, so the windows are told only of a change that took place.
        changeContact(office, contact)
        tellWindows(office, 'contacts')
      },
      'post batchaddfans'(office, { tels }) {
        // Only the phone is passed on, so a contact that is already known keeps its nickname and
        // country.
        addContacts(
          office,
          tels.map((phone) => ({ phone })),
        )
        tellWindows(office, 'contacts')
      },
      'post batchimportfans'(office, { contacts }) {
        addContacts(office, contacts)
        tellWindows(office, 'contacts')
      },

      'post gettemps': ({ store }, query) => listTemplates(store, query),
      'post gettemp': ({ store }, { id }) => ({ model: templateOf(store, id) }),
      'post addtemp': addTemplate,
      'post edittemp': changeTemplate,
      'post deltemp': (office, { id }) => deleteTemplate(office, id),
      'post synctemps': (office, { platform }) => syncTemplates(office, platform),
    }),
    answers('hostSelf', {
      /** In a process of its own, like every export. */
      async exportWhatsAppContacts(desk, sheet) {
        // The export is recorded once the workbook is there, so one that fails leaves no record.
        const bytes = await desk.reader.runApart('exportWhatsAppContacts', sheet)
        recordOperation(desk, desk.agent.id, operationKind.exportCustomers)
        // The Buffer matters: toString on a plain Uint8Array ignores "base64" and gives the bytes
        // as numbers with commas.
        return Buffer.from(bytes).toString('base64')
      },
    }),
  ],
}
