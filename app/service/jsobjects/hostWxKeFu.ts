import { qrCode } from '@/programs/qrCode'
import { jsobject } from './handler'

const SHOWN_SIZE = 300

export const hostWxKeFu = jsobject('hostWxKeFu', {
  wxKeFuCreateQRCode: (_caller, text) => qrCode(text, SHOWN_SIZE),

  async wxKeFuDownQRCode({ context, window }, { url, size }) {
    const shell = context.shellWindow(window)
    shell?.saveFile(await qrCode(url, size), 'qrcode.png')
    return { success: !!shell }
  },
})
