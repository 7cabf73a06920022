import { codeAndData, uploaded } from '../answers'
import { later } from '../operation'

export const hostEnterprise = {
  enterpriseReady: later.sent('last', codeAndData()),
  enterpriseUpdateEnterpriseInfo: later.sent(),
  saveEnterprisecard: later.sent(),
  enterpriseuploadImage: later.called(uploaded()),
}
