/*
 * Uploads a picture for a quick button.
 */
import { PICTURES, uploadPicked } from '../pickedUpload'
import { jsobject } from './handler'

export const hostQuickButton = jsobject('hostQuickButton', {
  async uploadImage(caller, options) {
    const file = await uploadPicked(caller, PICTURES, options)
    // The page reads displayname as name and name as savename; a cancelled pick passes through.
    return file && { ...file, name: file.displayname, savename: file.name }
  },
})
