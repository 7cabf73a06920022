import { shallowReactive } from 'vue'
import type { Customer } from '@/contract/customer'
import { isInForm } from '@/contract/customerValues'
import { enumErrorCode } from '@/contract/enums'
import type { CustomerField } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { parseInt } from '@/www/modules/common/util/number'
import { getCustomerFields, nameRead } from '@/www/shared/config/lookups'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'

type Whose = Pick<Customer, 'visitorid' | 'sessionid'>
/** No code says that it is stored, as 0 does. */
type Answer = Promise<{ code?: number }>

/** The kinds of customer fields that have a control. */
export const fieldKind = { text: 0, number: 1, choice: 3, choices: 4 } as const

/** Whether one or several of given values are chosen for a field. */
export const hasChoices = ({ kind }: Pick<CustomerField, 'kind'>): boolean =>
  kind === fieldKind.choice || kind === fieldKind.choices

/** Which host operations a screen saves its customers with. */
interface CustomerSaving {
  saveFields(change: Whose & { customerid?: string; fields: Record<string, string> }): Answer
  tag(tagged: Whose & { tagid: string }): Answer
  untag(tagged: Whose & { tagid: string }): Answer
  /** Tells that a field is saved. */
  showSaved?: () => void
  /** Where typing goes on after Enter in a field. */
  goOn?: () => void
  /** Enter doesn't leave a field, nor save it. */
  staysOnEnter?: boolean
}

/** What was typed into a field and couldn't be saved. It can still be copied. */
interface UnsavedText {
  /** The record for which it was typed; it may be gone. */
  customer: Customer
  field: string
  text: string
  /** The name of the text that tells why. */
  why: 'unsaved_customer' | 'unsaved_right' | 'unsaved_field'
}

/** The fields that the company shows, in its order. Times have no control; the remark is always text. */
export const shownFields = (): CustomerField[] =>
  getCustomerFields()
    .filter(({ display }) => display === 1)
    .map((field) => (field.field === 'remark' ? { ...field, kind: fieldKind.text } : field))
    .filter(({ kind }) => Object.values<number>(fieldKind).includes(kind))

/** What a field's control shows of a record. */
export function fieldText(customer: Customer | null, { field, kind }: CustomerField): string {
  const value = String(customer?.[field] ?? '')
  if (field === 'name') return nameRead(value)
  return value && kind === fieldKind.number ? String(parseInt(value)) : value
}

const refusals = { phone: 'string82', email: 'string83', qq: 'string84' } as const

/** The name of the text that tells why a value can't be saved. */
export function refusalOf(field: string, value: string) {
  if (!value.trim()) return field === 'name' ? 'string81' : undefined
  return isInForm(field, value) ? undefined : refusals[field as keyof typeof refusals]
}

/** 0 says that it is stored. A call that fails has stored nothing, as one that is refused. */
const codeOf = (answer: Answer): Promise<number> =>
  answer.then(
    ({ code }) => code || 0,
    (error: unknown) => {
      console.error(error)
      return enumErrorCode.error
    },
  )

function whyUnsaved(code: number): UnsavedText['why'] {
  if (code === enumErrorCode.visitorid_invalid) return 'unsaved_customer'
  return code === enumErrorCode.authorize_error ? 'unsaved_right' : 'unsaved_field'
}

const idsOf = (text: string) => text.split(',').filter(Boolean)

/**
 * A customer's record beside a conversation, a leave message or a work order: every change is saved at once.
 * `CustomerFields.vue` and `CustomerTags.vue` show it.
 */
export function customerPanel({
  saveFields,
  tag,
  untag,
  showSaved = showDone,
  goOn,
  staysOnEnter = false,
}: CustomerSaving) {
  /** Values on their way, so that leaving a field twice saves it once. */
  const sent = new Map<string, string>()
  const unsaved = shallowReactive(new Map<string, UnsavedText>())

  const panel = shallowReactive({
    customer: null as Customer | null,
    goOn,
    staysOnEnter,

    /** What couldn't be saved of a visitor's fields. */
    unsavedOf: (visitorid: string | undefined): UnsavedText[] =>
      [...unsaved.values()].filter(({ customer }) => customer.visitorid === visitorid),

    setInfo(customer: Customer | null): void {
      panel.customer = customer
    },

    /**
     * Saves a field, after a question where it takes the place of what a colleague has saved since. False when the value is refused,
     * and the former one holds.
     */
    onFieldChanged(field: string, value: string, customer = panel.customer, isNewer = false): boolean {
      const refusal = refusalOf(field, value)
      if (refusal) showErrorTip(Main_MultiLang.getLngStr(refusal))
      else if (customer) void (isNewer ? replace(customer, field, value) : save(customer, field, value))
      return !refusal
    },

    onAddTag: (tagid: string): Promise<void> => changeTags(tag, tagid, true),
    onRemoveTag: (tagid: string): Promise<void> => changeTags(untag, tagid, false),
  })

  /** Answers come late: they change the record only while it is still shown. */
  function update({ visitorid }: Whose, changes: (customer: Customer) => Partial<Customer>): void {
    const { customer } = panel
    if (customer?.visitorid === visitorid) panel.customer = { ...customer, ...changes(customer) }
  }

  const keyOf = ({ visitorid }: Whose, field: string) => `${visitorid} ${field}`

  async function replace(customer: Customer, field: string, text: string): Promise<void> {
    const latest = panel.customer?.visitorid === customer.visitorid ? panel.customer : customer
    if (await mayReplace(true, String(latest[field] ?? ''))) return save(customer, field, text)
    unsaved.set(keyOf(customer, field), { customer, field, text, why: 'unsaved_field' })
  }

  async function save(customer: Customer, field: string, value: string): Promise<void> {
    const { visitorid, sessionid } = customer
    const key = keyOf(customer, field)
    const customerid = customer.id ? String(customer.id) : undefined
    if (value === (sent.get(key) ?? String(customer[field] ?? ''))) return void unsaved.delete(key)
    sent.set(key, value)
    const code = await codeOf(saveFields({ visitorid, sessionid, customerid, fields: { [field]: value } }))
    // Whoever has typed on meanwhile is told of the newer text.
    const isNewest = sent.get(key) === value
    if (isNewest) sent.delete(key)
    if (code) {
      if (isNewest) unsaved.set(key, { customer, field, text: value, why: whyUnsaved(code) })
      return showFailed()
    }
    unsaved.delete(key)
    update(customer, () => ({ [field]: value }))
    showSaved()
  }

  async function changeTags(operation: CustomerSaving['tag'], tagid: string, isWanted: boolean) {
    const { customer } = panel
    if (!customer) return
    const { visitorid, sessionid } = customer
    const show = (has: boolean) =>
      update(customer, ({ tagids }) => {
        const others = idsOf(tagids).filter((id) => id !== tagid)
        return { tagids: (has ? [...others, tagid] : others).join(',') }
      })
    show(isWanted)
    if (!(await codeOf(operation({ visitorid, sessionid, tagid })))) return showDone()
    show(!isWanted)
    showFailed()
  }

  return panel
}

export type CustomerPanel = ReturnType<typeof customerPanel>
