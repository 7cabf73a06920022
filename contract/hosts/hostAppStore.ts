import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { toolSettings, type InstalledApp } from '../appStore'
import { passed, passesOn } from '../passing'
import { jsonText, numeric, text } from '../schemas'

const right = 'k48'
const apptype = numeric.pipe(z.literal([1, 2]))
const appid = text(64, 1)
const account = {
  apptype,
  state: numeric.pipe(z.int().min(0).max(3)),
  appname: text(200, 1),
  settings: jsonText(toolSettings),
}
const kind = z.object({ apptype, subtype: numeric })

/** Apps of outside tools. Whoever chooses among them needs no right to change them. */
export const hostAppStore = {
  post: passesOn,
  get: passesOn,
  /** One entry for each tool with an app. */
  'get apptypes': passed({ answers: errorCodeAndData<{ list: { apptype: number; state: number }[] }>() }),
  'post apps': passed({ takes: [kind], answers: errorCodeAndData<{ list: InstalledApp[] }>(), right }),
  'post auth': passed({
    takes: [z.object(account)],
    answers: errorCodeAndData<{ model: InstalledApp }>(),
    right,
  }),
  'post update': passed({ takes: [z.object({ ...account, appid })], right }),
  'post unbind': passed({ takes: [z.object({ appid })], right }),
  'post unload': passed({ takes: [kind], right }),
}
