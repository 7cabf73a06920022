import { z } from 'zod'

/**
 * The views of a table of sources: the ways in which visitors came ("" and "0": 0 directly, 1 by a link, 2 by a search
 * engine), the links, the engines by their numbers from 2 on, the pages where visits began, and those where
 * conversations were opened.
 */
export const sourceViews = ['', '0', '1', '2', '3', '4'] as const
export const sourceView = z.enum(sourceViews)
export type SourceView = z.output<typeof sourceView>
