/*
 * Holds the customer fields as one ordered list and saves that list whole at every change.
 * `getField` asks the host, and `getFieldCallBack` puts the reply into the list before it wakes
 * whoever waits. Adding, deleting, toggling and arranging go through `joined.store`, which may run
 * the change again on a newer list, so these changes read `fields()` when they run and not before.
 * An edited field is saved directly. `takeOver` brings in what other windows have saved.
 */
import type { ErrorCodeAndData } from '@/contract/answers'
import { settingIn, settingRecord, type SettingValue, type SystemSettingRecord } from '@/contract/settings'
import { choicesIn, ownFields } from '@/contract/settings/customers'
import { Settings_Field_MultiLang } from '@/www/i18n/main/settings/customer/field'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { fieldName } from '@/www/shared/config/lookups'
import { showConfirm, showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { fieldKind, hasChoices } from '@/www/shared/customers/customerPanel'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { useInstantSettings } from '@/www/shared/settings/instantSettings'
import { joining } from '@/www/shared/settings/joining'
import { mergedList } from '@/www/shared/settings/mergedEdit'

export type Field = SettingValue<'customerfields'>[number]

/** A field while it is added or edited. */
export interface FieldDraft extends Pick<Field, 'name' | 'kind'> {
  /** The key of the edited field. */
  field?: string
  desc: string
  /**
   * Counts only for kinds that have choices; for the others `storeField` writes an empty `fdata`.
   */
  choices: string[]
}

const { getLngStr } = Settings_Field_MultiLang
const inOrder = (fields: readonly Field[]) => fields.toSorted((a, b) => a.seq - b.seq)

/**
 * How many saves are under way. It is a count and not a flag, so that the end of one save can't
 * hide another that still runs.
 */
let saving = 0
const { values, load, set } = useInstantSettings<{ fields: readonly Field[] }>(async ({ fields }) => {
  saving++
  const record = settingRecord('customerfields', [...fields!])
  // `finally` lowers the count also when the request throws; otherwise `takeOver` would ignore
  // other windows from then on.
  const { code } = await api.invoke('hostSettings', 'saveSettingWith', record).finally(() => saving--)
  if (code === 0) showDone()
  else showFailed()
  return code === 0
})

/** The fields in their order; none before they are loaded. */
export const fields = (): readonly Field[] => values.value?.fields ?? []

/** Saves the whole list, and shows what is stored when that fails. */
export const updateField = (changed: readonly Field[]): Promise<boolean> => set('fields', changed)

const loaded = answersInTurn<boolean>()

const joined = joining(() =>
  loaded.after(() => {
    const wanted = { paramname: 'customerfields' } as const
    api.send('hostSettingCustomer', 'crmGetParameter', wanted, 'JSField.getFieldCallBack')
  }),
)
export const getField = joined.read

export function getFieldCallBack({ error_code, data }: ErrorCodeAndData<SystemSettingRecord>): void {
  // After an error the list that was loaded before stays.
  if (!error_code) load({ fields: inOrder(settingIn([data], 'customerfields')) })
  // Has to come after `load`: `findField` reads `fields()` as soon as `getField` is done.
  loaded.arrive(!error_code)
}

/** What another window has saved must not be undone by the next change here. */
export function takeOver(paramvalue = JSConfig.CustomerFields ?? ''): void {
  // Before the first load there is nothing to replace. While a save runs, the configuration may
  // still hold the list from before it, so it is not taken.
  if (values.value && !saving)
    load({ fields: inOrder(settingIn([{ paramname: 'customerfields', paramvalue }], 'customerfields')) })
}

export const isOwn = ({ type }: Field): boolean => type === 1

/**
 * Each own field takes one of the keys in `ownFields`, so there can be no more of them than keys.
 * It shows the error itself, and callers just stop.
 */
function hasRoom(): boolean {
  if (fields().filter(isOwn).length < ownFields.length) return true
  showErrorTip(getLngStr('string15'))
  return false
}

/** The dialog's content for a new field, unless there is no room for one. */
export const newField = (): FieldDraft | undefined =>
  hasRoom() ? { name: '', kind: fieldKind.text, desc: '', choices: [] } : undefined

export const editField = ({ field, name, kind, desc = '', fdata }: Field): FieldDraft => ({
  field,
  name,
  kind,
  desc,
  choices: choicesIn(fdata),
})

/**
 * Loads again first, so that the dialog opens with what is stored now.
 */
export const findField = async (key: string) =>
  storedIn((await getField()) ? fields() : undefined, ({ field }) => field === key)

/** A new one takes its place in the list of by now, also where a colleague was faster. */
export const saveField = (draft: FieldDraft): Promise<boolean | Refusal> =>
  draft.field === undefined ? joined.store(() => storeField(draft)) : storeField(draft)

async function storeField(draft: FieldDraft): Promise<boolean | Refusal> {
  const list = fields()
  // Undefined for a new field, and also for an edited one that has left the list meanwhile, which
  // is then added like a new one.
  const edited = list.find(({ field }) => field === draft.field)
  const name = draft.name.trim()
  // ' a', 'a' and '' become just 'a'.
  const choices = [...new Set(draft.choices.map((choice) => choice.trim()).filter(Boolean))]
  if (!name) return { field: 'name', text: getLngStr('string20') }
  if (hasChoices(draft) && !choices.length)
    return { field: 'choice', text: getLngStr(draft.kind === fieldKind.choice ? 'string16' : 'string17') }
  // A name is taken if another field is stored or shown under it. The edited field itself is left
  // out, so it can keep its name.
  if (list.some((other) => other !== edited && [other.name, fieldName(other)].includes(name)))
    return { field: 'name', text: getLngStr('string24') }
  // Checked again after `newField`, because the list may have filled up while the dialog was open.
  if (!edited && !hasRoom()) return false

  // An edited field keeps its key, its place and whether it shows. A new one gets the first key
  // that no field uses, and shows at once.
  const saved: Field = {
    field: edited?.field ?? ownFields.find((key) => !list.some(({ field }) => field === key))!,
    name,
    desc: draft.desc.trim(),
    type: 1,
    display: edited?.display ?? 1,
    kind: draft.kind,
    seq: edited?.seq ?? list.length + 1,
    fdata: hasChoices(draft) ? JSON.stringify(choices) : '',
  }
  // Comparing by identity works because `edited` was taken from this same `list`.
  return updateField(edited ? list.map((field) => (field === edited ? saved : field)) : [...list, saved])
}

/** Done again to the list of by now where a colleague was faster. */
const changeList = (edit: (fields: readonly Field[]) => readonly Field[]) =>
  void joined.store(() => updateField(edit(fields())))

/**
 * `edit` returns an empty list to remove the field or a list of one to replace it. Fields are
 * matched by key, since a reloaded list holds other objects; if the key is gone, the list stays as
 * it is.
 */
const change = (changed: Field, edit: (field: Field) => Field[]) =>
  changeList((list) => list.flatMap((field) => (field.field === changed.field ? edit(field) : field)))

export const deleteField = (field: Field): void =>
  showConfirm('', getLngStr('string14'), () => change(field, () => []))

/**
 * Flips `one`, the field as it is in the list by now, and not the `field` that was clicked.
 */
export const toggleField = (field: Field): void =>
  change(field, (one) => [{ ...one, display: one.display ? 0 : 1 }])

/** Every field gets the number of its row. */
export function arrangeFields(rows: readonly Field[]): void {
  // Read before `changeList` runs, so this is the list that the rows were arranged from, while
  // `list` may already be a newer one.
  const seen = fields()
  changeList((list) => mergedList(rows, seen, list).map((field, index) => ({ ...field, seq: index + 1 })))
}
