import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostWhatsApp = {
  post: later.called(errorCodeAndData()),
  get: later.called(errorCodeAndData()),
  importfile: later.called(errorCodeAndData()),
  contactsDownloadTemplate: later.sent(),
  whatsappExport: later.sent(),
}
