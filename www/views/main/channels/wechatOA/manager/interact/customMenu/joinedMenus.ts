import { MOST_SUB, MOST_TOP } from '@/contract/officialMenus'
import { mergedEdit, mergedRecords, type Joined, type Together } from '@/www/shared/settings/mergedEdit'
import type { Menu, MenuItem } from './items'

/** What an item does counts as one. */
const act: Together<MenuItem> = [
  ['acts', 'event', 'contents', 'replytype', 'address', 'program', 'path', 'fallback'],
  ['event', 'contents', 'replytype', 'address', 'program', 'path', 'fallback'],
]

function joinedItem(mine: MenuItem, old: MenuItem, now: MenuItem): Joined<MenuItem> {
  const subs = joinedItems(mine.subs, old.subs, now.subs, MOST_SUB)
  const alone = (item: MenuItem) => ({ ...item, subs: [] })
  const { value, clashes } = mergedEdit(alone(mine), alone(old), alone(now), act)
  return { value: { ...value, subs: subs.value }, clashes: clashes || subs.clashes }
}

/** Names alone tell items apart: an item that both have renamed would stand there twice. */
function isRenamedTwice(
  mine: readonly MenuItem[],
  old: readonly MenuItem[],
  now: readonly MenuItem[],
): boolean {
  const lacks = (list: readonly MenuItem[]) => (item: MenuItem) =>
    !list.some(({ name }) => name === item.name)
  return mine.some(lacks(old)) && now.some(lacks(old)) && old.filter(lacks(mine)).some(lacks(now))
}

/** Where there is no room for those of both, the edit stays as it is. */
function joinedItems(mine: MenuItem[], old: MenuItem[], now: MenuItem[], most: number): Joined<MenuItem[]> {
  const joined = mergedRecords(mine, old, now, joinedItem)
  const isWhole = joined.value.length > most || isRenamedTwice(mine, old, now)
  return isWhole ? { value: mine, clashes: true } : joined
}

/** Who sees a menu tells it from the others. */
const keyed = (menus: readonly Menu[]) =>
  menus.map((menu) => ({ ...menu, id: `${menu.rule?.tag_id} ${menu.rule?.client_platform_type}` }))

/** The menus of a page with what a colleague has published since it read them; those that it never had stay out. */
export function joinedMenus(
  mine: readonly Menu[],
  old: readonly Menu[],
  now: readonly Menu[],
): Joined<Menu[]> {
  const [edited, known, saved] = [keyed(mine), keyed(old), keyed(now)]
  const had = new Set([...edited, ...known].map(({ id }) => id))
  const latest = saved.filter(({ id }) => had.has(id))
  const { value, clashes } = mergedRecords(edited, known, latest, (menu, before, stored) => {
    const tops = joinedItems(menu.tops, before.tops, stored.tops, MOST_TOP)
    return { value: { ...menu, tops: tops.value }, clashes: tops.clashes }
  })
  return { value: value.map(({ id: _id, ...menu }) => menu), clashes }
}
