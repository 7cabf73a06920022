/**
 * What somebody typed, for a message that is read as markup: what looks like a tag or a reference stays what it is.
 * All other texts are left as they were, so that searches and platforms find the same words.
 */
export const plainAsMarkup = (text: string): string =>
  text.replace(/&(?=(?:[a-z][a-z\d]*|#\d+|#x[\da-f]+);)/gi, '&amp;').replace(/<(?=[a-z/!])/gi, '&lt;')

/** Where a line ends without a sign of it: editors leave the first one without a block, and the next begins behind its words. */
export const LINE_BEHIND = /(?:[^\s>]|<\/(?:a|b|em|font|i|span|strong|u)>)(?=<(?:p|div|ul|ol|li|h[1-6])\b)/gi

/**
 * Markup for lists, which have one line and take all from "<" to ">" for a tag: each "<" that begins none is escaped, and the words
 * of two lines don't become one.
 */
export const listedMarkup = (markup: string): string =>
  markup
    .replace(/<br ?\/?>|\r\n|\r|\n/gi, ' ')
    .replace(/<\/(?:p|div|li|td|h[1-6])>(?!$)/gi, '$& ')
    .replace(LINE_BEHIND, '$& ')
    .replace(/<(?![a-z/!])/gi, '&lt;')
