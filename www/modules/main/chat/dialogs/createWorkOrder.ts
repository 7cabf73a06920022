/*
 * Runs the dialog that creates a work order for a visitor. `show` notes the visitor and requests
 * the templates, whose callback starts a form; `confirm` sends that form, and a second callback
 * reports the result. The answers come through callbacks named in the requests, so all steps share
 * their state in `createWorkOrder`.
 */
import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import { REFUSED_BY_RULE, type WorkOrderRefusal } from '@/contract/workOrders'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { findById } from '@/www/modules/common/ids'
import { api } from '@/www/modules/common/requests/api'
import { storage } from '@/www/modules/main/config/storage'
import {
  newForm,
  requestOf,
  type FormTemplate,
  type OrderedFor,
  type WorkOrderForm,
} from '@/www/shared/workOrders/form'
import { showDone, showErrorTip, showFailed, showLoadFailed } from '../../prompts'
import { openChat } from '../openChat'

const LAST_TEMPLATE = 'workordertemplate'

/** The work order for the visitor who was open when the dialog was opened. */
export const createWorkOrder = shallowReactive({
  open: false,
  visitor: undefined as OrderedFor | undefined,
  wordorderTemplate: [] as readonly FormTemplate[],
  /** None until the templates are there. */
  form: undefined as WorkOrderForm | undefined,
  loading: false,

  show(): void {
    const session = openChat.current
    if (!session) return
    const { visitorid, accessway } = session
    // The ids are copied, so the order stays with this visitor when another conversation is
    // opened. Clearing the form keeps one from an earlier opening from being sent.
    Object.assign(createWorkOrder, {
      visitor: { visitorid, accessway },
      form: undefined,
      loading: true,
      open: true,
    })
    api.send('hostChat', 'getTemplateList', {}, 'JSChat.getTemplateListCallback')
  },

  /** Begins with the template that the agent chose last. */
  getTemplateListCallback({ code, list }: CodeAndFields<{ list: FormTemplate[] }>): void {
    // Comes before the check of the code, so that a failed load ends the loading state too.
    createWorkOrder.loading = false
    if (code !== 1) return showLoadFailed()
    createWorkOrder.wordorderTemplate = list
    // A remembered template that is no longer in the list gives way to the first one; with an
    // empty list there is no form, and `confirm` refuses.
    const template = findById(list, storage.get<string>(LAST_TEMPLATE)) ?? list[0]
    if (template) createWorkOrder.form = newForm(template)
  },

  /** Another template begins another form. */
  chooseTemplate(id: string): void {
    storage.set(LAST_TEMPLATE, id)
    // The id must come from the loaded list, since the result is used without a check.
    createWorkOrder.form = newForm(findById([...createWorkOrder.wordorderTemplate], id)!)
  },

  confirm(): void {
    const { form, visitor } = createWorkOrder
    if (!form) return showErrorTip(Chat_MultiLang.getLngStr('chat_188'))
    api.send('hostChat', 'addWorkOrder', requestOf(form, visitor!), 'JSChat.addWorkOrderCallback')
    // Closes without waiting for the answer; the outcome shows only as a message from
    // `addWorkOrderCallback`.
    createWorkOrder.open = false
  },

  addWorkOrderCallback({ code, description }: { code: number } & Partial<WorkOrderRefusal>): void {
    if (code === 1) showDone()
    else if (String(description) === REFUSED_BY_RULE) showErrorTip(Chat_MultiLang.getLngStr('chat_195'))
    else showFailed()
  },
})
