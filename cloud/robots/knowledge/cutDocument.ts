import type { ChunkSettings, FileProblem } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { cutText } from './cutting'
import { documentText } from './documentText'

export interface CutDocument {
  /** From these questions are answered. */
  pieces: string[]
  /** How many of its pages are pictures, whose words it lacks. */
  pictures?: number
  /** Why there are none. */
  reason?: FileProblem
}

const nameOf = (error: unknown) => (error instanceof Error ? error.name : '')

/** Reads a document and cuts it. One without a text that can be read is kept as one that couldn't be learnt. */
export async function cutDocument(content: Uint8Array, settings: ChunkSettings): Promise<CutDocument> {
  try {
    const { pages, pictures, isDrawn } = await documentText(content)
    const pieces = cutText(pages, settings)
    return pieces.length ? { pieces, pictures } : { pieces, reason: isDrawn ? 'scanned' : 'empty' }
  } catch (error) {
    if (error instanceof ServiceError && error.message === 'limit_error')
      return { pieces: [], reason: 'long' }
    return { pieces: [], reason: nameOf(error) === 'PasswordException' ? 'locked' : 'unreadable' }
  }
}
