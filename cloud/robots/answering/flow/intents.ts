import { firstContact } from '@/contract/contacts'
import { entityKinds, type EntityKind, type EntityValue, type Intent } from '@/contract/robotResources'
import { findable, withBareLetters } from '@/contract/text/accents'
import { resourcesOf } from '../../resources/resources'
import type { Store } from '@/cloud/ground/store/store'
import { meantBy, nearness, TextIndex } from '@/cloud/language/words/meaning/textIndex'
import { namedIn } from '@/cloud/language/words/naming'
import { sameText, saysWord } from '@/cloud/language/words/tokens'
import { asksForPerson } from '@/cloud/language/words/wishes'

const asked = ({ questions }: Intent) => listIn(questions)

/** Filled anew with each message, which costs little as long as the intents stay the same. */
const kept = new WeakMap<Store, TextIndex<Intent>>()

/**
 * What a visitor wants: intents whose keyword stands in the text, or that is asked for in much the same words, unless something
 * else is far surer. Who wants a person has no other wish.
 */
export function intentsIn(
  store: Store,
  text: string,
  least: number = nearness.alike,
  isSurer?: (sureness: number) => boolean,
): number[] {
  if (!sameText(text)) return []
  const isWish = asksForPerson(text)
  const intents = resourcesOf('intent').all({ store })
  const named = intents.filter(({ words }) =>
    listIn(words).some((word) => saysWord(text, word) && (!isWish || asksForPerson(word))),
  )
  const index = kept.get(store) ?? new TextIndex<Intent>([], { asked })
  kept.set(store, index)
  index.fill(intents)
  const alike = meantBy(index.search(text)).filter(
    ({ score, sureness }) => score >= (isWish ? nearness.same : least) && !isSurer?.(sureness),
  )
  return [...new Set([...named, ...alike.map(({ entry }) => entry)].map(({ id }) => id))]
}

const listIn = (stored: string) => (JSON.parse(stored || '[]') as string[]).filter((text) => sameText(text))

const { country, province, city, identityCard, phone, email, qq, ip, url } = entityKinds

/** Names of places are written in many ways and languages, so only what can't be one is refused. */
const place = /^[^\d@:/]{1,40}$/
const forms: Partial<Record<EntityKind, RegExp>> = {
  [country]: place,
  [province]: place,
  [city]: place,
  [identityCard]: /(?<!\d)\d{17}[\dXx](?!\d)/,
  [phone]: /(?<!\d)\+?\d[\d\s-]{5,18}\d(?!\d)/,
  [qq]: /(?<!\d)\d{5,12}(?!\d)/,
  [ip]: /(?<![\d.])\d{1,3}(\.\d{1,3}){3}(?![\d.])/,
  [url]: /(https?:\/\/|www\.)[^\s\p{Script=Han}]+/iu,
}

/** What an entity stands for in a text: those of its own values that it names, by whatever name, or something of its form. */
export function entityIn(store: Store, entityid: number, text: string): string | undefined {
  const entity = resourcesOf('entity')
    .all({ store })
    .find(({ id }) => id === entityid)
  if (!entity) return undefined
  if (entity.kind === email) return firstContact('email', text)
  const form = forms[entity.kind]
  if (form) return form.exec(text.trim())?.[0]
  const items = JSON.parse(entity.items || '[]') as EntityValue[]
  // Who writes accents says "cho" and "chó" for two things.
  const isBare = withBareLetters(text) === text
  const namesOf = ({ value, values }: EntityValue) =>
    isBare ? [value, ...values].flatMap(findable) : [value, ...values]
  const said = namedIn(items, namesOf, text)
  return said.map(({ value }) => value).join(', ') || undefined
}

export const variableNamed = (store: Store, name: string): string | undefined =>
  resourcesOf('variable')
    .all({ store })
    .find((variable) => variable.name === name)
    ?.id.toString()
