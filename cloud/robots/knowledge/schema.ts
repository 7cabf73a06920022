import type { Generated } from 'kysely'
import type { LearnStatus } from '@/contract/knowledge'
import type { NamedBase } from '@/contract/robots'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

interface BaseTable {
  id: Generated<number>
  name: string
  btype: NamedBase['btype']
  updateby: number
  updatetime: string
  /** Grows with every change of what the base holds: whoever keeps something made from it sees that it is old. */
  revision: Generated<number>
}

/** What all that a base holds has in common. */
interface Learnt {
  id: Generated<number>
  /** Its knowledge base. */
  rbid: number
  status: LearnStatus
  /** 0 in use, 1 switched off. */
  state: Generated<Flag>
  /** When it was last begun to be learnt. */
  learntime: string
}

interface FaqTable extends Learnt {
  question: string
  /** Other ways to ask the same: a list of texts as JSON text. */
  similars: string
  /** A list of `FaqAnswer` as JSON text. */
  answer: string
  createtime: string
  updatetime: string
}

interface FileColumns extends Learnt {
  displayname: string
  /** In bytes. */
  length: number
  uploadtime: string
}

interface DocumentTable extends FileColumns {
  /** How it was cut: `ChunkSettings` as JSON text. */
  chunksettings: string
  /** Tells the same content under another name. */
  hash: string
  /** The file itself, last, so that lists needn't read it. */
  content: Buffer
}

interface ChunkTable {
  id: Generated<number>
  /** Its document. */
  rdocid: number
  /** From 1. */
  seq: number
  content: string
}

interface SheetTable extends FileColumns {
  /** The titles of the columns: a list of texts as JSON text. */
  headers: string
}

interface RowTable {
  id: Generated<number>
  /** Its table. */
  rtid: number
  /** The cells in the order of the headers: a list of texts as JSON text. */
  rowdata: string
}

export interface KnowledgeTables {
  knowledge_bases: BaseTable
  faqs: FaqTable
  knowledge_documents: DocumentTable
  document_chunks: ChunkTable
  knowledge_tables: SheetTable
  table_rows: RowTable
}

export const knowledgeMigrations: Migration[] = [
  {
    name: 'knowledge-1',
    sql: `
      CREATE TABLE knowledge_bases (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        name TEXT NOT NULL,
        btype INTEGER NOT NULL,
        updateby INTEGER NOT NULL,
        updatetime TEXT NOT NULL,
        revision INTEGER NOT NULL DEFAULT 0
      );
      CREATE TABLE faqs (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        rbid INTEGER NOT NULL REFERENCES knowledge_bases ON DELETE CASCADE,
        status INTEGER NOT NULL,
        state INTEGER NOT NULL DEFAULT 0,
        learntime TEXT NOT NULL,
        question TEXT NOT NULL,
        similars TEXT NOT NULL,
        answer TEXT NOT NULL,
        createtime TEXT NOT NULL,
        updatetime TEXT NOT NULL
      );
      CREATE INDEX faqs_of_base ON faqs (rbid, state);
      CREATE INDEX faqs_by_question ON faqs (rbid, question);
      CREATE TABLE knowledge_documents (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        rbid INTEGER NOT NULL REFERENCES knowledge_bases ON DELETE CASCADE,
        status INTEGER NOT NULL,
        state INTEGER NOT NULL DEFAULT 0,
        learntime TEXT NOT NULL,
        displayname TEXT NOT NULL,
        length INTEGER NOT NULL,
        uploadtime TEXT NOT NULL,
        chunksettings TEXT NOT NULL,
        hash TEXT NOT NULL,
        content BLOB NOT NULL
      );
      CREATE INDEX documents_of_base ON knowledge_documents (rbid, state);
      CREATE TABLE document_chunks (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        rdocid INTEGER NOT NULL REFERENCES knowledge_documents ON DELETE CASCADE,
        seq INTEGER NOT NULL,
        content TEXT NOT NULL
      );
      CREATE INDEX chunks_of_document ON document_chunks (rdocid, seq);
      CREATE TABLE knowledge_tables (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        rbid INTEGER NOT NULL REFERENCES knowledge_bases ON DELETE CASCADE,
        status INTEGER NOT NULL,
        state INTEGER NOT NULL DEFAULT 0,
        learntime TEXT NOT NULL,
        displayname TEXT NOT NULL,
        length INTEGER NOT NULL,
        uploadtime TEXT NOT NULL,
        headers TEXT NOT NULL
      );
      CREATE INDEX tables_of_base ON knowledge_tables (rbid, state);
      CREATE TABLE table_rows (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        rtid INTEGER NOT NULL REFERENCES knowledge_tables ON DELETE CASCADE,
        rowdata TEXT NOT NULL
      );
      CREATE INDEX rows_of_table ON table_rows (rtid);
    `,
  },
  {
    name: 'knowledge-2',
    sql: `
      CREATE TABLE document_problems (
        rdocid INTEGER PRIMARY KEY REFERENCES knowledge_documents ON DELETE CASCADE,
        reason TEXT NOT NULL
      );
    `,
  },
  {
    // Documents are cut into paragraphs since, and read letter by letter as they would be typed.
    name: 'knowledge-3',
    sql: `
      INSERT INTO jobs (kind, about, data, due, createtime)
        SELECT 'knowledge.cutAnew', '', json_quote(id), 0, 0 FROM knowledge_documents;
    `,
  },
  {
    // Documents that were learnt before tell it too, once they are read again.
    name: 'knowledge-4',
    sql: `
      ALTER TABLE document_problems ADD COLUMN pictures INTEGER NOT NULL DEFAULT 0;
      INSERT INTO jobs (kind, about, data, due, createtime)
        SELECT 'knowledge.cutAnew', '', json_quote(id), 0, 0 FROM knowledge_documents;
    `,
  },
  {
    // Each line of a price list is a passage since. What older steps have ordered and nobody has done yet is done with it.
    name: 'knowledge-5',
    sql: `
      DELETE FROM jobs WHERE kind = 'knowledge.cutAnew' AND outcome = '';
      INSERT INTO jobs (kind, about, data, due, createtime)
        SELECT 'knowledge.cutAnew', '', json_quote(id), 0, 0 FROM knowledge_documents;
    `,
  },
]
