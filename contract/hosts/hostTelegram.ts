import { codeAndData } from '../answers'
import { later } from '../operation'
import { passesOn } from '../passing'

export const hostTelegram = {
  post: passesOn,
  get: passesOn,
  getSystemSettings: later.called(codeAndData()),
  saveSystemSettings: later.called(codeAndData()),
}
