/*
 * Edits the company's card, which the service keeps as one JSON text. `fillCard` puts each
 * successful answer into `stored` and into the edit block; a save lays the changed fields over
 * `stored`, sends the whole card and compares it with what the service then reports. The check of
 * a single field and the one on saving share `refusalOf`, so both judge a field alike.
 */
import { isInForm, isOwnNumber } from '@/contract/customerValues'
import { settingRecord, type SettingValue } from '@/contract/settings'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_Company_MultiLang } from '@/www/i18n/main/settings/account/company'
import { api } from '@/www/common/requests/api'
import { qq } from '@/www/common/util/validate'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { useEditBlock, type Refusal } from '@/www/shared/settings/editBlock'
import { joinedCompany, storedAfter } from './stored'

type Stored = SettingValue<'enterprisescard'>
type Field = keyof Stored
type Card = Record<Field, string>

const blank: Card = {
  avatar: '',
  name: '',
  mobile: '',
  tel: '',
  email: '',
  qq: '',
  weixin: '',
  signature: '',
}

const rules: Partial<
  Record<Field, [isGood: (text: string) => boolean, told: 'string29' | 'string30' | 'string31']>
> = {
  mobile: [isOwnNumber, 'string29'],
  tel: [isOwnNumber, 'string29'],
  email: [(text) => isInForm('email', text), 'string30'],
  qq: [qq, 'string31'],
}

/** What the service has, as long as nothing else was saved. */
let stored: Stored = {}

/** Why a changed field can't be taken. */
function refusalOf(field: Field, typed: string): Refusal | undefined {
  const [isGood, told] = rules[field] ?? []
  const text = typed.trim()
  // A field without a rule, an emptied one and one that equals the stored text all pass, so an old
  // number that breaks the rule doesn't hold up other changes.
  if (!isGood || !text || text === stored[field] || isGood(text)) return undefined
  return { field, text: Settings_Company_MultiLang.getLngStr(told!) }
}

export function checkField(field: Field, typed: string): void {
  const refusal = refusalOf(field, typed)
  if (refusal) showErrorTip(refusal.text!)
}

/** Saves every field that can be taken; the others stay as they were, and the first of them is told. */
async function saveCard(values: Card): Promise<boolean | Refusal> {
  const fields = Object.keys(blank) as Field[]
  const refusals = fields.flatMap((field) => refusalOf(field, values[field]) ?? [])
  const taken = fields.filter((field) => refusals.every((refusal) => refusal.field !== field))
  // A field the service has never had counts as `''`, so leaving it empty is no change.
  const changes = taken
    .map((field) => [field, values[field].trim()] as const)
    .filter(([field, text]) => text !== (stored[field] ?? ''))
  // Refused fields aren't among the changes and so go out with their stored text. A new name with
  // a bad `mobile` sends the new name and the old `mobile`.
  const record = settingRecord('enterprisescard', { ...stored, ...Object.fromEntries(changes) })
  const answer = await storedAfter(() =>
    api.send('hostEnterprise', 'saveEnterprisecard', { ...record, op: '' }),
  )
  // False if the service reports another card; else the first refusal, or true when there was
  // none.
  return answer?.enterprisescard === record.paramvalue && (refusals[0] ?? true)
}

export const card = useEditBlock<Card>({ blank, keepsTyped: true, joined: joinedCompany, save: saveCard })

export function fillCard(text: string): void {
  // `JSON.parse` throws on an empty text, so that one is read as a card without fields.
  stored = JSON.parse(text || '{}') as Stored
  card.load({ ...blank, ...stored })
}

/** A new picture is saved at once, with whatever else was changed. */
export async function uploadAvatar(): Promise<void> {
  if (card.state !== 'editing') return
  const answer = await api.invoke('hostEnterprise', 'enterpriseuploadImage', 0, 1)
  if (answer?.success) {
    card.values.avatar = answer.url
    if (await joinedCompany.store(() => saveCard({ ...card.values }))) showDone()
    else showFailed()
  } else if (answer && !answer.maxsize) showErrorTip(Main_MultiLang.getLngStr('string34'))
}
