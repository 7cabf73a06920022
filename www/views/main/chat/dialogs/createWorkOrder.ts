import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { findById } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { newForm, type FormTemplate, type OrderedFor, type WorkOrderForm } from '@/www/shared/workOrders/form'
import { orderMaker, rememberTemplate, usualTemplate } from '@/www/shared/workOrders/newOrder'
import { showErrorTip, showLoadFailed } from '@/www/shared/prompts'
import { openChat } from '../openChat'

const orders = orderMaker({
  send: (order) => api.send('hostChat', 'addWorkOrder', order, 'JSChat.addWorkOrderCallback'),
  repeated: () => Chat_MultiLang.getLngStr('chat_195'),
})

/** The work order for the visitor who was open when the dialog was opened. */
export const createWorkOrder = shallowReactive({
  open: false,
  busy: false,
  visitor: undefined as OrderedFor | undefined,
  wordorderTemplate: [] as readonly FormTemplate[],
  /** None until the templates are there. */
  form: undefined as WorkOrderForm | undefined,
  loading: false,

  show(): void {
    const session = openChat.current
    if (!session) return
    const { visitorid, accessway } = session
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
    createWorkOrder.loading = false
    if (code !== 1) return showLoadFailed()
    createWorkOrder.wordorderTemplate = list
    const template = usualTemplate(list)
    if (template) createWorkOrder.form = newForm(template)
  },

  /** Another template brings another form, with what was filled in already. */
  chooseTemplate(id: string): void {
    rememberTemplate(id)
    const template = findById([...createWorkOrder.wordorderTemplate], id)!
    createWorkOrder.form = newForm(template, createWorkOrder.form?.fields)
  },

  /** The form stays open until the work order is made. */
  async confirm(): Promise<void> {
    const { form, visitor } = createWorkOrder
    if (!form) return showErrorTip(Chat_MultiLang.getLngStr('chat_188'))
    createWorkOrder.busy = true
    const isMade = await orders.add(form, visitor!)
    createWorkOrder.busy = false
    if (isMade) createWorkOrder.open = false
  },

  addWorkOrderCallback: orders.arrive,
})
