/** The fields of an agent's card, each with the most characters it can hold. */
export const cardLimits = {
  friendlyname: 100,
  signature: 500,
  mobile: 50,
  tel: 50,
  email: 100,
  qq: 20,
  weixin: 100,
} as const

export type CardField = keyof typeof cardLimits
export type AccountCard = Record<CardField, string>
