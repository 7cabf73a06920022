/** The company's words to a visitor who waits, with the visitor's place in the queue wherever they ask for it. */
export const queueText = (text: string, place: number): string => text.replaceAll('[number]', String(place))
