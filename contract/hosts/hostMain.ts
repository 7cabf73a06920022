import { z } from 'zod'
import { bare, codeAndData, codeOnly, errorCodeAndData } from '../answers'
import type { NoticePage } from '../notices'
import { called, sent } from '../operation'
import {
  accountCard,
  generalSettings,
  systemSettingRecord,
  type GeneralSettings,
  type PersonalAutoReply,
} from '../personalSettings'
import { code, count, id, text, url } from '../schemas'
import type { SharedConfig } from '../sharedConfig'
import { windowStateCode } from './hostAbout'

export interface EditorPicture {
  /** 0 uploaded, 2 larger than `maxsize`, 3 or 4 failed, 1 nothing chosen. */
  code: number
  url?: string
  maxsize?: number
}

export const hostMain = {
  getInitConifg: called({ answers: bare<Partial<SharedConfig>>() }),
  ready: sent({ takes: [z.object({})] }),

  changeStatus: sent({ takes: [code, code] }),
  updateOperatorInfo: called({ takes: [accountCard], answers: codeOnly() }),
  changeName: sent({ callback: 'first', takes: [text(50, 1)], answers: codeOnly() }),
  changePassword: sent({ callback: 'first', takes: [text(64), text(64)], answers: codeOnly() }),
  changeAvatar: sent({ callback: 'last', answers: bare<string>(), byHost: true }),

  getSettings: called({ answers: bare<GeneralSettings>() }),
  saveSettings: called({ takes: [generalSettings.partial()], answers: bare<boolean>(false) }),
  loadPersonalAutoReply: sent({ callback: 'last', answers: codeAndData<PersonalAutoReply>() }),
  updatePersonalAutoReply: called({ takes: [z.array(systemSettingRecord).max(2)], answers: codeOnly() }),

  loadNotifyData: sent({
    callback: 'last',
    takes: [z.object({ cursor: count, size: z.int().min(1).max(100) })],
    answers: errorCodeAndData<NoticePage>(),
  }),
  notifyMarkSingleRead: sent({ takes: [z.object({ id })] }),
  notifyMarkAllRead: sent({ callback: 'last', answers: errorCodeAndData<null>() }),

  editorUploadImage: called({ answers: bare<EditorPicture>({ code: 4 }), byHost: true }),
  remind: sent({
    takes: [z.object({ tip: text(2_000).optional(), pop: z.literal(1).optional() })],
    byHost: true,
  }),
  saveFile: sent({ takes: [url, code, text(255)], byHost: true }),
  openURL: sent({ takes: [url], byHost: true }),
  setWindowState: sent({ takes: [windowStateCode], byHost: true }),
  showAbout: sent({ byHost: true }),
  logout: sent({ byHost: true }),
  exit: sent({ byHost: true }),
}
