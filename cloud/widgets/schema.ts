/*
 * Adds a text column to `sessions`; its default fills rows that already exist.
 */
import type { Migration } from '../store/store'

export const widgetMigrations: Migration[] = [
  { name: 'widgets-1', sql: "ALTER TABLE sessions ADD COLUMN site TEXT NOT NULL DEFAULT ''" },
]
