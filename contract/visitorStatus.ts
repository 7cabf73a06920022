/** The state of a visitor's session. It stands alone for the companies' pages, which load no more of the codes. */
export const visitorStatus = {
  leave: 0,
  visit: 1,
  wait: 2,
  chat: 3,
} as const
