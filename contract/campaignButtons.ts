/** What a button of a campaign's card does, by its `acttype`. Visitors' pages need it too: it stands apart from all that checks requests. */
export const buttonAct = { send: 0, call: 1, open: 2, close: 3, copy: 4 } as const
