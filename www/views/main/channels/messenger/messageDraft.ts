import { contentKind, pictureRef, type ContentKind } from '@/contract/messenger'
import type { MessengerTemplateRow } from '@/contract/messengerTemplates'

/** A picture or video that was chosen or uploaded. */
export interface ChosenFile {
  url: string
  thumburl: string
}

/** What fans get, with the fields of all its kinds; each kind shows its own. */
export interface MessageDraft {
  kind: ContentKind
  text: string
  picture?: ChosenFile
  template?: MessengerTemplateRow
}

export function messageDraft(kind: ContentKind = contentKind.text, content = ''): MessageDraft {
  if (kind === contentKind.picture) return { kind, text: '', picture: pictureRef.parse(content) }
  if (kind === contentKind.template)
    return { kind, text: '', template: JSON.parse(content) as MessengerTemplateRow }
  return { kind, text: content }
}

/** The content as it is stored; empty where nothing was written or chosen yet. */
export function contentOfMessage({ kind, text, picture, template }: MessageDraft): string {
  if (kind === contentKind.text) return text.trim()
  if (kind === contentKind.template) return template ? JSON.stringify(template) : ''
  return picture ? JSON.stringify({ thumburl: picture.thumburl, url: picture.url }) : ''
}
