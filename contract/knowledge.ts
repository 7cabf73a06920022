import { z } from 'zod'
import { codeAndData, codeAndFields, type AnswerForm, type CodeAndData, type CodeAndFields } from './answers'
import type { NamedBase } from './robots'
import { flag, jsonText, numeric, text, url } from './schemas'
import type { Flag } from './sharedConfig'
import { isWebAddress } from './storedText'

/** AI employees answer from this knowledge base, so it can't be deleted. */
export const BASE_IN_USE = 1060

/** Only a large model could word this anew, and the company has connected none. */
export const NO_MODEL = 1047

/** A store of what AI employees answer from. */
export interface KnowledgeBase extends NamedBase {
  /** How many AI employees use it. */
  quote: number
  updateby: number
  updatetime: string
}

export const baseName = text(20, 1)

/** How far something is learnt: on its way, done, or not understood. */
export const learnStatus = { learning: 0, learnt: 1, failed: 2 } as const
export type LearnStatus = (typeof learnStatus)[keyof typeof learnStatus]

/** What the entries of all kinds of bases have in common. */
export interface Learnt {
  id: number
  /** Its knowledge base. */
  rbid: number
  status: LearnStatus
  /** 0 in use, 1 switched off. */
  state: Flag
  /** When it was last begun to be learnt. */
  learntime: string
}

/** Similar questions of one entry, typed and generated. */
export const MOST_SIMILARS = 10
export const MOST_ANSWERS = 5
export const LONGEST_QUESTION = 140
export const LONGEST_ANSWER = 1_000

/** One of the answers to a question: plain text (0), markup (1) or a picture (2). A visitor gets any of them. */
export const faqAnswer = z.discriminatedUnion('contenttype', [
  z.object({ contenttype: z.literal('0'), content: text(LONGEST_ANSWER, 1) }),
  z.object({ contenttype: z.literal('1'), content: text(100_000, 1) }),
  z.object({ contenttype: z.literal('2'), url: url.refine(isWebAddress), thumburl: url }),
])
export type FaqAnswer = z.infer<typeof faqAnswer>

const question = text(LONGEST_QUESTION, 1)

export const faqContent = z.object({
  question,
  similars: z.array(question).max(MOST_SIMILARS),
  answer: z.array(faqAnswer).min(1).max(MOST_ANSWERS),
})
export type FaqContent = z.infer<typeof faqContent>

export const faqForm = z.object({
  rbid: numeric,
  question,
  similars: jsonText(faqContent.shape.similars),
  answer: jsonText(faqContent.shape.answer, text(600_000)),
})

export interface Faq extends Learnt {
  question: string
  /** A list of texts as JSON text. */
  similars: string
  /** A list of `FaqAnswer` as JSON text. */
  answer: string
  createtime: string
  updatetime: string
}

export interface LearntFile extends Learnt {
  displayname: string
  /** As it is shown. */
  filesize: string
  uploadtime: string
}

export interface KnowledgeDocument extends LearntFile {
  /** `ChunkSettings` as JSON text. */
  chunksettings: string
  /** Why it couldn't be learnt. */
  reason: FileProblem | null
  /** How many pages are pictures, whose words it lacks; nothing where all could be read. */
  pictures: number | null
}

export interface KnowledgeTable extends LearntFile {
  /** The titles of the columns: a list of texts as JSON text. */
  headers: string
}

const digit = <Value extends 0 | 1>(...values: Value[]) => numeric.pipe(z.literal(values))

/** How a document is cleaned and cut into pieces; empty numbers mean the usual ones. */
export const chunkSettings = z.object({
  /** 0: everything by itself. */
  mode: digit(0, 1),
  removewhitespace: digit(0, 1).optional(),
  removeheadersfooters: digit(0, 1).optional(),
  /** At line breaks (0) or at delimiters (1); only these need what follows. */
  segmentmethod: digit(0, 1).optional(),
  /** The usual delimiters (0), or some of the agent's own (1), which are left out of the pieces. */
  delimitertype: digit(0, 1).optional(),
  /** A list of texts as JSON text. */
  delimiter: text(20_000).optional(),
  /** 0: pieces are put together up to the greatest length. */
  segmentmerge: digit(0, 1).optional(),
  maxsegmentlength: z.union([z.number(), text(10)]).optional(),
  /** In percent. */
  overlappercent: z.union([z.number(), text(10)]).optional(),
})
export type ChunkSettings = z.output<typeof chunkSettings>

export const usualDelimiters = ['……', '。', '.', '！', '!', '？', '?'] as const

/** Names of documents and tables. */
export const fileName = text(80, 1)
/** In bytes. */
export const LARGEST_FILE = 2 * 1024 * 1024
export const MOST_ROWS = 5_000
export const MOST_COLUMNS = 10

export const pageRequest = z.object({
  rbid: numeric,
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(100)),
})
/** Without a state (-1) all. */
export const listRequest = pageRequest.extend({ state: numeric.pipe(z.literal([-1, 0, 1])) })
export const searched = text(200)

export interface ListPage<Row> {
  list: Row[]
  count: number
  page: number
  size: number
}

/** What the pages of all kinds of bases send for the ticked rows, as JSON text. */
export const someStates = z.object({
  ids: jsonText(z.array(z.object({ id: numeric, state: flag })).max(1_000)),
})
export const someIds = z.object({ ids: jsonText(z.array(numeric).max(1_000)) })

/** A picked file that waits with the host until an operation names it. */
export interface WaitingFile {
  name: string
  savename: string
  length: number
}

export type WaitingAnswer =
  | { error_code: 0; data: WaitingFile & { success: true } }
  | { error_code: number; data?: undefined; maxsize?: number; file?: string }

/** Nothing when the agent picked none. */
export const waitingFile: AnswerForm<WaitingFile | null, [WaitingAnswer | null]> = {
  ok: (file) => [file && { error_code: 0, data: { success: true, ...file } }],
  failed: (code, details) => [{ error_code: code, ...details }],
}

/**
 * Why a file can't be learnt: nothing in it can be read, it is locked, a picture of text, without text, too long; its
 * table has cells below no title, stands on several sheets, or isn't made after the template.
 */
export const fileProblems = [
  'unreadable',
  'locked',
  'scanned',
  'empty',
  'long',
  'untitled',
  'sheets',
  'template',
] as const
export type FileProblem = (typeof fileProblems)[number]

/** A file that is there already; nothing where there is none. */
export type SameFile = Partial<Pick<LearntFile, 'displayname' | 'filesize'>>

/** What became of a file, with the reason why it was refused or couldn't be learnt. */
export type AddedFile = SameFile & { reason?: FileProblem }
export const addedFile = codeAndData<AddedFile>(1) as AnswerForm<
  AddedFile,
  [CodeAndData<AddedFile> & { reason?: FileProblem }]
>

/** A piece of a document. */
export interface Chunk {
  /** From 1. */
  seq: number
  content: string
}

export interface TableRow {
  id: number
  /** The cells in the order of the headers: a list of texts as JSON text. */
  rowdata: string
}

/** A row of a workbook of questions: one answer, or similar questions alone. */
export const faqRow = z.object({
  /** Its number in the workbook. */
  row: z.int().positive(),
  question: text(40_000),
  similars: z.array(text(40_000)).max(1_000),
  /** As `FaqAnswer` has it; nothing for a kind that nobody knows. */
  kind: z.enum(['0', '1', '2']).nullable(),
  content: text(400_000),
})
export type FaqRow = z.infer<typeof faqRow>

/**
 * Why a row was left out: what is missing, too long or wrong in it, that all of it is there already, or that its question
 * has as many answers or similar questions as it may.
 */
export type FaqProblem =
  | 'question'
  | 'long_question'
  | 'long_similar'
  | 'kind'
  | 'answer'
  | 'long_answer'
  | 'address'
  | 'exists'
  | 'full'

export interface ImportedFaqs {
  taken: number
  /** How many questions have another answer now beside an earlier one, as when a text was corrected. */
  beside: number
  refused: { row: number; problem: FaqProblem }[]
}
export const importedFaqs = codeAndFields<ImportedFaqs>(1) as AnswerForm<
  ImportedFaqs,
  [CodeAndFields<Partial<ImportedFaqs>> & { reason?: FileProblem }]
>

/** A table as the host has read it. */
export const newTable = z.object({
  rbid: numeric,
  displayname: fileName,
  length: z.int().min(0).max(LARGEST_FILE),
  headers: z.array(text(1_000, 1)).min(1).max(MOST_COLUMNS),
  rows: z
    .array(z.array(text(40_000)).max(MOST_COLUMNS))
    .min(1)
    .max(MOST_ROWS),
})

/** The file itself comes as base64. */
export const newDocument = z.object({
  rbid: numeric,
  displayname: fileName,
  settings: chunkSettings,
  content: text(2 * LARGEST_FILE),
})

export const wantedDocument = z.object({ rdocid: numeric, rbid: numeric })
export const wantedTable = z.object({ rtid: numeric, rbid: numeric })
