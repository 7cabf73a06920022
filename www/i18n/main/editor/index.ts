const files = import.meta.glob<Record<string, string>>('./editor_*.json', { import: 'default' })

/** The texts of the rich-text editor's own tools, under the keys that its library looks up. */
export const editorTexts = (lng: string): Promise<Record<string, string>> =>
  (files[`./editor_${lng}.json`] ?? files['./editor_en.json']!)()
