/*
 * Keeps the list of work-order templates and carries its changes to the host. Each request names a
 * callback, and the answer that arrives there resolves the `after` that is waiting. Saving waits
 * for the host and then reads the list again; deleting and rearranging change `templateList.rows`
 * first and leave it to `settle` to read the stored list again if the host refuses.
 */
import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { SettingRefusal, TemplateInput, WorkOrderTemplate } from '@/contract/workOrderTemplates'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_wotmp_MultiLang } from '@/www/i18n/main/settings/workorder/wotemplate'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showConfirm, showDone, showErrorTip, showFailed, showLoadFailed } from '@/www/shared/prompts'

type Answer = { code: number } & Partial<SettingRefusal>

/**
 * Shallow: only a new array in `rows` is noticed, not a change within the old one.
 */
export const templateList = shallowReactive({ rows: [] as readonly WorkOrderTemplate[] })

const listed = answersInTurn<CodeAndFields<{ list?: WorkOrderTemplate[] }>>()
const saved = answersInTurn<Answer>()
const deleted = answersInTurn<Answer>()
const arranged = answersInTurn<Answer>()
export const getTemplateListCallback = listed.arrive
export const addTemplateCallback = saved.arrive
export const updateTemplateCallback = saved.arrive
export const deleteTemplateCallback = deleted.arrive
export const updateTemplateBySeqCallback = arranged.arrive

/**
 * Where the load fails, the rows stay as they were and the caller decides whether to tell the
 * user.
 */
export async function getTemplateList(): Promise<boolean> {
  const { code, list = [] } = await listed.after(() =>
    api.send('hostWorkOrder', 'getTemplateList', {}, 'JSWOTemplate.getTemplateListCallback'),
  )
  if (code === 1) templateList.rows = list
  return code === 1
}

/**
 * Reads the list anew before searching, which also refreshes the rows on show. A failed read
 * passes `undefined` on, so the old rows aren't searched in its place.
 */
export const findTemplate = async (id: number) =>
  storedIn((await getTemplateList()) ? templateList.rows : undefined, (template) => template.id === id)

async function readAgain(): Promise<void> {
  if (!(await getTemplateList())) showLoadFailed()
}

/** Adds a template, or with an id changes a known one; true once it is stored. */
export async function saveTemplate(id: number, template: TemplateInput): Promise<boolean> {
  const { code, description } = await saved.after(() => {
    // New templates carry the id 0, which counts as false and so leads to `addTemplate`; a known
    // id is sent as text.
    if (id) {
      const changed = { ...template, id: String(id) }
      api.send('hostWorkOrder', 'updateTemplate', changed, 'JSWOTemplate.updateTemplateCallback')
    } else api.send('hostWorkOrder', 'addTemplate', template, 'JSWOTemplate.addTemplateCallback')
  })
  if (code === 1) {
    showDone()
    // Not awaited, so the caller hears of the success before the list is fresh.
    void readAgain()
  } else if (description === 'count error') showErrorTip(Settings_wotmp_MultiLang.getLngStr('wotmp_20'))
  else showFailed()
  return code === 1
}

/** What shows already is stored, or else comes back. */
function settle({ code }: Answer): void {
  if (code === 1) return showDone()
  showFailed()
  // The change on show was not stored, so the host's list replaces it.
  void readAgain()
}

export function deleteTemplate({ id }: WorkOrderTemplate): void {
  showConfirm('', Settings_MultiLang.getLngStr('confirm_delete'), async () => {
    // Runs only after the user has confirmed; the row disappears before the host has answered.
    templateList.rows = templateList.rows.filter((template) => template.id !== id)
    settle(
      await deleted.after(() =>
        api.send('hostWorkOrder', 'deleteTemplate', { id }, 'JSWOTemplate.deleteTemplateCallback'),
      ),
    )
  })
}

/** Every template gets the number of its row. */
export async function arrangeTemplates(rows: readonly WorkOrderTemplate[]): Promise<void> {
  // Shows the new order at once, so the rows don't jump back while the host is working.
  templateList.rows = rows
  // Numbers start at 0 and follow the order given: templates 7 and 3 become
  // [{"id":7,"seq":0},{"id":3,"seq":1}]. `rows` therefore has to be the whole list, since
  // templates left out would get no number and vanish from the one on show.
  const ids = JSON.stringify(rows.map(({ id }, seq) => ({ id, seq })))
  settle(
    await arranged.after(() =>
      api.send('hostWorkOrder', 'updateTemplateBySeq', { ids }, 'JSWOTemplate.updateTemplateBySeqCallback'),
    ),
  )
}
