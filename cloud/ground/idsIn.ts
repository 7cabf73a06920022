/** The ids of a text that joins them by ",", as records and pages hold them. */
export const idsIn = (text = ''): number[] => text.split(',').filter(Boolean).map(Number)
