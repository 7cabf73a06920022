import { contentType } from '@/contract/enums'
import type { MessageContents, MessageExtra } from '@/contract/message'
import { contentKind, pictureRef, type ContentKind } from '@/contract/messenger'
import { chosenTemplate, mediaKind } from '@/contract/messengerTemplates'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import type { Said } from '@/cloud/conversations/chat/acts/say'

function message<Form extends keyof MessageContents>(
  form: Form,
  content: MessageContents[Form],
  extra?: MessageExtra,
): Said {
  const whole = extra ? { ...content, extra: JSON.stringify(extra) } : content
  return { contenttype: contentType[form], content: JSON.stringify(whole) }
}

/** The message that a fan gets for what an editor has stored. */
export function messageOf(kind: ContentKind, content: string): Said {
  if (kind === contentKind.text) return message('txt', { content: plainAsMarkup(content) })
  if (kind === contentKind.picture) return message('img', pictureRef.parse(content))
  return templateMessage(content)
}

function templateMessage(chosen: string): Said {
  const { title, content } = chosenTemplate.parse(chosen)
  const extra = { fbbuttons: content.buttons.map((button) => ({ name: button.title, button })) }
  if ('contenttype' in content) {
    const { contenttype, url, thumburl } = content
    return message(contenttype === mediaKind.video ? 'video' : 'img', { url, thumburl }, extra)
  }
  if (!('url' in content)) return message('txt', { content: plainAsMarkup(title) }, extra)
  const { subtitle: description, thumburl: imgurl, action: linkurl } = content
  return message('imgtxtlink', { title, description, imgurl, linkurl }, extra)
}
