/*
 * Hands an address from the page to the shared openAddress.
 */
import { openAddress } from '../openAddress'
import { jsobject } from './handler'

export const hostRobotFlow = jsobject('hostRobotFlow', {
  openURL: ({ context }, address) => openAddress(context, address),
})
