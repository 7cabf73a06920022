import { encodeKept } from '@/contract/text/htmlEncode'

/** Attributes in their order, so that what nobody changes leaves the editor as it came. */
export type Attributes = readonly (readonly [name: string, value: string])[]

export const attributesOf = (element: Element): Attributes =>
  Array.from(element.attributes, ({ name, value }) => [name, value] as const)

export const openingTag = (tag: string, attributes: Attributes) =>
  `<${tag}${attributes.map(([name, value]) => ` ${name}="${encodeKept(value)}"`).join('')}>`
