/*
 * Sorts the configured tags into their groups by each tag's `pid`; a tag whose group isn't listed
 * appears nowhere.
 */
import type { TagEntry } from '@/contract/sharedConfig'
import { sameId } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'

export type TagKind = 'customer' | 'session'

/** The company's tags in their groups, as pickers offer them. */
export function tagGroups(kind: TagKind): { id: number | string; name: string; tags: TagEntry[] }[] {
  // The defaults cover lists that are undefined, so pickers get an empty result instead of an
  // error.
  const [groups = [], tags = []] =
    kind === 'customer'
      ? [JSConfig.CustomerTagGroupList, JSConfig.CustomerTagList]
      : [JSConfig.SessionTagGroupList, JSConfig.SessionTagList]
  return groups.map(({ id, name }) => ({ id, name, tags: tags.filter(({ pid }) => sameId(pid, id)) }))
}
