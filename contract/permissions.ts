/** The numbers of all rights, by the group in which the roles page shows them; no code is numbered 10. */
const groups = {
  chat: [1, 2, 3, 4, 5, 6, 8, 11, 12],
  customer: [13, 14, 15, 16, 17],
  workorder: [18, 19, 20],
  leavemsg: [21, 22],
  history: [23, 24, 9, 25],
  report: [26, 27, 28, 29, 30, 31, 32],
  airobot: [33, 34, 35, 36, 37, 38, 39],
  interaction: [40, 41, 42, 43],
  auto: [44],
  datamonitoring: [7],
  channels: [45, 46, 47, 48],
  settings: [49, 50, 51, 52, 53, 54, 55, 56, 57, 58],
} as const

export interface PermissionGroup {
  name: keyof typeof groups
  codes: readonly string[]
}

export const permissionGroups: readonly PermissionGroup[] = Object.entries(groups).map(([name, numbers]) => ({
  name: name as PermissionGroup['name'],
  codes: numbers.map((number) => `k${number}`),
}))

/** The codes that a role can hold, in the order in which roles store them. */
export const permissionCodes: readonly string[] = permissionGroups.flatMap(({ codes }) => codes)

/** Screens whose first right opens them: without it those for what stands there allow nothing. */
const opened: readonly string[] = ['airobot', 'interaction', 'channels', 'settings']

/** The right that a code needs beside it, by the code. */
export const opening: ReadonlyMap<string, string> = new Map(
  permissionGroups
    .filter(({ name }) => opened.includes(name))
    .flatMap(({ codes: [first, ...inside] }) => inside.map((code) => [code, first!] as const)),
)

/** The codes in a role's text. */
export const codesOf = (permission: string): string[] => {
  const held = permission.split(',')
  return permissionCodes.filter((code) => held.includes(code))
}
