import { errorCodeAndData } from '../answers'
import { later } from '../operation'

export const hostWebApp = {
  post: later.called(errorCodeAndData()),
  appPreview: later.called(errorCodeAndData()),
  downQRCode: later.called(),
  downChatPage: later.called(),
}
