const characters: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', nbsp: ' ' }

/** What somebody reads who sees a message with formats: its lines, without tags. */
export const plainOf = (markup: string): string =>
  markup
    .replace(/<br\s*\/?>|<\/(?:p|div|li|h[1-6])>(?!$)/gi, '\n')
    .replace(/<img\b[^<>]*>/gi, '[IMG]')
    .replace(/<\/?[a-z][^<>]*>/gi, '')
    .replace(/&(lt|gt|amp|quot|nbsp);/gi, (_, name: string) => characters[name.toLowerCase()]!)
    .trim()
