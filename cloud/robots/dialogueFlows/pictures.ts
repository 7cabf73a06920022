/**
 * Holds the line drawings of the templates, wraps each in one SVG frame of 48 by 48 and pairs it
 * with the path it is served under. The keys also form the type from which templates choose.
 */
const pictures = {
  contact: '<circle cx="24" cy="17" r="7"/><path d="M10 40c0-9 6-14 14-14s14 5 14 14"/>',
  mail: '<rect x="7" y="12" width="34" height="25" rx="4"/><path d="M8 15l16 13 16-13"/>',
  ways: '<path d="M8 24h10c8 0 6-12 14-12h6M18 24c8 0 6 12 14 12h6M18 24h20"/><path d="M35 8l5 4-5 4M35 20l5 4-5 4M35 32l5 4-5 4"/>',
  hours: '<circle cx="24" cy="24" r="17"/><path d="M24 13v11l8 5"/>',
  complaint: '<path d="M8 10h32v24H24l-8 7v-7H8z"/><path d="M24 16v8M24 28.5v.5"/>',
} as const
export type TemplatePicture = keyof typeof pictures

const drawn = (lines: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill="none" stroke="#0b8276" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round">${lines}</svg>`

/**
 * Without a leading slash, as templates give it for their icon; the served path puts one before
 * it.
 */
export const pathOf = (picture: TemplatePicture): string => `flow-templates/${picture}.svg`

/** The pictures of templates by their paths. */
export const templatePictures = Object.entries(pictures).map(
  ([name, lines]) => [`/${pathOf(name as TemplatePicture)}`, drawn(lines)] as const,
)
