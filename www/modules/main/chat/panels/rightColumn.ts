import { shallowReactive } from 'vue'

export type RightTab = 'reply' | 'customer' | 'customize'

/** The column beside the open conversation. */
export const rightColumn = shallowReactive({ shown: true, tab: 'reply' as RightTab })
