import { contentType } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { PICTURES, uploadPicked } from '../pickedUpload'
import { jsobject } from './handler'

export const hostLeave = jsobject('hostLeave', {
  /** The agent picks a picture, which becomes an answer or a note to what a visitor left. */
  async leaveSendImage(caller, { extra, ...reply }) {
    const { context, window } = caller
    try {
      const picture = await uploadPicked(caller, PICTURES, { thumb: 1 })
      if (!picture) return
      const { url, thumburl = '' } = picture
      const content = JSON.stringify({ url, thumburl, extra: JSON.stringify(extra) })
      await context.callService('hostLeave', 'leaveFastreplySend', [
        { ...reply, contenttype: contentType.img, content },
      ])
    } catch (error) {
      const { maxsize } = error instanceof ServiceError ? error.details : {}
      window.push('JSLeave.uploadFailed', Number(maxsize ?? 0))
    }
  },
})
