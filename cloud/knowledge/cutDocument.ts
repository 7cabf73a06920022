import type { ChunkSettings } from '@/contract/knowledge'
import { cutText } from './cutting'
import { documentText } from './documentText'

/** The pieces of a document from which questions are answered. */
export const cutDocument = async (content: Uint8Array, settings: ChunkSettings): Promise<string[]> =>
  cutText(await documentText(content), settings)
