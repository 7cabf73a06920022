import { errorCodeAndData } from '../answers'
import { later } from '../operation'
import { passesOn } from '../passing'

export const hostWebApp = {
  post: passesOn,
  appPreview: later.called(errorCodeAndData()),
  downQRCode: later.called(),
  downChatPage: later.called(),
}
