/** The link that calls a number as people write it: blanks and brackets keep some phones from dialling. */
export const callLink = (number: string): string => `tel:${number.replace(/[^\d+*#,;]/g, '')}`
