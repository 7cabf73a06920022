/*
 * Keeps the tab and visibility of the side column, which is hidden when narrow and shown again
 * otherwise.
 */
import { shallowReactive } from 'vue'
import { foldBelow } from '../columns'

export type RightTab = 'reply' | 'customer' | 'customize'

/** The column beside the open conversation. */
export const rightColumn = shallowReactive({ shown: true, tab: 'reply' as RightTab })

foldBelow(900, (isNarrow) => (rightColumn.shown = !isNarrow))
