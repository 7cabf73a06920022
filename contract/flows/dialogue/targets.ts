/** Where a value comes from or goes: the customer fields that agents see, or the variables. */
export const targetKinds = { field: 0, variable: 1 } as const
export type TargetKind = 0 | 1
