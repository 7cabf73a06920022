import { passesOn } from '../passing'

export const hostChannels = {
  post: passesOn,
  get: passesOn,
}
