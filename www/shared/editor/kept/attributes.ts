/** Attributes in their order, so that what nobody changes leaves the editor as it came. */
export type Attributes = readonly (readonly [name: string, value: string])[]

export const attributesOf = (element: Element): Attributes =>
  Array.from(element.attributes, ({ name, value }) => [name, value] as const)

const references: Record<string, string> = { '&': '&amp;', '"': '&quot;', '<': '&lt;', '>': '&gt;' }
const encode = (value: string) => value.replace(/[&"<>]/g, (character) => references[character]!)

export const openingTag = (tag: string, attributes: Attributes) =>
  `<${tag}${attributes.map(([name, value]) => ` ${name}="${encode(value)}"`).join('')}>`
