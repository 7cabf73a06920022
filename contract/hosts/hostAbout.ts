import { z } from 'zod'
import { bare } from '../answers'
import { called, sent } from '../operation'

/** The button's code: minimise, maximise or restore, close. */
export const windowStateCode = z.enum(['1', '2', '3'])
export type WindowStateCode = z.infer<typeof windowStateCode>

export interface AboutInfo {
  AppTitle: string
  Version: string
}

export const hostAbout = {
  ready: called({ answers: bare<AboutInfo>(), byHost: true }),
  setWindowState: sent({ takes: [windowStateCode], byHost: true }),
}
