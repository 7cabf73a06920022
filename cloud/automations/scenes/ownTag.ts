/*
 * Finds or makes the tag that a tagging step needs, and returns it with the name, colour and id
 * that a node holds. The type of the step chooses between the tags of customers and those of
 * conversations, and the same queries serve both. Agents are told only when a tag was made.
 */
import type { NodeTag } from '@/contract/flows/tags'
import { sharedCustomerTags } from '../../customers/tagSettings'
import { sharedSessionTags } from '../../directory/sessionTags'
import type { Desk } from '../../office'
import type { TagStep } from './scenes'

const COLOUR = '#F9C64F'

/**
 * `kind` becomes part of table names, which SQL can't take as parameters, so it must stay one of
 * these fixed words.
 */
const kinds = {
  addcustomertags: { kind: 'customer', shared: sharedCustomerTags },
  adddialoguetags: { kind: 'session', shared: sharedSessionTags },
} as const

/**
 * The company's own tag, whichever of its names it has; where there is none it is made under the first. Within a change
 * of the caller.
 */
export function ownTag(desk: Desk, type: TagStep, names: readonly string[]): NodeTag {
  const { store, hub } = desk
  const { kind, shared } = kinds[type]
  const places = names.map(() => '?').join()
  // When several of the names exist, the lowest id wins, whatever their order in `names`.
  const known = store
    .statement(`SELECT id, name, op FROM ${kind}_tags WHERE name IN (${places}) ORDER BY id`)
    .get(...names) as { id: number; name: string; op: string } | undefined
  if (known) return { name: known.name, color: known.op.toUpperCase() || COLOUR, id: known.id }

  const [name = ''] = names
  const group = store.statement(`SELECT id FROM ${kind}_tag_groups ORDER BY seq, id`).get()
  const pid = group
    ? (group as { id: number }).id
    : store.run(store.query.insertInto(`${kind}_tag_groups`).values({ name, seq: 1 })).id
  // The new tag goes last: after a highest `seq` of 4 it gets 5, in an empty table 1.
  const last = store.statement(`SELECT coalesce(max(seq), 0) AS seq FROM ${kind}_tags`).get() as {
    seq: number
  }
  const tag = { name, pid, op: COLOUR, seq: last.seq + 1 }
  const { id } = store.run(store.query.insertInto(`${kind}_tags`).values(tag))
  hub.toEveryone('JSMain.updateJSConfig', shared(desk))
  return { name, color: COLOUR, id }
}
