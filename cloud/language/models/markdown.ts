import { plainAsMarkup } from '@/contract/plainAsMarkup'

/** Models mark their texts; where nobody draws the marks, lines and words still read well without them. */
const marks: [mark: RegExp, look: string][] = [
  [/(?:<|&lt;)br *\/?>/gi, '\n'],
  [/(?:&amp;|&)nbsp;/g, ' '],
  [/^ {0,3}```.*$\n?/gm, ''],
  [/^ {0,3}(?:(?:[-*_] ?){3,}|={3,})$\n?/gm, ''],
  [/^\|?(?: *(?::?-{2,}:?|:-:?|-:) *\|)+(?: *:?-+:? *)?$\n?/gm, ''],
  [/^\| *(.*?) *\|$/gm, '$1'],
  [/^ {0,3}#{1,6} +(.+?)[ #]*$/gm, '<b>$1</b>'],
  [/^( *)[-*+] +(?:\[[ x]\] +)?/gim, '$1• '],
  [/^ {0,3}(?:&gt;|>) ?/gm, ''],
  [/`([^`\n]+)`/g, '$1'],
  // The page makes links of addresses; on platforms they can be copied.
  [/!?\[([^[\]\n]*)\]\((?:mailto:|tel:)?([^\s()]+(?:\([^\s()]*\))?)\)/g, '$1 $2'],
  [/(?:&lt;|<)(https?:[^\s<>]+)>/g, '$1'],
  [/(?<!\\)\*\*(?=\S)([^*\n]+?)\*\*/g, '<b>$1</b>'],
  [/(?<![\w\\/="'_])__(?=[^\s_])([^\n]*?[^\s_])__(?![\w/])/g, '<b>$1</b>'],
  [/(?<![\w*\\])\*(?=[^\s*])([^*\n]*[^\s*\\])\*(?![\w*])/g, '$1'],
  [/(?<![\w\\/="'_])_(?=[^\s_])([^_\n]*[^\s_\\])_(?![\w/])/g, '$1'],
  [/~~(?=\S)([^~\n]+)~~/g, '<s>$1</s>'],
  [/\\(?=[*_~`#[\]()|+.!>-])/g, ''],
]

/** A text of a large model as a message: with looks in place of Markdown. `isMarkup` where it may hold tags of its own. */
export function markdownAsMarkup(text: string, isMarkup = false): string {
  const lines = isMarkup ? text : plainAsMarkup(text)
  return marks
    .reduce((said, [mark, look]) => said.replace(mark, look), lines.replace(/\r\n?/g, '\n'))
    .replace(/<b><b>(.*?)<\/b><\/b>/g, '<b>$1</b>')
    .replace(/\n{3,}/g, '\n\n')
    .trim()
}

/** What a model has made of the `source`, as plain text: only what it has marked by itself loses its signs, those of the `source` stay. */
export function withoutAddedMarks(said: string, source: string): string {
  return marks
    .filter(([mark]) => source.search(mark) < 0)
    .reduce(
      (text, [mark, look]) => text.replace(mark, look.replace(/<\/?\w>/g, '')),
      said.replace(/\r\n?/g, '\n'),
    )
    .trim()
}
