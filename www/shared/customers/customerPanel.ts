import { shallowReactive } from 'vue'
import type { Customer, NewerField } from '@/contract/customer'
import { isInForm } from '@/contract/customerValues'
import { enumErrorCode } from '@/contract/enums'
import type { CustomerField } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { parseInt } from '@/www/common/util/number'
import { getCustomerFields, nameRead } from '@/www/shared/config/lookups'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { joinedText } from './joinedText'

type Whose = Pick<Customer, 'visitorid' | 'sessionid'>
/** No code says that it is stored, as 0 does. */
type Answer = Promise<{ code?: number } & Partial<NewerField>>

/** The kinds of customer fields that have a control. */
export const fieldKind = { text: 0, number: 1, choice: 3, choices: 4 } as const

/** Whether one or several of given values are chosen for a field. */
export const hasChoices = ({ kind }: Pick<CustomerField, 'kind'>): boolean =>
  kind === fieldKind.choice || kind === fieldKind.choices

/** Which host operations a screen saves its customers with. */
interface CustomerSaving {
  saveFields(change: Whose & { customerid?: string; before: string; fields: Record<string, string> }): Answer
  tag(tagged: Whose & { tagid: string }): Answer
  untag(tagged: Whose & { tagid: string }): Answer
  /** Tells that a field is saved. */
  showSaved?: () => void
  /** Where typing goes on after Enter in a field. */
  goOn?: () => void
  /** Enter doesn't leave a field, nor save it. */
  staysOnEnter?: boolean
}

/** What was typed into a field and isn't stored: it is on its way, or was refused and can still be copied. */
interface UnsavedText {
  /** The record for which it was typed; it may be gone. */
  customer: Customer
  field: string
  text: string
  /** The name of the text that tells why it was refused. */
  why?: 'unsaved_customer' | 'unsaved_right' | 'unsaved_field'
  /** What the agent last knew to be stored there; a record that is gone has nothing. */
  known?: string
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

/** A call that fails has stored nothing, as one that is refused. */
const outcomeOf = (answer: Answer): Answer =>
  answer.catch((error: unknown) => {
    console.error(error)
    return { code: enumErrorCode.error }
  })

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
  const unsaved = shallowReactive(new Map<string, UnsavedText>())

  const panel = shallowReactive({
    customer: null as Customer | null,
    goOn,
    staysOnEnter,

    /** What isn't stored of a visitor's fields. */
    unsavedOf: (visitorid: string | undefined): UnsavedText[] =>
      [...unsaved.values()].filter(({ customer }) => customer.visitorid === visitorid),

    setInfo(customer: Customer | null): void {
      panel.customer = customer
    },

    onFieldChanged: (field: string, value: string): void => panel.saving(field)(value),

    /** Saves a field of the record that is shown now, also once it is another one: `saving('remark')('tall')`. */
    saving(field: string): (value: string) => void {
      const { customer } = panel
      const sent = customer && unsaved.get(keyOf(customer, field))
      return (value) => {
        const refusal = refusalOf(field, value)
        if (refusal) return showErrorTip(Main_MultiLang.getLngStr(refusal))
        const known = sent?.why ? sent.known : sent?.text
        const before = known ?? String(customer?.[field] ?? '')
        if (customer) void save(customer, field, value, before)
      }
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

  /** What a colleague has written since is joined with it, or stays unless the agent replaces it. */
  async function save(customer: Customer, field: string, text: string, before: string): Promise<void> {
    const { visitorid, sessionid } = customer
    const key = keyOf(customer, field)
    if (text === before) return void unsaved.delete(key)
    const typed: UnsavedText = { customer, field, text }
    unsaved.set(key, typed)
    const customerid = customer.id ? String(customer.id) : undefined
    const change = { visitorid, sessionid, customerid, before, fields: { [field]: text } }
    const { code, now } = await outcomeOf(saveFields(change))
    if (now !== undefined) {
      // Only in what is written freely both can have their words.
      const joined = field === 'remark' ? joinedText(text, before, now) : undefined
      if (joined !== undefined || (await mayReplace(true, now)))
        return save(customer, field, joined ?? text, now)
    }
    // Whoever has typed on meanwhile is told of the newer text.
    const isNewest = unsaved.get(key) === typed
    if (code) {
      typed.why = whyUnsaved(code)
      if (typed.why !== 'unsaved_customer') typed.known = now ?? before
      if (isNewest) unsaved.set(key, { ...typed })
      return now === undefined ? showFailed() : undefined
    }
    if (isNewest) unsaved.delete(key)
    update(customer, () => ({ [field]: text }))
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
    const { code } = await outcomeOf(operation({ visitorid, sessionid, tagid }))
    if (!code) return showDone()
    show(!isWanted)
    showFailed()
  }

  return panel
}

export type CustomerPanel = ReturnType<typeof customerPanel>
