import type { Emoji } from './emojis'

const MOST = 50

/** The sections of a picker: the key of the title, and the groups that it shows. */
const sections = [
  ['emoji_tip2', [0, 1]],
  ['emoji_tip3', [3]],
  ['emoji_tip4', [4]],
  ['emoji_tip5', [6]],
  ['emoji_tip6', [5]],
  ['emoji_tip7', [7]],
  ['emoji_tip8', [8]],
] as const

interface EmojiSection {
  title: 'emoji_tip1' | (typeof sections)[number][0]
  list: Emoji[]
}

/** What an emoji picker shows: the ones used last, then the beginning of each group. */
export function emojiSections(data: readonly Emoji[], recent: readonly string[]): EmojiSection[] {
  const firstOf = (group: number) => data.filter((emoji) => emoji.group === group).slice(0, MOST)
  const used = recent.flatMap((code) => data.find(({ hexcode }) => hexcode === code) ?? [])
  return [
    { title: 'emoji_tip1', list: used },
    ...sections.map(([title, groups]) => ({ title, list: groups.flatMap(firstOf) })),
  ]
}
