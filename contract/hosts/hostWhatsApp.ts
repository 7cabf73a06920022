import { errorCodeAndData } from '../answers'
import { later } from '../operation'
import { passesOn } from '../passing'

export const hostWhatsApp = {
  post: passesOn,
  get: passesOn,
  importfile: later.called(errorCodeAndData()),
  contactsDownloadTemplate: later.sent(),
  whatsappExport: later.sent(),
}
