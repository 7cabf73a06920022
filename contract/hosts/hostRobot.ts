/*
 * Declares the requests about what the AI employees know and how they did: resources for flows,
 * statistics and talk analysis, and knowledge bases with their questions, documents and tables.
 * Resources and analysis go through `post` under path-like keys; the knowledge bases have entries
 * of their own, mostly built by the helpers `changes` and `lists`. Files take two steps: an upload
 * answers with a waiting file, and a later request names that file to check, import or add it.
 * Rights differ by area: `k37` for resources, `k39` for analysis, `k35` for knowledge.
 */
import { z } from 'zod'
import { bare, bareCode, codeAndData, codeAndFields, codeOnly, errorCodeAndData, uploaded } from '../answers'
import {
  addedFile,
  baseName,
  chunkSettings,
  faqForm,
  fileName,
  importedFaqs,
  listRequest,
  LONGEST_QUESTION,
  MOST_SIMILARS,
  pageRequest,
  searched,
  someIds,
  someStates,
  waitingFile,
  wantedDocument,
  wantedTable,
  type Chunk,
  type Faq,
  type FileProblem,
  type KnowledgeBase,
  type KnowledgeDocument,
  type KnowledgeTable,
  type ListPage,
  type SameFile,
  type TableRow,
} from '../knowledge'
import { called, sent } from '../operation'
import { passed, passesOn } from '../passing'
import {
  questionExport,
  questionSearch,
  talkExport,
  talkSearch,
  totalSearch,
  type AnalysedQuestion,
  type AnalysedTalk,
  type AnalysisPage,
  type RobotDay,
} from '../robotAnalysis'
import {
  entityForm,
  intentForm,
  resourceId,
  variableForm,
  wordRuleForm,
  type Entity,
  type Intent,
  type Variable,
  type WordRule,
} from '../robotResources'
import { flag, numeric, text, unnumbered } from '../schemas'

/** A number above 0 when the file was written. */
const exported = bare(0)

/** A change to what flows use. 1016: the company has the most it can have, 1017: the name is taken. */
const changesResource = <Form extends z.ZodType>(form: Form) => passed({ takes: [form], right: 'k37' })

/** Only its type counts. */
const row = <Row>() => undefined as Row | undefined

/** The right for knowledge bases. */
const right = 'k35'

/**
 * Builds a change to a knowledge base that takes one argument and answers no data. `relearnDoc` is
 * written out instead, because its answer can carry a `reason`.
 */
const changes = <Taken extends z.ZodType>(taken: Taken) =>
  sent({ callback: 'last', takes: [taken], answers: codeOnly(1), right })
/**
 * `_row` is there for inference alone: at run time it is undefined and unused. `lists(named,
 * row<KnowledgeTable>())` lets TypeScript work out both types, giving rows of `KnowledgeTable`.
 * Without the parameter `Row` would become `unknown`, and naming it explicitly would mean spelling
 * out `Request` as well.
 */
const lists = <Request extends z.ZodType, Row>(request: Request, _row: Row | undefined) =>
  sent({ callback: 'last', takes: [request], answers: codeAndFields<ListPage<Row>>(1), right })

/**
 * Names a question or a table to be learnt again, together with its knowledge base. Documents do
 * not use it, as `relearnDoc` also takes the settings for cutting them into chunks.
 */
const entry = z.object({ rbid: numeric, id: numeric })
/** `status` is how far the entry had been learnt, 1 for several. */
const removed = someIds.extend({ rbid: numeric.optional(), status: numeric.optional() })
/**
 * Points to a file uploaded before, by `robotUploadTemplate` for questions or `robotUploadDoc` for
 * documents, and to the knowledge base it is meant for. The upload has to be finished first, since
 * its answer describes the waiting file.
 */
const waiting = z.object({ rbid: numeric, filename: text(255) })
/**
 * `filename` finds the waiting file, `displayname` is what it will be called, and only the latter
 * has to meet the rules of `fileName`. Tables use this as it is; documents add `settings`.
 */
const newFile = waiting.extend({ displayname: fileName })
/**
 * The list request for documents and tables, which are searched by name. Questions extend
 * `listRequest` with `question` instead.
 */
const named = listRequest.extend({ name: searched })

/**
 * An update joins form and `resourceId` with `.and`, so both must pass. In `post sensitive/update`
 * the second choice is strict for a reason: a whole rule that fails its own check but has `id` and
 * `state` would otherwise pass as a mere switch, its other fields silently dropped. For `btype`,
 * `numeric` runs before the literal check: -1 passes in `getRobotBaseList` but is refused by
 * `addRobotBaseList`, and 3 is refused by both. `checkDoc` looks for equal content and `addDoc`
 * for an equal name, so passing the first does not mean that the second will add the document.
 */
export const hostRobot = {
  post: passesOn,

  'post intent/page': passed({ answers: errorCodeAndData<Intent[]>(), right: 'k37' }),
  'post intent/add': changesResource(unnumbered(0, intentForm)),
  'post intent/update': changesResource(intentForm.and(resourceId)),
  'post intent/del': changesResource(resourceId),
  'post entity/page': passed({ answers: errorCodeAndData<Entity[]>(), right: 'k37' }),
  'post entity/add': changesResource(unnumbered(0, entityForm)),
  'post entity/update': changesResource(entityForm.and(resourceId)),
  'post entity/del': changesResource(resourceId),
  'post var/page': passed({ answers: errorCodeAndData<Variable[]>(), right: 'k37' }),
  'post var/add': changesResource(unnumbered(0, variableForm)),
  'post var/update': changesResource(variableForm.and(resourceId)),
  'post var/del': changesResource(resourceId),
  'post sensitive/list': passed({ answers: errorCodeAndData<{ list: WordRule[] }>(), right: 'k37' }),
  'post sensitive/add': changesResource(unnumbered(0, wordRuleForm)),
  /** The whole rule, or whether it is switched on. */
  'post sensitive/update': changesResource(
    z.union([wordRuleForm.and(resourceId), z.strictObject({ id: numeric, state: flag })]),
  ),
  'post sensitive/del': changesResource(resourceId),

  'post getairobottotalstatistics': passed({
    takes: [totalSearch],
    answers: errorCodeAndData<{ list: RobotDay[] }>(),
    right: 'k39',
  }),
  'post sessionanalysis': passed({
    takes: [talkSearch],
    answers: errorCodeAndData<AnalysisPage<AnalysedTalk>>(),
    right: 'k39',
  }),
  'post messageanalysis': passed({
    takes: [questionSearch],
    answers: errorCodeAndData<AnalysisPage<AnalysedQuestion>>(),
    right: 'k39',
  }),

  /** Without a kind (-1) all. */
  getRobotBaseList: sent({
    callback: 'last',
    takes: [z.object({ btype: numeric.pipe(z.literal([-1, 0, 1, 2])), name: searched })],
    answers: codeAndFields<{ list: KnowledgeBase[] }>(1),
    right,
  }),
  addRobotBaseList: changes(z.object({ name: baseName, btype: numeric.pipe(z.literal([0, 1, 2])) })),
  updateBaseByName: changes(z.object({ id: numeric, name: baseName })),
  deleterobotBase: changes(z.object({ id: numeric, btype: numeric })),

  getFAQList: lists(listRequest.extend({ question: searched, id: numeric.optional() }), row<Faq>()),
  addFAQ: changes(faqForm),
  updateFAQ: changes(faqForm.extend({ id: numeric })),
  updateBaseByState: changes(someStates),
  relearnFAQ: changes(entry),
  deleteFAQ: changes(removed),
  /** Other ways to ask a question: a list of texts as JSON text. */
  largeModelGeneration: called({
    takes: [z.object({ content: text(LONGEST_QUESTION, 1), num: z.int().min(1).max(MOST_SIMILARS) })],
    answers: codeAndData<string>(1),
    right: ['k35', 'k37'],
  }),
  /** Whether the picture is only for a while, and whether a small one is made of it. */
  uploadImage: called({ takes: [flag, flag], answers: uploaded(), right, byHost: true }),
  faqDownloadTemplate: sent({ byHost: true, right }),
  robotUploadTemplate: called({ answers: waitingFile, right, byHost: true }),
  importFAQ: sent({
    callback: 'last',
    takes: [waiting],
    answers: importedFaqs,
    right,
    byHost: true,
  }),
  exportFAQ: sent({
    callback: 'JSFAQ.exportSuccess',
    takes: [someIds],
    answers: exported,
    right,
    byHost: true,
  }),

  getDocList: lists(named, row<KnowledgeDocument>()),
  getDocChunkList: lists(pageRequest.extend({ rdocid: numeric }), row<Chunk>()),
  /** Answers the document of the same name, if there is one: then nothing is added. */
  addDoc: sent({
    callback: 'last',
    takes: [newFile.extend({ settings: chunkSettings })],
    answers: addedFile,
    right,
    byHost: true,
  }),
  updateDocByState: changes(someStates),
  relearnDoc: sent({
    callback: 'last',
    takes: [z.object({ id: numeric, settings: chunkSettings })],
    answers: codeOnly<{ reason: FileProblem }>(1),
    right,
  }),
  deleteDoc: changes(removed),
  /** Answers the document of the same content, if there is one. */
  checkDoc: called({
    takes: [waiting],
    answers: codeAndData<SameFile>(1),
    right,
    byHost: true,
  }),
  robotUploadDoc: called({ answers: waitingFile, right, byHost: true }),
  exportDoc: sent({
    callback: 'JSDocument.exportSuccess',
    takes: [wantedDocument],
    answers: exported,
    right,
    byHost: true,
  }),

  getTableList: lists(named, row<KnowledgeTable>()),
  getTableRowList: lists(pageRequest.extend({ rtid: numeric }), row<TableRow>()),
  /** As `addDoc`. */
  addTable: sent({
    callback: 'last',
    takes: [newFile],
    answers: addedFile,
    right,
    byHost: true,
  }),
  updateTableByState: changes(someStates),
  relearnTable: changes(entry),
  deleteTable: changes(removed),
  tableDownloadTemplate: sent({
    callback: 'JSTable.tableDownloadTemplateSuccess',
    answers: bareCode(),
    right,
    byHost: true,
  }),
  exportTable: sent({
    callback: 'JSTable.exportSuccess',
    takes: [wantedTable],
    answers: exported,
    right,
    byHost: true,
  }),

  /** 1017: nothing matches. */
  robotExportSessionAnalysisData: sent({
    callback: 'JSDialogueAnalysis.endExport',
    takes: [talkExport],
    answers: bareCode(),
    right: 'k39',
    byHost: true,
  }),
  robotExportMessageAnalysisData: sent({
    callback: 'JSMessageAnalysis.endExport',
    takes: [questionExport],
    answers: bareCode(),
    right: 'k39',
    byHost: true,
  }),
}
