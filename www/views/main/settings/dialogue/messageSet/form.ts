/*
 * Translates the leave-message form between its stored shape and the one that visitors' forms use.
 * `field` and `name` become `key` and `title` and back again.
 */
import type { SettingValue } from '@/contract/settings'
import type { AskedField, LeaveForm } from '@/contract/visitorLink'

export type Form = NonNullable<SettingValue<'lmform'>>

/**
 * Only a stored `must` of 1 makes a field required; any other value reads as false.
 */
export const askedIn = ({ fields }: Form): AskedField[] =>
  fields.map(({ field, name, kind, must, items }) => ({
    key: field,
    title: name,
    kind,
    must: must === 1,
    items,
  }))

/**
 * The reverse of `askedIn`: a required field is stored as 1, any other as 0, and the order of the
 * fields is kept.
 */
export const storedFields = (fields: readonly AskedField[]): Form['fields'] =>
  fields.map(({ key, title, kind, must, items }) => ({
    kind: kind as Form['fields'][number]['kind'],
    field: key,
    name: title,
    must: must ? 1 : 0,
    items,
  }))

/** The form as visitors get it; previews show the default text alone. */
export const shownForm = (form: Form): LeaveForm => ({
  tip: form.tip.default,
  fields: askedIn(form),
  pictures: form.upload === 1,
})
