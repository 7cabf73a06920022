const attribute = (tag: string, name: string) =>
  new RegExp(`\\b${name}=(?:"([^"]*)"|'([^']*)')`, 'i').exec(tag)?.slice(1).find(Boolean) ?? ''

/** Writes something else where a text has chips; they are known by their type and id. */
export const replaceChips = (
  markup: string,
  write: (type: string, id: string, chip: string) => string,
): string =>
  markup.replace(/<span\b([^>]*\bdata-kind=(["'])qvt\2[^>]*)>.*?<\/span>/gis, (chip, tag: string) =>
    write(attribute(tag, 'data-type'), attribute(tag, 'data-id'), chip),
  )

/** A text as the service fills it in: "#{qvt-field,phone}" stands where the editor shows a chip. */
export const withPlaceholders = (markup = ''): string =>
  replaceChips(markup, (type, id) => `#{${type},${id}}`)
