import { contentType } from '@/contract/enums'

const { txt, xhscommentmsg, file, imgtxtlink, appcard } = contentType

/** Where the words of a message stand that somebody writes: files have names, and links are described. */
export const worded: Partial<Record<number, readonly string[]>> = {
  [txt]: ['content'],
  [xhscommentmsg]: ['content'],
  [file]: ['name'],
  [imgtxtlink]: ['title', 'description'],
  [appcard]: ['title'],
}
