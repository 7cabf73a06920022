/*
 * Keeps the message templates of a Messenger page: searches them by kind and text, reads one,
 * saves and deletes. The content is stored as JSON text, and next to it saveTemplate writes the
 * words by which findTemplates searches, so both have to change together. Access is bound to a
 * page that requirePage accepts.
 */
import type { z } from 'zod'
import {
  templateKind,
  type MessengerTemplateRecord,
  type MessengerTemplateRow,
  type TemplateContent,
  type TemplateForm,
  type wantedTemplates,
} from '@/contract/messengerTemplates'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { requirePage } from './pages'
import type { TemplateRow } from './schema'

const readContent = ({ content }: TemplateRow) => JSON.parse(content) as TemplateContent

function toRow(row: TemplateRow): MessengerTemplateRow {
  const { buttons, ...content } = readContent(row)
  // Buttons have no stored id; it is made from the template and the place on each listing. The
  // second button of template 7 gets 7-1, and moving it changes its id.
  const named = buttons.map((button, place) => ({ ...button, id: `${row.id}-${place}` }))
  return { id: String(row.id), title: row.title, content: { ...content, title: row.title, buttons: named } }
}

/** A page of the templates of one kind on which the text stands, the newest first. */
export function findTemplates(
  store: Store,
  { appid, contenttype, title, page, size }: z.output<typeof wantedTemplates>,
): { list: MessengerTemplateRow[]; count: number } {
  requirePage(store, appid)
  // instr takes the text literally, so % and _ are ordinary characters here, unlike with LIKE. An
  // empty search text is found in all words and thus lists the whole kind.
  const found = 'FROM messenger_templates WHERE appid = ? AND kind = ? AND instr(lower(words), lower(?)) > 0'
  // The order follows the placeholders in the shared condition; the limit and offset come after
  // them.
  const wanted = [appid, contenttype, title.trim()]
  const count = store.statement(`SELECT count(*) ${found}`).pluck().get(wanted) as number
  const rows = store
    .statement(`SELECT * ${found} ORDER BY createtime DESC, id DESC LIMIT ? OFFSET ?`)
    .all(...wanted, size, (page - 1) * size) as TemplateRow[]
  return { count, list: rows.map(toRow) }
}

/**
 * A template of another page is treated like a missing one, which saveTemplate relies on, as its
 * update filters by id alone.
 */
function rowOf(store: Store, appid: string, id: number): TemplateRow {
  requirePage(store, appid)
  const row = store.statement('SELECT * FROM messenger_templates WHERE id = ? AND appid = ?').get(id, appid)
  if (!row) throw new ServiceError('param_error')
  return row as TemplateRow
}

export function getTemplate(store: Store, appid: string, id: number): MessengerTemplateRecord {
  const row = rowOf(store, appid, id)
  return { id: String(id), title: row.title, content: readContent(row) }
}

export function saveTemplate({ store, clock }: Office, given: TemplateForm): void {
  const { appid, id, title, contenttype: kind } = given
  const content: TemplateContent = given.content
  // The line breaks keep a search from matching across two parts: buttons "Save" and "Now" are not
  // found by "saven". The title of a media template is left out, so a search does not find it by
  // that.
  const words = [
    kind === templateKind.media ? '' : title,
    content.subtitle ?? '',
    ...content.buttons.map((button) => button.title),
  ].join('\n')
  const row = { title, content: JSON.stringify(content), words }
  if (!id) {
    requirePage(store, appid)
    const createtime = clock.now().getTime()
    store.run(store.query.insertInto('messenger_templates').values({ ...row, appid, kind, createtime }))
    return
  }
  // A template keeps its kind for good. The update doesn't write the kind, so without this check
  // content of one kind could end up under another.
  if (rowOf(store, appid, id).kind !== kind) throw new ServiceError('param_error')
  store.run(store.query.updateTable('messenger_templates').set(row).where('id', '=', id))
}

/** Somebody else may have deleted some of them before. */
export function deleteTemplates(store: Store, appid: string, ids: readonly number[]): void {
  requirePage(store, appid)
  // The appid in the condition leaves templates of other pages alone, even if their ids are in the
  // list.
  for (const id of ids)
    store.statement('DELETE FROM messenger_templates WHERE id = ? AND appid = ?').run(id, appid)
}
