/*
 * Hands an address from the page to the shared openAddress.
 */
import { openAddress } from '../openAddress'
import { jsobject } from './handler'

export const hostInteraction = jsobject('hostInteraction', {
  openURL: ({ context }, address) => openAddress(context, address),
})
