/*
 * Turns one scripted utterance into the content type and JSON string of a message. The kind is
 * told by which key the object has, and the first match wins. Files have to be stored beforehand
 * under the keys looked up here, and cards have to be in the database.
 */
import { accessway, contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import type { Office } from '../office'
import type { StoredFile } from './sampleFiles'
import type { Said } from './scene'

type Form = keyof MessageContents

/**
 * Which form a card takes depends on the channel, so a scene may use cards only on these three.
 */
const cardForms: Record<number, Form> = {
  [accessway.douyin]: 'dymsgcard',
  [accessway.kuaishou]: 'kscard',
  [accessway.xiaohongshu]: 'xhsmsgtool',
}

/**
 * Ties the type's number to the shape of its content, so that the compiler rejects a mismatch.
 */
const form = <Name extends Form>(name: Name, content: MessageContents[Name] & { extra?: string }) => ({
  contenttype: contentType[name],
  content: JSON.stringify(content),
})

/** What somebody says in a sample conversation, as a message holds it. */
export function saidContent(
  { store }: Office,
  files: Map<string, StoredFile>,
  channel: number,
  said: Said,
): { contenttype: number; content: string } {
  if (typeof said === 'string') return form('txt', { content: said })
  if ('note' in said) return form('txt', { content: said.note, extra: JSON.stringify({ replytype: 1 }) })
  // Has to be asked before `picture`, since a left message may bring a picture along and would
  // otherwise become a mere image.
  if ('left' in said) {
    const rows = said.left.map(([title, value]) => ({ title, value }))
    const images = said.picture && JSON.stringify([{ url: files.get(said.picture)!.url, thumburl: '' }])
    // The rows are a JSON string inside the JSON of the content, so readers have to parse twice.
    return form('leaveform', { content: JSON.stringify(rows), images: images ?? '' })
  }
  if ('picture' in said) return form('img', { url: files.get(said.picture)!.url, thumburl: '' })
  if ('file' in said) {
    // Documents are filed under their text; `said.file` is only the name shown.
    const { url, length } = files.get(said.text)!
    return form('file', { url, length, name: said.file })
  }
  if ('voice' in said) {
    const voice = files.get(said.voice)
    // Without a stored recording, the words of the voice message are sent as text.
    return voice ? form('voice', voice) : form('txt', { content: said.voice })
  }
  if ('questions' in said) {
    return form('txtlist', { content: said.heading, list: said.questions.map((text) => ({ text })) })
  }
  if ('video' in said) return form('video', { url: files.get(said.video)!.url, thumburl: '' })
  if ('link' in said) {
    const { link: linkurl, title, description } = said
    return form('imgtxtlink', { title, description, imgurl: files.get('sofa')!.url, linkurl })
  }
  if ('form' in said) {
    return form('form', { content: JSON.stringify(said.form.map(([title, value]) => ({ title, value }))) })
  }
  if ('lead' in said) {
    const clist = said.lead.map(([label, value]) => ({ label, value }))
    return {
      contenttype: contentType.dymsgcard,
      content: JSON.stringify({ content: JSON.stringify({ ctype: 0, clist }) }),
    }
  }
  const card = store
    .statement('SELECT card_type, card_id, content FROM marketing_cards WHERE card_id = ?')
    .get(said.card) as MessageContents['dymsgcard']
  return form(cardForms[channel]! as 'dymsgcard', card)
}
