import { errorCodeAndData } from '../answers'
import { passed, passesOn } from '../passing'
import type { QuickButtonPage } from '../quickReplies'

export const hostAutomation = {
  post: passesOn,
  get: passesOn,
  'post quickbutton:litelist': passed({ answers: errorCodeAndData<QuickButtonPage>(), right: 'k44' }),
}
