import { passesOn } from '../passing'

export const hostAppStore = {
  post: passesOn,
  get: passesOn,
}
