/*
 * Describes the tables of tags for customers and conversations and of evaluation types, each
 * sorted into groups, and the migration that creates them. The types serve typed queries and must
 * be kept in step with the SQL by hand.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface TagGroupTable {
  id: Generated<number>
  name: string
  /**
   * The column is REAL, so it can also hold a value between two others, such as 1.5 between 1 and
   * 2.
   */
  seq: number
}

export interface TagTable {
  id: Generated<number>
  name: string
  /** The tag's colour. */
  op: string
  /**
   * The id of the tag's group. The key is declared to delete the tags along with their group.
   */
  pid: number
  seq: number
}

export interface EvaluateTypeTable {
  id: Generated<number>
  name: string
  /**
   * The id of the group, but without a foreign key: the table itself doesn't tie a type to its
   * group.
   */
  pid: number
}

/** What conversations and customers are sorted by. */
export interface TagTables {
  customer_tag_groups: TagGroupTable
  customer_tags: TagTable
  session_tag_groups: TagGroupTable
  session_tags: TagTable
  evaluate_type_groups: TagGroupTable
  evaluate_types: EvaluateTypeTable
}

/**
 * Also creates the table of robots, which TagTables doesn't list.
 */
export const tagMigrations: Migration[] = [
  {
    name: 'directory-1',
    sql: `
      CREATE TABLE customer_tag_groups (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, seq REAL NOT NULL
      );
      CREATE TABLE customer_tags (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, op TEXT NOT NULL,
        pid INTEGER NOT NULL REFERENCES customer_tag_groups (id) ON DELETE CASCADE, seq REAL NOT NULL
      );
      CREATE TABLE session_tag_groups (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, seq REAL NOT NULL
      );
      CREATE TABLE session_tags (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, op TEXT NOT NULL,
        pid INTEGER NOT NULL REFERENCES session_tag_groups (id) ON DELETE CASCADE, seq REAL NOT NULL
      );
      CREATE TABLE robots (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, avatar TEXT NOT NULL DEFAULT ''
      );
      CREATE TABLE evaluate_type_groups (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, seq REAL NOT NULL
      );
      CREATE TABLE evaluate_types (
        id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, pid INTEGER NOT NULL
      );
    `,
  },
]
