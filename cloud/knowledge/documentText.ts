import { extensionFor, HEAD } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'

/** Texts without a mark of their own are in UTF-8, or in the code of older Chinese programs. */
function decoded(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('gb18030').decode(bytes)
  }
}

/** The text of a document, page by page; its content tells what it is. */
export async function documentText(bytes: Uint8Array): Promise<string[]> {
  const head = Buffer.from(bytes.subarray(0, HEAD))
  if (extensionFor('.pdf', head) === 'pdf') {
    // Read only when it is needed: it is large.
    const { extractText } = await import('unpdf')
    const { text } = await extractText(new Uint8Array(bytes))
    return text
  }
  if (extensionFor('.txt', head) !== 'txt') throw new ServiceError('format_error')
  return [decoded(bytes)]
}
