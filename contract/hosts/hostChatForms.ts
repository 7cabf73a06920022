import { codeAndData, codeAndFields, codeOnly } from '../answers'
import { later } from '../operation'

export const hostChatForms = {
  chatFormsInit: later.sent('JSChatForms.initCallback', codeAndFields(1)),
  chatFormsSaveSettings: later.sent('JSChatForms.saveCallback', codeOnly(1)),
  getParameter: later.sent('JSChatForms.getFieldCallBack', codeAndData(1)),
}
