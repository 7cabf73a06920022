/*
 * Keeps the company's templates in step with those at the provider. A new or changed template is
 * checked, stored as "auditing" and handed to the provider; templateReviewed later brings the
 * outcome, matched by the provider's code. A synchronisation runs as a job and takes over whatever
 * the provider holds for the bound channels. Deleted templates stay in the table with a mark, so
 * they can still be read by id. Each change ends by telling the open windows.
 */
import { accessway } from '@/contract/enums'
import { sendingFault } from '@/contract/massSends'
import { ServiceError } from '@/contract/serviceError'
import type { WhatsAppProvider } from '@/contract/whatsApp'
import {
  reviewOf,
  reviewStates,
  templateFault,
  wordsFor,
  type TemplateFault,
  type TemplateOther,
  type TemplatePage,
  type WhatsAppTemplate,
} from '@/contract/whatsAppTemplates'
import type { ChangedTemplate, NewTemplate, TemplateQuery } from '@/contract/whatsAppTemplateRequests'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { job } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import {
  removeTemplate,
  resubmitTemplate,
  submitTemplate,
  templatesHeldFor,
} from '@/cloud/channels/platformStandIn/whatsApp'
import type { Store } from '@/cloud/ground/store/store'
import { listSenders } from './accounts'
import { tellWindows } from './changes'
import type { TemplateRow } from './schema'

/** Where a template came back from, such as a review. */
interface Outcome {
  /**
   * Finds the row here; the status beside it is in the provider's own words, which reviewOf and
   * wordsFor match to review states.
   */
  code: string
  status: string
  reason: string
}

/**
 * The description travels in the error's details, so that a page can tell which rule was broken.
 */
const refuse = (description: TemplateFault) => new ServiceError('param_error', { description })

/**
 * The empty name matches every number of the provider. Numbers without a channel, such as those
 * bound at Infobip, can have no templates and drop out.
 */
const channelsOf = (store: Store, platform: WhatsAppProvider) =>
  listSenders(store, { platform, name: '' }).filter(({ openappid }) => openappid)

const toTemplate = ({ createtime: _createtime, ...template }: TemplateRow): WhatsAppTemplate => template

/** A page of the templates of all bound channels, the newest first. */
export function listTemplates(store: Store, query: TemplateQuery): TemplatePage {
  const { page, size, platform, openappid, language, status, name, sendable, init } = query
  const channels = channelsOf(store, platform)
  const review = reviewStates.find((state) => state === status)
  // There are three cases: no status means no filter, a known review state becomes the provider
  // words that belong to it, and an unknown state becomes an empty list, which finds nothing.
  const words = status ? (review ? wordsFor(review) : []) : undefined
  // Lists are bound as JSON texts, which json_each unfolds in the query. Without any bound channel
  // the text is "[]" and nothing is found.
  const values = {
    channels: JSON.stringify(channels.map((channel) => channel.openappid)),
    words: words ? JSON.stringify(words) : null,
    openappid,
    language,
    name,
  }
  // The name is sought in the template's name and in each "Text" at any depth of its components.
  // Components that are not valid JSON count as "[]"; otherwise json_tree would raise an error and
  // one such row would fail the whole list.
  const found = `FROM whatsapp_templates WHERE deleted = 0
    AND openappid IN (SELECT value FROM json_each(@channels))
    AND (@openappid = '' OR openappid = @openappid) AND (@language = '' OR language = @language)
    AND (@words IS NULL OR status IN (SELECT value FROM json_each(@words))) AND (instr(name, lower(@name)) > 0 OR EXISTS (
      SELECT 1 FROM json_tree(CASE WHEN json_valid(components) THEN components ELSE '[]' END) WHERE key = 'Text' AND instr(lower(value), lower(@name)) > 0))`
  const from = (page - 1) * size
  // A size of -1 means no limit to SQLite, which is how all rows are fetched below.
  const select = (size: number, from: number) =>
    store
      .statement(`SELECT * ${found} ORDER BY createtime DESC, id DESC LIMIT @size OFFSET @from`)
      .all({ ...values, size, from }) as TemplateRow[]
  // A provider keeps some hundreds of templates for a channel.
  const fitting = sendable && select(-1, 0).filter((row) => !sendingFault(row, row))
  // Whether a template can be sent is decided in code, not in SQL, so the page must be cut after
  // the filter: page 2 of size 10 is slice(10, 20) of the fitting ones. The count likewise has to
  // be that of the fitting rows.
  const rows = fitting ? fitting.slice(from, from + size) : select(size, from)
  return {
    list: rows.map(toTemplate),
    count: fitting
      ? fitting.length
      : (store.statement(`SELECT count(*) ${found}`).pluck().get(values) as number),
    ...(init && {
      wabas: channels.map((channel) => ({ openappid: channel.openappid, appname: channel.appname })),
    }),
  }
}

/**
 * Deleted rows are found too, so a caller that must not touch them has to look at the mark itself,
 * as changeTemplate does.
 */
function rowOf(store: Store, id: number): TemplateRow {
  const row = store.statement('SELECT * FROM whatsapp_templates WHERE id = ?').get(id)
  if (!row) throw new ServiceError('param_error')
  return row as TemplateRow
}

/** A template by its id, also one that no list shows any more. */
export const templateOf = (store: Store, id: number): WhatsAppTemplate => toTemplate(rowOf(store, id))

/** Stores a new template and hands it in for review. */
export function addTemplate(office: Office, given: NewTemplate): void {
  const { store, clock } = office
  const { name, category, language } = given
  const fault = templateFault(given.components, name)
  if (fault) throw refuse(fault)
  // From the request's auth only the appid is used. Name and channel come from the bound account,
  // and a number without a channel is refused, since templates belong to channels.
  const account = accountOf(store, accessway.whatsapp, given.other.auth.appid)
  if (!account?.openappid) throw new ServiceError('appid_error')
  const { openappid, appid, appname } = account
  store.write(() => {
    // The same rule stands in the table's unique index over undeleted rows; asking first gives the
    // page "nameTaken" instead of a database error. A deleted template no longer holds its name.
    const isTaken = store
      .statement(
        'SELECT 1 FROM whatsapp_templates WHERE openappid = ? AND name = ? AND language = ? AND deleted = 0',
      )
      .get(openappid, name, language)
    if (isTaken) throw refuse('nameTaken')
    const components = JSON.stringify(given.components)
    const example = JSON.stringify(given.example)
    // The provider and the row get the very same texts. The code that submitTemplate returns goes
    // into the row, since reviews and synchronisations find the template by it.
    const submitted = { openappid, name, category, language, components, example }
    const other: TemplateOther = { ...given.other, auth: { appid, appname, openappid } }
    store.run(
      store.query.insertInto('whatsapp_templates').values({
        ...submitted,
        code: submitTemplate(office, submitted),
        status: 'auditing',
        reason: '',
        other: JSON.stringify(other),
        createtime: clock.now().getTime(),
      }),
    )
    tellWindows(office, 'templates')
  })
}

/** Changes what a template says; name, category, language and account stay. Its review begins anew. */
export function changeTemplate(office: Office, { id, components, example, other }: ChangedTemplate): void {
  const { store } = office
  store.write(() => {
    const row = rowOf(store, id)
    if (row.deleted) throw new ServiceError('param_error')
    // A template under review cannot be changed until its outcome has come in.
    if (reviewOf(row.status) === 'auditing') throw refuse('inReview')
    // No name is passed, because the name cannot change here.
    const fault = templateFault(components)
    if (fault) throw refuse(fault)
    // The stored auth is spread over the request's other fields, so a change cannot move the
    // template to another account.
    const { auth } = JSON.parse(row.other) as TemplateOther
    const texts = { components: JSON.stringify(components), example: JSON.stringify(example) }
    const changes = { ...texts, other: JSON.stringify({ ...other, auth }), status: 'auditing', reason: '' }
    store.run(store.query.updateTable('whatsapp_templates').set(changes).where('id', '=', id))
    resubmitTemplate(store, row.code, texts)
    tellWindows(office, 'templates')
  })
}

export function deleteTemplate(office: Office, id: number): void {
  const { store } = office
  store.write(() => {
    // Reading the row first turns an unknown id into an error and yields the code by which the
    // provider knows the template.
    const { code } = rowOf(store, id)
    store.statement('UPDATE whatsapp_templates SET deleted = 1 WHERE id = ?').run(id)
    removeTemplate(store, code)
    tellWindows(office, 'templates')
  })
}

/** The provider tells what became of a template. */
export function templateReviewed(office: Office, { code, status, reason }: Outcome): void {
  // Deleted rows take the outcome as well. A code that is unknown here changes nothing, and then
  // no window is told.
  const { changes } = office.store
    .statement('UPDATE whatsapp_templates SET status = ?, reason = ? WHERE code = ?')
    .run(status, reason, code)
  if (changes) tellWindows(office, 'templates')
}

/** Brings the templates of a provider's channels to what they are there; those written there are new here. */
function takeOver(office: Office, platform: WhatsAppProvider): void {
  const { store } = office
  store.write(() => {
    for (const { appid, appname, openappid } of channelsOf(store, platform)) {
      // The provider tells nothing of the other settings, so a template that was written there
      // starts with its account alone.
      const other = JSON.stringify({ auth: { appid, appname, openappid } } satisfies TemplateOther)
      // This goes through what the provider holds; a template that is gone there stays here as it
      // was.
      for (const template of templatesHeldFor(store, openappid)) {
        const { status, reason, components, example } = template
        // The update is tried first, and its count of changes tells whether the code is known.
        // Deleted rows match too and keep their mark, so a synchronisation does not bring them
        // back.
        const isKnown = store
          .statement(
            'UPDATE whatsapp_templates SET status = ?, reason = ?, components = ?, example = ? WHERE code = ?',
          )
          .run(status, reason, components, example, template.code).changes
        if (isKnown) continue
        const row = store.query.insertInto('whatsapp_templates').values({ ...template, other })
        // The code is new at this point, so a conflict comes from the index on channel, name and
        // language: the undeleted template that has them here stays, and the provider's is passed
        // over.
        store.run(row.onConflict((conflict) => conflict.doNothing()))
      }
    }
    tellWindows(office, 'templates')
  })
}

export const templateSync = job<{ platform: WhatsAppProvider }>({
  name: 'whatsapp-templates',
  change: (office, { platform }) => takeOver(office, platform),
})

/** Orders a synchronisation, unless one is under way. */
export function syncTemplates({ store, jobs }: Office, platform: WhatsAppProvider): void {
  store.write(() => {
    // The check looks for the same text that is given as "about" below; if the two differed, a
    // second synchronisation could be ordered beside the first. Each provider is counted by
    // itself.
    if (jobs.isOpen(templateSync, String(platform))) throw new ServiceError('limit_error')
    jobs.add(templateSync, { platform }, { about: String(platform) })
  })
}
