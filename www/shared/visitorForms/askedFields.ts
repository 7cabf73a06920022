import { choicesIn } from '@/contract/settings/customers'
import type { SettingValue } from '@/contract/settings'
import type { AskedField } from '@/contract/visitorLink'
import { fieldName } from '@/www/shared/config/lookups'

const CHOICE = 3

/** What forms for visitors can ask for: the customer fields that are shown, as they are now. */
export const askableFields = (fields: SettingValue<'customerfields'>): AskedField[] =>
  fields
    .filter(({ display }) => display)
    .map((field) => ({
      key: field.field,
      title: fieldName(field),
      kind: field.kind,
      must: false,
      items: field.kind < CHOICE ? [] : choicesIn(field.fdata),
    }))
