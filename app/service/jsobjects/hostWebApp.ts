/*
 * Saves a QR code as a picture, and a chat page that the service writes for an appid as an HTML
 * file.
 */
import { qrCode } from '@/programs/qrCode'
import { saveFile } from '../saveFile'
import { jsobject } from './handler'

export const hostWebApp = jsobject('hostWebApp', {
  async downQRCode(caller, { url, size }) {
    return saveFile(caller, await qrCode(url, size), 'qrcode.png')
  },

  async downChatPage(caller, { appid }) {
    const markup = (await caller.context.callService('hostSelf', 'writeChatPage', [appid])) as string
    // Buffer encodes the markup as UTF-8 before base64.
    return saveFile(caller, `data:text/html;base64,${Buffer.from(markup).toString('base64')}`, 'chat.html')
  },
})
