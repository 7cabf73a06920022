import type { Area } from '../../area'
import { dropLostFields, dropLostTags } from './lost'
import { flowMigrations } from './schema'

/** What dialogue flows and automations have in common: they are drawn, and name things that can go or change. */
export const flows: Area = {
  migrations: flowMigrations,
  records: {
    tagsDeleted: ({ store }) => dropLostTags(store),
    fieldsLost: ({ store }, { fields }) => dropLostFields(store, fields),
  },
}
