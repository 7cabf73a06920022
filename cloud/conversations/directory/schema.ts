/*
 * Describes the tables for tags, ratings and robots once as row types for Kysely and once as the
 * SQL that creates them. The types check queries at compile time only and nothing compares them
 * with the SQL, so a changed column needs both an edited type and a migration.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

/**
 * Serves three tables at once: a column added here is promised for the groups of customer tags,
 * session tags and ratings alike.
 */
export interface TagGroupTable {
  id: Generated<number>
  name: string
  seq: number
}

export interface TagTable {
  id: Generated<number>
  name: string
  /** The tag's colour. */
  op: string
  /**
   * The group's id. Deleting a group deletes its tags too through ON DELETE CASCADE, as far as
   * SQLite enforces foreign keys.
   */
  pid: number
  seq: number
}

export interface RobotTable {
  id: Generated<number>
  name: string
  avatar: Generated<string>
  signature: Generated<string>
  state: Generated<0 | 1>
  /** Ids of knowledge bases, joined by ",". */
  baserefs: Generated<string>
  flowrefs: Generated<string>
  updateby: Generated<number>
  updatetime: Generated<string>
  /** Set by the database: when the first change was made. */
  createtime: Generated<string>
}

export interface EvaluateTypeTable {
  id: Generated<number>
  name: string
  /**
   * Has no REFERENCES in the SQL, so the database itself does not tie a rating to an existing
   * group.
   */
  pid: number
}

/** What conversations and customers are sorted by: tags, ratings, and the robots that take part. */
export interface DirectoryTables {
  customer_tag_groups: TagGroupTable
  customer_tags: TagTable
  session_tag_groups: TagGroupTable
  session_tags: TagTable
  robots: RobotTable
  evaluate_type_groups: TagGroupTable
  evaluate_types: EvaluateTypeTable
}

/**
 * AUTOINCREMENT keeps the id of a deleted row from being given out again.
 */
export const directoryMigrations: Migration[] = [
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
