/**
 * Maps file extensions to an icon text and a color, and decides which files count as pictures and
 * which may be pasted. `kinds` is spread into one map entry per extension, so `doc`, `docx` and
 * `wps` share a look.
 */
const kinds: [extensions: string, icon: string, color: string][] = [
  ['png jpg jpeg gif webp bmp', 'IMG', '#4caf50'],
  ['doc docx wps', 'W', '#2b579a'],
  ['xls xlsx et', 'X', '#217346'],
  ['ppt pptx dps', 'P', '#d24726'],
  ['pdf', 'PDF', '#e53935'],
  ['zip', 'ZIP', '#ff9800'],
  ['rar', 'RAR', '#ff9800'],
  ['7z', '7Z', '#ff9800'],
  ['txt', 'TXT', '#607d8b'],
  ['csv', 'CSV', '#607d8b'],
  ['json', 'JSON', '#607d8b'],
  ['mp4', 'MP4', '#9c27b0'],
  ['avi', 'AVI', '#9c27b0'],
  ['mov', 'MOV', '#9c27b0'],
  ['mp3', 'MP3', '#673ab7'],
  ['wav', 'WAV', '#673ab7'],
]

const metaByExt = new Map(
  kinds.flatMap(([extensions, icon, color]) =>
    extensions.split(' ').map((extension) => [extension, { icon, color }] as const),
  ),
)
const unknown = { icon: 'FILE', color: '#999' }

const images = ['png', 'jpg', 'jpeg', 'gif', 'webp', 'bmp']
const notPasted = ['et', 'dps', 'json', 'avi']

/** Tells files apart by their extension; `FileIcon.vue` draws them. */
export const fileMeta = {
  getMetaByExt: (extension: string) => metaByExt.get(extension.toLowerCase()) ?? unknown,

  // Takes what follows the last dot: `a.b.avi` gives `avi`, while `notes` and `notes.` give an
  // empty string.
  getExtByName: (name: string): string => /\.([^.]*)$/.exec(name)?.[1]?.toLowerCase() ?? '',

  /** A pasted picture may have a type but no extension. */
  getExtByFile({ name, type }: Pick<File, 'name' | 'type'>): string {
    // A dot in the name settles it, whatever the type says. Calls through `this`, so this method
    // and `isImage` must be called on `fileMeta` itself.
    if (name.includes('.')) return this.getExtByName(name)
    const subtype = /^image\/(.+)$/.exec(type)?.[1] ?? ''
    return subtype === 'jpeg' ? 'jpg' : subtype
  },

  isImage(file: Pick<File, 'name' | 'type'>): boolean {
    return images.includes(this.getExtByFile(file))
  },

  // Expects lower case, as `getExtByName` gives it. Unknown extensions are refused.
  isAllowPaste: (extension: string): boolean => metaByExt.has(extension) && !notPasted.includes(extension),
}
