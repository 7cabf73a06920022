/*
 * Names the value of the `evatset` setting without its empty case, and one entry of its `sattags`.
 */
import type { SettingValue } from '@/contract/settings'

export type Rating = NonNullable<SettingValue<'evatset'>>
export type Tag = NonNullable<Rating['sattags']>[number]
