import { plainAsMarkup } from '@/contract/plainAsMarkup'

/** Models mark their texts; where nobody draws the marks, lines and words still read well without them. */
const marks: [mark: RegExp, look: string][] = [
  [/^ {0,3}```.*$\n?/gm, ''],
  [/^ {0,3}(?:[-*_] ?){3,}$\n?/gm, ''],
  [/^\|?(?: *:?-{2,}:? *\|)+(?: *:?-{2,}:? *)?$\n?/gm, ''],
  [/^\| *(.*?) *\|$/gm, '$1'],
  [/^ {0,3}#{1,6} +(.+?)[ #]*$/gm, '<b>$1</b>'],
  [/^( *)[-*+] +/gm, '$1• '],
  [/^ {0,3}(?:&gt;|>) ?/gm, ''],
  [/`([^`\n]+)`/g, '$1'],
  // The page makes links of addresses; on platforms they can be copied.
  [/!?\[([^[\]\n]*)\]\((https?:[^\s()]+)\)/g, '$1 $2'],
  [/\*\*(?=\S)([^*\n]+?)\*\*/g, '<b>$1</b>'],
  [/(?<![\w*])\*(?=[^\s*])([^*\n]*[^\s*])\*(?![\w*])/g, '$1'],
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
