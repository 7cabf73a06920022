import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { later } from '../operation'
import { passed, passesOn } from '../passing'
import { flag, json, text } from '../schemas'
import { widgetTypeForm, type Widget, type WidgetSettings } from '../widgets'

const right = 'k46'
const appid = text(64, 1)
const appname = text(1_000, 1)

/** The company's web chat widgets. */
export const hostWebApp = {
  post: passesOn,
  'post list': passed({
    takes: [z.object({ apptype: z.union([z.literal(''), widgetTypeForm]) })],
    answers: errorCodeAndData<{ list: Widget[] }>(),
    right,
  }),
  'post create': passed({ takes: [z.object({ appname, apptype: widgetTypeForm })], right }),
  'post rename': passed({ takes: [z.object({ appid, appname })], right }),
  'post state': passed({ takes: [z.object({ appid, state: flag })], right }),
  'post delete': passed({ takes: [z.object({ appid })], right }),
  'post get': passed({
    takes: [z.object({ appid })],
    answers: errorCodeAndData<WidgetSettings>(),
    right,
  }),
  'post savesettings': passed({
    takes: [z.object({ appid, apptype: widgetTypeForm, settings: json })],
    right,
  }),

  appPreview: later.called(errorCodeAndData()),
  downQRCode: later.called(),
  downChatPage: later.called(),
}
