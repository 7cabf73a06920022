import { firstContact, phoneIn } from '@/contract/contacts'
import { choicesIn } from '@/contract/settings/customers'
import { canHold, fieldKinds, fieldOf, LONGEST_VALUE } from '@/cloud/crm/customers/fields'
import type { Store } from '@/cloud/ground/store/store'
import { asksSomething } from '@/cloud/language/words/asking'
import { inDigits } from '@/cloud/language/words/digits'
import { namedIn } from '@/cloud/language/words/naming'
import { plain } from '@/cloud/language/words/tokens'

/** Who excepts something names what they don't want. */
const excepting = /除|以外|之外|\b(?:except|but|not|no|without)\b/

const choicesSaid = (choices: readonly string[], text: string): string[] =>
  excepting.test(plain(text)) ? [] : namedIn(choices, (choice) => [choice], text)

/** The only number of a text; of several nobody knows which one is meant. */
function numberSaid(text: string): string | undefined {
  const numbers =
    inDigits(text)
      .replace(/(?<=\d),(?=\d{3}(?!\d))/g, '')
      .match(/\d+(?:\.\d+)?/g) ?? []
  return numbers.length === 1 ? numbers[0]!.replace(/\.0+$/, '') : undefined
}

/** What a field of customers can hold of what somebody says who is asked for it. */
export function heldIn(store: Store, key: string, text: string): string | undefined {
  const field = fieldOf(store, key)
  const said = text.trim().slice(0, LONGEST_VALUE)
  if (!field || canHold(store, key, said)) return said
  const found = () => {
    if (key === 'phone') return phoneIn(said)
    if (key === 'email') return firstContact('email', said)
    if (key === 'qq') return firstContact('qq', said) ?? numberSaid(said)
    if (asksSomething(said)) return undefined
    if (field.kind === fieldKinds.number) return numberSaid(said)
    const chosen = choicesSaid(choicesIn(field.fdata), said)
    return chosen.length === 1 || field.kind === fieldKinds.choices ? chosen.join(',') : undefined
  }
  const value = found()
  return value && canHold(store, key, value) ? value : undefined
}
