/*
 * Adds a site column to sessions; its default fills existing rows.
 */
import type { Migration } from '@/cloud/ground/store/store'

export const widgetMigrations: Migration[] = [
  { name: 'widgets-1', sql: "ALTER TABLE sessions ADD COLUMN site TEXT NOT NULL DEFAULT ''" },
]
