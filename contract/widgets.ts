import { z } from 'zod'
import type { Flag } from './sharedConfig'
import { jsonRecord } from './storedText'

/** A plug-in stands on the company's own pages, a link leads to the chat page. */
export const widgetType = { plugin: 0, link: 1 } as const

export type WidgetType = (typeof widgetType)[keyof typeof widgetType]

/** A web chat widget as lists show it. */
export interface Widget {
  appid: string
  appname: string
  apptype: WidgetType
  /** 0: switched on. */
  state: number
  isdefault: Flag
}

/** A widget while it is configured. */
export interface WidgetSettings {
  appid: string
  appname: string
  apptype: WidgetType
  /** One JSON object for all pages that configure the widget; each changes its own members. */
  settings: string
  /** The company's own number, which its phone button calls. */
  companytel?: string
}

type Place = 'btnstyle' | 'pagepos' | 'showmode'
type Space = 'sidespace' | 'bottomspace'

/** How a widget looks and behaves. What ends in `_mobile` holds on phones, where `usedesktop` is 1. */
export interface AppearanceSettings
  extends
    Record<Place | `${Place}_mobile`, number>,
    /** In pixels; nothing while the field is empty. */
    Record<Space | `${Space}_mobile`, number | null> {
  /** Any colour that browsers know, as it was typed. */
  themecolor: string
  /** 1 to 5, a size of `windowSizes`. */
  winsize: number
  /** 1: phones have settings of their own. */
  usedesktop: Flag
  /** 1 to 6, a share of `phoneHeights`. */
  height_mobile: number
  sound: Flag
  preview: Flag
  keepstate: Flag
  autostart: Flag
  /** In seconds. */
  startdelay: number
  startonline: Flag
  /** Of the chat page, for each language, as JSON text. */
  title: string
}

/** A text above the conversation, for each language, as JSON text, and where it leads. */
export interface BulletinSettings {
  ntcvisible: Flag
  ntccontent: string
  ntcurl: string
}

/** The chat window on a computer: width and height in pixels. */
export const windowSizes = [
  [300, 440],
  [330, 500],
  [360, 560],
  [400, 620],
  [440, 680],
] as const

/** How much of a phone's screen the chat window takes, in percent. */
export const phoneHeights = [50, 60, 70, 80, 90, 100]

/** The languages for which widgets have texts, by their codes. */
export const widgetLanguages = [
  'cn',
  'big5',
  'en',
  'ja',
  'vi',
  'id',
  'th',
  'ru',
  'kr',
  'pt',
  'tr',
  'bn',
  'de',
] as const

export type WidgetTexts = Partial<Record<'default' | (typeof widgetLanguages)[number], string>>

export const widgetTexts = (json: unknown) => jsonRecord(json) as WidgetTexts

/** Pages send the type as text too. */
export const widgetTypeForm = z
  .union([z.literal([0, 1]), z.enum(['0', '1'])])
  .transform((type) => Number(type) as WidgetType)
