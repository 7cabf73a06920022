// Apart from the texts, since every page of a company's site loads it.

let isNew = false

export const noteChoice = (): void => void (isNew = true)

/** Whether the visitor has chosen a language since this was asked last. */
export function newlyChosen(): boolean {
  const was = isNew
  isNew = false
  return was
}
