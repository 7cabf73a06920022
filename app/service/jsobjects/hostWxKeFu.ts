/*
 * Makes QR codes, either shown at a fixed size or saved at the size the page asks for.
 */
import { qrCode } from '@/programs/qrCode'
import { saveFile } from '../saveFile'
import { jsobject } from './handler'

const SHOWN_SIZE = 300

export const hostWxKeFu = jsobject('hostWxKeFu', {
  wxKeFuCreateQRCode: (_caller, text) => qrCode(text, SHOWN_SIZE),

  async wxKeFuDownQRCode(caller, { url, size }) {
    // A cancelled dialog passes through as noAnswer.
    return (await saveFile(caller, await qrCode(url, size), 'qrcode.png')) ?? { success: true }
  },
})
