/*
 * Answers the main window: the agent's own name, password and avatar, the settings, uploads,
 * downloads, the clipboard and the window itself. Changes to the agent go to the service first and
 * are then copied into the context. Uploads run through the shared upload functions, and each
 * handler shapes the outcome as its page call expects.
 */
import type { EditorPicture } from '@/contract/hosts/hostMain'
import type { GeneralSettings } from '@/contract/personalSettings'
import { ServiceError } from '@/contract/serviceError'
import { APPLICATION_NAME } from '../../application'
import { safeFileName, titledFileName } from '../fileName'
import { openAddress } from '../openAddress'
import { PICTURES, uploadKept, uploadPastedPicture, uploadPicked, uploadSound, VIDEOS } from '../pickedUpload'
import { saveFile } from '../saveFile'
import { requireWebAddress } from '../webAddress'
import { jsobject, noAnswer } from './handler'
import { setWindowState } from './hostAbout'

export const hostMain = jsobject('hostMain', {
  async changeName({ context }, name) {
    await context.callService('hostMain', 'changeName', [name])
    // Comes after the service call, so a name that the service refuses leaves the context as it
    // was.
    context.updateSignedIn({ name })
  },

  async changePassword({ context }, current, next) {
    await context.callService('hostMain', 'changePassword', [current, next])
    // The context holds the password too and has to follow the change, but only once the service
    // has accepted it.
    context.updateSignedIn({ password: next })
  },

  async changeAvatar(caller) {
    const picture = await uploadPicked(caller, PICTURES)
    // Nothing was picked, so the avatar stays and the page's entry point isn't called.
    if (!picture) return noAnswer
    await caller.context.callService('hostSelf', 'setAvatar', [picture.url])
    return picture.url
  },

  /** Language and automatic sign-in belong to this machine; the rest goes with the agent. */
  async getSettings({ context }) {
    const { language } = context.program.settings
    const settings = (await context.callService('hostMain', 'getSettings', [])) as GeneralSettings
    // The two local values stand after the spread, so they win over values of the same name from
    // the service.
    return { ...settings, language: language as GeneralSettings['language'], autologin: context.autoLogin }
  },

  async saveSettings({ context }, { language, autologin, ...others }) {
    if (language) context.program.settings.language = language
    // Compared with undefined because false is a real choice that must be stored.
    if (autologin !== undefined) context.setAutoLogin(autologin)
    // If the page sent nothing but language or autologin, the service isn't called.
    if (Object.keys(others).length) await context.callService('hostMain', 'saveSettings', [others])
    return true
  },

  // Upload failures become codes instead of errors: 0 with the url, 1 when nothing was picked, 2
  // with the size limit in bytes, 3 for any other failure.
  async editorUploadImage(caller, pasted): Promise<EditorPicture> {
    try {
      const picture = await (pasted ? uploadPastedPicture(caller, pasted) : uploadPicked(caller, PICTURES))
      return picture ? { code: 0, url: picture.url } : { code: 1 }
    } catch (error) {
      const maxsize = error instanceof ServiceError ? error.details.maxsize : undefined
      return typeof maxsize === 'number' ? { code: 2, maxsize } : { code: 3 }
    }
  },

  // The options are spread last, so a thumb given by the page replaces the 1.
  uploadImageAsync: (caller, options) => uploadPicked(caller, PICTURES, { thumb: 1, ...options }),
  uploadVideoAsync: (caller, options) => uploadPicked(caller, VIDEOS, { thumb: 1, ...options }),
  uploadVoiceAsync: uploadSound,
  uploadFileAsync: (caller) => uploadPicked(caller),

  async uploadVoiceFromBytes(caller, { bytes, name, playlength }) {
    // The bytes are kept as a file under the given name first, because uploadKept works on a kept
    // file. The playlength goes back to the page unchanged.
    const voice = await caller.context.program.server.keep(name, bytes)
    const { url } = await uploadKept(caller, voice)
    return { url, playlength }
  },

  remind({ context, window }, { tip, pop }) {
    const shown = context.shellWindow(window)
    // Tip and pop are independent: a call may notify, raise the window, do both or do neither.
    if (tip) shown?.notify(APPLICATION_NAME, tip)
    if (pop) shown?.bringToFront()
  },

  saveFile(caller, address, kind, name) {
    // Must come first: an address that is refused here throws before a file name is made or
    // anything is saved.
    requireWebAddress(address)
    return saveFile(caller, address, safeFileName(name, address, kind))
  },

  downLoad(caller, { url, name }) {
    requireWebAddress(url)
    return saveFile(caller, url, titledFileName(name, url))
  },

  copyContent: ({ context, window }, text) => context.shellWindow(window)?.copyText(text),
  copyImage({ context, window }, address) {
    requireWebAddress(address)
    context.shellWindow(window)?.copyImage(address)
  },

  openURL: ({ context }, address) => openAddress(context, address),
  setWindowState: ({ context, window }, code) => setWindowState(context.shellWindow(window), code),
  showAbout: ({ context }) => context.showAbout(),
  logout: ({ context }) => context.logout(),
  /** After a fatal error the agent signs in again, or not. */
  exit: ({ context }) => context.logout(),
})
