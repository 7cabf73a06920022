import { qrCode } from '@/programs/qrCode'
import { jsobject } from './handler'

export const hostWebApp = jsobject('hostWebApp', {
  async downQRCode({ context, window }, { url, size }) {
    context.shellWindow(window)?.saveFile(await qrCode(url, size), 'qrcode.png')
  },

  async downChatPage({ context, window }, { appid }) {
    const markup = (await context.callService('hostSelf', 'writeChatPage', [appid])) as string
    const bytes = Buffer.from(markup).toString('base64')
    context.shellWindow(window)?.saveFile(`data:text/html;base64,${bytes}`, 'chat.html')
  },
})
