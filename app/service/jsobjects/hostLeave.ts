/*
 * Uploads pasted or picked pictures and sends them one after another as replies.
 */
import { contentType } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { uploadPicture } from '../pickedUpload'
import { jsobject } from './handler'

export const hostLeave = jsobject('hostLeave', {
  /** Pictures become answers or notes to what a visitor left. */
  async leaveSendImage(caller, { extra, ...reply }, pasted) {
    const { context, window } = caller
    try {
      // Without pasted files, the single undefined gives one round with no file at hand.
      for (const file of pasted ?? [undefined]) {
        const picture = await uploadPicture(caller, file)
        // A round without a picture ends the loop; what was sent before it stays sent.
        if (!picture) return
        const { url, thumburl = '' } = picture
        const content = JSON.stringify({ url, thumburl, extra: JSON.stringify(extra) })
        await context.callService('hostLeave', 'leaveFastreplySend', [
          { ...reply, contenttype: contentType.img, content },
        ])
      }
    } catch (error) {
      const { maxsize } = error instanceof ServiceError ? error.details : {}
      // A failure without a size limit is reported as 0.
      window.push('JSLeave.uploadFailed', Number(maxsize ?? 0))
    }
  },
})
