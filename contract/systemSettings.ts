import { z } from 'zod'
import { flag, text } from './schemas'

/**
 * The company's settings are read and saved by name. Each operation takes the names of its own pages only, so that
 * the right for one page never opens the settings of another.
 */
const settingsNamed = <const Names extends readonly [string, ...string[]]>(names: Names) => ({
  wanted: z.array(z.object({ paramname: z.enum(names) })).max(names.length),
  record: z.object({
    paramname: z.enum(names),
    paramvalue: text(200_000).or(flag).transform(String),
    lng: text(16).default('none'),
  }),
})

export const extendedFunctions = settingsNamed([
  'tsprovider',
  'lngdetect',
  'cwebfeatures',
  'cmundo',
  'cmpredict',
  'cmfastsave',
  'sensvenable',
  'sensoenable',
])

export const customerSettings = settingsNamed([
  'customerfields',
  'customerccenable',
  'customerallotprotect',
  'customerallottype',
  'customerallotops',
])

export const dockingSettings = settingsNamed(['dasecretenable', 'dasecret', 'dapages'])
/** The access key is made by the service, never saved by a page. */
export const savedDockingSettings = settingsNamed(['dasecretenable', 'dapages'])
