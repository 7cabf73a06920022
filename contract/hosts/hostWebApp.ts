import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { called } from '../operation'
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

  /** Where a widget can be tried, and that address as a QR code. */
  appPreview: called({
    takes: [z.object({ appid })],
    answers: errorCodeAndData<{ url: string; base64: string }>(),
    right,
  }),
  /** Lets the agent save a text as a QR code. */
  downQRCode: called({
    takes: [z.object({ url: text(2_000, 1), size: z.int().min(50).max(2_000) })],
    right,
    byHost: true,
  }),
  /** Lets the agent save the page with which a widget's chat stands on the company's own server. */
  downChatPage: called({ takes: [z.object({ appid })], right, byHost: true }),
}
