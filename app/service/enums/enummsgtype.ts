import { msgType } from '@/contract/enums'

const { robottooperator: _, ...common } = msgType

/** The host's own names for message types: those of the pages, but for code 27. */
export const enummsgtype = { ...common, operatorrefusechat: 27 } as const
