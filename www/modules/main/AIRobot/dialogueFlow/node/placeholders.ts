const attribute = (tag: string, name: string) =>
  new RegExp(`\\b${name}=(?:"([^"]*)"|'([^']*)')`, 'i').exec(tag)?.slice(1).find(Boolean) ?? ''

/** A text as the service fills it in: "#{qvt-field,phone}" stands where the editor shows a chip. */
export const withPlaceholders = (markup = ''): string =>
  markup.replace(
    /<span\b([^>]*\bdata-kind=(["'])qvt\2[^>]*)>.*?<\/span>/gis,
    (_, tag: string) => `#{${attribute(tag, 'data-type')},${attribute(tag, 'data-id')}}`,
  )
