import type { Id } from '@/contract/sharedConfig'
import { FORM_OUTDATED, REFUSED_BY_RULE, TEMPLATE_GONE, type WorkOrderRefusal } from '@/contract/workOrders'
import { type NewWorkOrder } from '@/contract/workOrderRequests'
import { Main_MultiLang } from '@/www/i18n/main'
import { findById } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { storage } from '@/www/shared/config/storage'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { newForm, requestOf, type FormTemplate, type OrderedFor, type WorkOrderForm } from './form'

const LAST_TEMPLATE = 'workordertemplate'

/** The template that the agent chose last, as long as there is one. */
export const usualTemplate = <Template extends FormTemplate>(
  templates: readonly Template[],
): Template | undefined => findById([...templates], storage.get<Id>(LAST_TEMPLATE)) ?? templates[0]

export const rememberTemplate = (id: Id): boolean => storage.set(LAST_TEMPLATE, id)

interface Screen {
  /** Hands the work order to the host, whose answer comes to `arrive`. */
  send: (order: NewWorkOrder) => void
  /** Why there can't be another one for the customer yet. */
  repeated: () => string
}

/**
 * Makes work orders and tells what became of each; `add` resolves with whether it was made. A form that lacks what has
 * become required meanwhile gets it, and keeps what was filled in.
 */
export function orderMaker({ send, repeated }: Screen) {
  const answers = answersInTurn<{ code: number } & Partial<WorkOrderRefusal>>()
  return {
    arrive: answers.arrive,
    async add(form: WorkOrderForm, visitor: OrderedFor): Promise<boolean> {
      const { code, description, fields } = await answers.after(() => send(requestOf(form, visitor)))
      const isMade = Number(code) === 1
      if (isMade) showDone()
      else if (String(description) === REFUSED_BY_RULE) showErrorTip(repeated())
      else if (description === TEMPLATE_GONE) showErrorTip(Main_MultiLang.getLngStr('template_gone'))
      else if (description === FORM_OUTDATED && fields) {
        Object.assign(form, newForm({ id: Number(form.templateid), fields }, form.fields))
        showErrorTip(Main_MultiLang.getLngStr('template_changed'))
      } else showFailed()
      return isMade
    },
  }
}
