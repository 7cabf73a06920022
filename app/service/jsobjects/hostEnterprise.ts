/*
 * Uploads a picture for the company card and tells the page the size limit when an upload fails
 * because of it.
 */
import { CARD_PICTURE_SIZE } from '@/contract/company'
import { ServiceError } from '@/contract/serviceError'
import { CARD_PICTURES, uploadPicked } from '../pickedUpload'
import { jsobject } from './handler'

export const hostEnterprise = jsobject('hostEnterprise', {
  async enterpriseuploadImage(caller) {
    try {
      return await uploadPicked(caller, CARD_PICTURES, { maxsize: CARD_PICTURE_SIZE })
    } catch (error) {
      const maxsize = error instanceof ServiceError ? error.details.maxsize : undefined
      // Only an error that carries a limit brings up the tip: 2097152 bytes read as 2048KB.
      if (typeof maxsize === 'number')
        caller.window.push('JSCompany.showErrorTip', `${Math.floor(maxsize / 1024)}KB`)
      throw error
    }
  },
})
