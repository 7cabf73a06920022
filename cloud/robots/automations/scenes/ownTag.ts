import type { NodeTag } from '@/contract/flows/tags'
import { sharedCustomerTags } from '@/cloud/crm/customers/tagSettings'
import { sharedSessionTags } from '@/cloud/conversations/tags/sessionTags'
import { places } from '@/cloud/ground/store/conditions'
import { changeNodes, type Drawn } from '../../flows/lost'
import type { Desk } from '../../../office'
import type { TagStep } from './scenes'

const COLOUR = '#F9C64F'

const kinds = {
  addcustomertags: { kind: 'customer', shared: sharedCustomerTags },
  adddialoguetags: { kind: 'session', shared: sharedSessionTags },
} as const
const isTagStep = (type: string): type is TagStep => type in kinds

/** Stands for a tag until an automation with it is saved. */
const NOT_MADE = 0

/** The company's own tag, whichever of its names it has; where there is none, the one that would be made under the first. */
export function ownTag({ store }: Desk, type: TagStep, names: readonly string[]): NodeTag {
  const known = store
    .statement(
      `SELECT id, name, op FROM ${kinds[type].kind}_tags WHERE name IN (${places(names)}) ORDER BY id`,
    )
    .get(...names) as { id: number; name: string; op: string } | undefined
  return known
    ? { name: known.name, color: known.op.toUpperCase() || COLOUR, id: known.id }
    : { name: names[0] ?? '', color: COLOUR, id: NOT_MADE }
}

function makeTag(desk: Desk, type: TagStep, name: string): NodeTag {
  const { store, hub } = desk
  const { kind, shared } = kinds[type]
  const group = store.statement(`SELECT id FROM ${kind}_tag_groups ORDER BY seq, id`).get()
  const pid = group
    ? (group as { id: number }).id
    : store.run(store.query.insertInto(`${kind}_tag_groups`).values({ name, seq: 1 })).id
  const last = store.statement(`SELECT coalesce(max(seq), 0) AS seq FROM ${kind}_tags`).get() as {
    seq: number
  }
  const tag = { name, pid, op: COLOUR, seq: last.seq + 1 }
  const { id } = store.run(store.query.insertInto(`${kind}_tags`).values(tag))
  hub.toEveryone('JSMain.updateJSConfig', shared(desk))
  return { name, color: COLOUR, id }
}

/** Makes the tags of a scene that the company doesn't have yet. Within the change that stores the drawing. */
export const withMadeTags = <Flow extends Drawn>(desk: Desk, flow: Flow): Flow => ({
  ...flow,
  ...changeNodes(flow, (settings, type) => {
    const { tags } = settings as { tags?: NodeTag[] }
    if (!isTagStep(type) || !tags?.some(({ id }) => id === NOT_MADE)) return settings
    const made = (tag: NodeTag) => {
      if (tag.id !== NOT_MADE) return tag
      const own = ownTag(desk, type, [tag.name])
      return own.id === NOT_MADE ? makeTag(desk, type, tag.name) : own
    }
    return { ...settings, tags: tags.map(made) }
  }),
})
