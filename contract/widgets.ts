import { z } from 'zod'
import type { Flag } from './sharedConfig'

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
}

/** Pages send the type as text too. */
export const widgetTypeForm = z
  .union([z.literal([0, 1]), z.enum(['0', '1'])])
  .transform((type) => Number(type) as WidgetType)
