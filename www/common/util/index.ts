/*
 * Gathers the utility modules into one object: the members of values lie at its top, the rest in
 * groups, some merged from several modules.
 */
import * as searchengine from '@/contract/visits/searchEngines'
import * as array from './array'
import * as browser from './browser'
import * as common from './common'
import * as date from './date'
import * as duration from './duration'
import * as json from './json'
import * as messageTime from './messageTime'
import * as number from './number'
import * as object from './object'
import * as string from './string'
import * as url from './url'
import * as validate from './validate'
import * as values from './values'

/** The page library: general members, and the others in groups by subject. */
export const _util = {
  ...values,
  // The spread copies values once; this getter, placed after it, reads the current prop_equal at
  // each access.
  get prop_equal() {
    return values.prop_equal
  },
  string: { ...string, copy: common.copyTxt },
  number,
  array,
  object,
  json,
  date: { ...date, ...duration },
  browser,
  url,
  validate,
  searchengine,
  common: { ...common, ...messageTime },
}
