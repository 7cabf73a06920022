/**
 * Cuts markup behind its last ">". A "<" in the second part begins no tag, and in the first each search for
 * the end of a tag succeeds, so that no text, however it is made up, takes long to read.
 */
export function splitAfterTags(markup: string): [markup: string, text: string] {
  const end = markup.lastIndexOf('>') + 1
  return [markup.slice(0, end), markup.slice(end)]
}
