import type { Id } from '../sharedConfig'
import { channelAccounts } from './channelAccounts'
import { company } from './company'
import { customers } from './customers'
import { dialogueRules } from './dialogueRules'
import { distribution } from './distribution'
import { extendedFunctions } from './extendedFunctions'
import { personal } from './personal'
import { protection } from './protection'
import { robots } from './robots'
import { isWhole, readText, textOf, type Setting } from './setting'
import { visitorForms } from './visitorForms'

/**
 * Every setting by its fixed name: form, default and right stand where it is declared, and pages and service read it
 * with the same functions.
 */
const ofCompany = {
  ...company,
  ...customers,
  ...dialogueRules,
  ...distribution,
  ...extendedFunctions,
  ...protection,
  ...visitorForms,
}
/** These stand once for each agent, AI employee or account of a channel. */
const ofOne = { ...channelAccounts, ...personal, ...robots }
export const settings = { ...ofCompany, ...ofOne }

export type SettingName = keyof typeof settings
type Read<S> = S extends Setting<infer Value, infer Preset> ? Value | Preset : never
/** The value that holds: the stored one or the default; undefined only where there is no default. */
export type SettingValue<Name extends SettingName> = Read<(typeof settings)[Name]>
/** Whose setting it is: nobody's where it is the company's. */
export type OwnerOf<Name> = Name extends keyof typeof ofCompany ? [] : [owner: Id]

export const isSetting = (name: string): name is SettingName => Object.hasOwn(settings, name)
export const isOfCompany = (name: SettingName): boolean => Object.hasOwn(ofCompany, name)

/** One row of settings, as pages and service exchange it. */
export interface SystemSettingRecord {
  paramname: string
  paramvalue: string
  lng: string
  /** Whose it is, where it isn't the company's. */
  op?: Id
}

/** Whether a page may save the text. */
export const canSave = (name: SettingName, text: string): boolean => isWhole(settings[name], text)

/** The value that a text holds, or the default where it can't be read. */
export function settingValue<Name extends SettingName>(
  name: Name,
  text: string | undefined,
): SettingValue<Name> {
  const declared: Setting = settings[name]
  return ((text === undefined ? undefined : readText(declared, text)) ??
    declared.preset) as SettingValue<Name>
}

/** The value of a setting in an answer of the service: `settingIn(records, 'cmundo').timespan`. */
export const settingIn = <Name extends SettingName>(
  records: readonly Pick<SystemSettingRecord, 'paramname' | 'paramvalue'>[],
  name: Name,
): SettingValue<Name> => settingValue(name, records.find(({ paramname }) => paramname === name)?.paramvalue)

/** The text in which a value is stored. */
export const settingText = <Name extends SettingName>(
  name: Name,
  value: NonNullable<SettingValue<Name>>,
): string => textOf(settings[name], value)

/** The record that a page saves: `settingRecord('cmundo', { enable: 1, timespan: 5 })`. */
export const settingRecord = <Name extends SettingName>(
  name: Name,
  value: NonNullable<SettingValue<Name>>,
  ...[op]: OwnerOf<Name>
) => ({ paramname: name, paramvalue: settingText(name, value), lng: 'none', ...(op !== undefined && { op }) })
