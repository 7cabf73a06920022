import { z } from 'zod'
import { flag, id, text } from './schemas'
import { canSave, isSetting, settings, type SettingName } from './settings'

/**
 * Settings are read and saved by name through many operations, which all take these records. The service asks for the
 * right of each setting, so that the right for one screen never opens those of another.
 */
const namedOne = <const Names extends readonly [SettingName, ...SettingName[]]>(names: Names) =>
  z.object({
    paramname: z.enum(names),
    /** Whose it is, where it isn't the company's. */
    op: id.or(z.literal('')).optional(),
  })

/** A setting that a page saves; text that its declaration can't read is refused. */
const savedOne = <const Names extends readonly [SettingName, ...SettingName[]]>(names: Names) =>
  namedOne(names)
    .extend({ paramvalue: text(200_000).or(flag).transform(String), lng: text(16).default('none') })
    .refine(({ paramname, paramvalue }) => canSave(paramname, paramvalue))

const names = Object.keys(settings).filter(isSetting) as [SettingName, ...SettingName[]]

export const wantedSetting = namedOne(names)
export type WantedSetting = z.output<typeof wantedSetting>
export const wantedSettings = z.array(wantedSetting).max(50)

export const savedSetting = savedOne(names)
export type SavedSetting = z.output<typeof savedSetting>
export const savedSettings = z.array(savedSetting).min(1).max(10)

/** The replies that an agent settles alone. */
export const savedReplies = z.array(savedOne(['oautoreply', 'oleavereply'])).max(2)
