import type { MessengerTemplateRow, TemplateKind } from '@/contract/messengerTemplates'
import { api } from '@/www/common/requests/api'
import { tellOutcome } from '@/www/shared/prompts'
import type { MaterialChanges } from '@/www/shared/materials/materialChanges'
import type { MaterialSource } from '@/www/shared/materials/materialLibrary'

/** Some have no title that could be read on them, so they go by their buttons. */
const named = (row: MessengerTemplateRow) => {
  const { contenttype, buttons } = row.content
  const title = contenttype === undefined ? row.title : buttons.map((button) => button.title).join(', ')
  return { id: row.id, title, template: row }
}
export type ShownTemplate = ReturnType<typeof named>

/** The templates of a page on Messenger, those of the kind that is chosen at the time. */
export const templateSource = (appid: string, kind: () => TemplateKind): MaterialSource<ShownTemplate> => ({
  appid,
  async find({ title }, page, size) {
    const query = { appid, contenttype: kind(), title: title.trim(), page, size }
    const { error_code, data } = await api.invoke('hostLine', 'post messenger/templist', query)
    return error_code === 0 ? { rows: data.list.map(named), total: data.count, page, size } : undefined
  },
})

export const templateChanges = (appid: string): MaterialChanges<ShownTemplate> => ({
  remove(rows) {
    const ids = rows.map(({ id }) => ({ id }))
    return tellOutcome(api.invoke('hostLine', 'post messenger/tempdel', { appid, ids }))
  },
})
