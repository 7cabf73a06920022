import type { Area } from '../area'
import { settingMigrations } from './schema'

export const settings: Area = { migrations: settingMigrations }
