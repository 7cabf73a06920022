type Holds = (head: Buffer) => boolean

const at =
  (place: number, ...starts: (string | number[])[]): Holds =>
  (head) =>
    starts.some((start) => {
      const bytes = typeof start === 'string' ? Buffer.from(start, 'latin1') : Buffer.from(start)
      return head.subarray(place, place + bytes.length).equals(bytes)
    })

const inRiff =
  (kind: string): Holds =>
  (head) =>
    at(0, 'RIFF')(head) && at(8, kind)(head)

/** Sound and film share their container with pictures that no browser draws. */
const isFilm: Holds = (head) => at(4, 'ftyp')(head) && !at(8, 'hei', 'mif1', 'avif')(head)
const isText: Holds = (head) => head.every((byte) => byte >= 32 || (byte >= 9 && byte <= 13))

/** What pages show or play: its content alone decides, since people can't tell what their device made. */
const shown: [is: Holds, ...extensions: string[]][] = [
  [at(0, '\x89PNG\r\n\x1a\n'), 'png'],
  [at(0, [0xff, 0xd8, 0xff]), 'jpg', 'jpeg'],
  [at(0, 'GIF8'), 'gif'],
  [inRiff('WEBP'), 'webp'],
  [at(0, 'BM'), 'bmp'],
  [inRiff('WAVE'), 'wav'],
  [at(0, [0x1a, 0x45, 0xdf, 0xa3]), 'webm'],
  [at(0, 'OggS'), 'ogg'],
  [at(0, 'ID3', [0xff, 0xfb], [0xff, 0xf3]), 'mp3'],
  [isFilm, 'mp4', 'm4a', 'mov'],
]

/** What is only passed on: its name must say the same as its content. */
const passed: typeof shown = [
  [at(0, '%PDF-'), 'pdf'],
  [at(0, 'PK\x03\x04'), 'zip', 'docx', 'xlsx', 'pptx'],
  [at(0, [0xd0, 0xcf, 0x11, 0xe0, 0xa1, 0xb1, 0x1a, 0xe1]), 'doc', 'xls', 'ppt', 'wps'],
  [at(0, 'Rar!'), 'rar'],
  [at(0, '7z\xbc\xaf\x27\x1c'), '7z'],
  [isText, 'txt', 'csv', 'log', 'json', 'xml', 'md'],
]

/** How much of a file `extensionFor` needs to see. */
export const HEAD = 512

/** The extension under which a visitor's file is kept; none for kinds that aren't taken. */
export function extensionFor(name: string, head: Buffer): string | undefined {
  const named = /\.([^.]*)$/.exec(name)?.[1]?.toLowerCase() ?? ''
  const find = (kinds: typeof shown) =>
    kinds.find(([is]) => head.length > 0 && is(head))?.slice(1) as string[]
  const media = find(shown)
  if (media) return media.includes(named) ? named : media[0]
  return find(passed)?.find((extension) => extension === named)
}

const pictures = ['png', 'jpg', 'gif', 'webp', 'bmp']

/** Whether it is a film, not only the sound of one in the same container. */
export const isVideo = (head: Buffer): boolean =>
  ['mp4', 'webm'].includes(extensionFor('', head) ?? '') && !at(8, 'M4A', 'M4B')(head)

/** Whether a browser would draw the file, whatever its name says. */
export const isPicture = (head: Buffer): boolean => pictures.includes(extensionFor('', head) ?? '')
