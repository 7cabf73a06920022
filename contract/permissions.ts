/** The codes that a role can hold, in the order in which roles store them; no code is numbered 10. */
export const permissionCodes: readonly string[] = [
  [1, 2, 3, 4, 5, 6, 8, 11, 12],
  [13, 14, 15, 16, 17],
  [18, 19, 20],
  [21, 22],
  [23, 24, 9, 25],
  [26, 27, 28, 29, 30, 31, 32],
  [33, 34, 35, 36, 37, 38, 39],
  [40, 41, 42, 43],
  [44, 7],
  [45, 46, 47, 48],
  [49, 50, 51, 52, 53, 54, 55, 56, 57, 58],
].flatMap((group) => group.map((number) => `k${number}`))
