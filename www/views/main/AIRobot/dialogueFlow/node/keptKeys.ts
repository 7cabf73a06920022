/** The chosen intents; those that were there keep their keys, and with them the lines that leave them. */
export const keptKeys = <Listed extends { key: string; id?: number }, Chosen extends { id: number }>(
  listed: readonly Listed[],
  chosen: readonly Chosen[],
  newKey: () => string,
): (Chosen & { key: string })[] =>
  chosen.map((intent) => ({ ...intent, key: listed.find(({ id }) => id === intent.id)?.key ?? newKey() }))
