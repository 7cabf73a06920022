/*
 * Sends pictures, files and pasted files for the chat page: each handler obtains the files first,
 * then hands them to sendFiles with the receiver. A screenshot isn't sent but pushed back to the
 * page.
 */
import { cancelUpload, retryUpload, sendFiles } from '../chatFiles'
import { isPictureFile, keepPasted, PICTURES, pickFiles } from '../pickedUpload'
import { jsobject } from './handler'
import { uploadAttachment } from './hostWorkOrder'

export const hostChat = jsobject('hostChat', {
  async sendPhoto(caller, receiver) {
    await sendFiles(caller, await pickFiles(caller, PICTURES, true), receiver, isPictureFile)
  },

  async sendFile(caller, receiver) {
    await sendFiles(caller, await pickFiles(caller, '', true), receiver)
  },

  async sendPastedFile(caller, { files, ...receiver }) {
    // The pasted files are all kept before the first is sent, so if keeping one fails, none goes
    // out.
    const kept = await Promise.all(files.map((file) => keepPasted(caller, file)))
    await sendFiles(caller, kept, receiver)
  },

  async sendScreencut({ context, window }) {
    const picture = await context
      .shellWindow(window)
      ?.captureScreen()
      .catch(() => window.push('JSChat.onScreencutFailed'))
    if (picture) window.push('JSChat.onScreencutSuccess', picture)
  },

  workUploadFile: uploadAttachment,

  cancelUpload,
  retryUpload,
})
