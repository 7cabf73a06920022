/*
 * Converts the fields of a consulting form between their stored shape and the one used for
 * editing: `name` becomes `key`, and a `must` of 1 or 0 becomes a boolean.
 */
import type { SettingValue } from '@/contract/settings'
import type { AskedField } from '@/contract/visitorLink'

export type Form = NonNullable<SettingValue<'ccollectform'>>

export const askedIn = ({ fields }: Form): AskedField[] =>
  fields.map(({ name, must, ...field }) => ({ ...field, key: name, must: must === 1 }))

export const storedFields = (fields: readonly AskedField[]): Form['fields'] =>
  fields.map(({ key, title, kind, must, items }) => ({
    kind: kind as Form['fields'][number]['kind'],
    name: key,
    title,
    must: must ? 1 : 0,
    items,
  }))
