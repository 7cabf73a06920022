import { bareCode, codeAndData, codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'
import { miniProgramMaterials } from './materials'

export const hostWeapp = {
  weappGetList: later.sent('last', codeAndFields(1)),
  weappAuthUrl: later.called(codeAndData(1)),
  weappBind: later.called(codeAndData(1)),
  updateWeapp: later.called(codeOnly(1)),
  unbindWeapp: later.sent('last', codeOnly(1)),
  downloadWeAppSDK: later.sent('JSWeChatApplet.downloadSuccess', bareCode(1)),
  weappThirdAuth: later.called(codeAndData()),

  ...miniProgramMaterials,
}
