import { shallowReactive } from 'vue'

export const rightTabs = ['reply', 'customer', 'customize'] as const

/** The column beside the open conversation. */
export const rightColumn = shallowReactive({
  shown: true,
  tab: 'reply' as (typeof rightTabs)[number],
})
