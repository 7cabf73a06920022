/*
 * Turns a press on a widget's menu button into a message from the service. answerButton finds the
 * widget, looks the button up again in the stored menu and says what answerOf makes of it. The
 * content comes from the settings, never from the page, which sends only a place and a name.
 */
import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { menuContent, menuKind, menuMessage, type MenuItem } from '@/contract/selfMenu'
import { languageCoded } from '@/contract/visitorLanguages'
import { SERVICE } from '../chat/acts/by'
import { say } from '../chat/acts/say'
import { currentSession } from '../chat/visitors/visits'
import type { Office } from '../../office'
import { openWidget, settingsOf, textKey } from './look'
import { menuOf } from './selfMenu'

interface Pressed {
  appid: string
  place: number
  name: string
}

/**
 * Answers a button of a widget's menu, as a page in this language shows it. It asks nobody for a conversation, and begins none
 * after one that the visitor may still rate; a button that is gone by now does nothing.
 */
export function answerButton(
  office: Office,
  visitorid: string,
  { appid, place, name }: Pressed,
  lng: string,
): void {
  const widget = openWidget(office, { appid }, visitorid)
  // The place counts within the filtered list of menuOf, from which menuButtons also draws the
  // page, so both must filter alike. A place beyond the end gives undefined.
  const item = widget && menuOf(settingsOf(office, widget), textKey(languageCoded(lng)))[place]
  // The name guards against a menu that changed after the page drew it, when another button may
  // stand at that place.
  if (item?.name !== name || Number(item.kind) !== menuKind.message) return
  const session = office.chat.live.get(visitorid) ?? currentSession(office, visitorid)
  say(office, session, SERVICE, answerOf(item))
}

function answerOf({ data: { type, content } }: MenuItem) {
  // The type parameter ties each form to its own record, so a wrong pair doesn't compile.
  const said = <Form extends keyof MessageContents>(form: Form, record: MessageContents[Form]) => ({
    contenttype: contentType[form],
    content: JSON.stringify({ ...record, sendertype: 0 }),
  })
  switch (Number(type)) {
    case menuMessage.picture: {
      const { url = '', thumburl = '' } = menuContent<'picture'>(content)
      return said('img', { url, thumburl })
    }
    case menuMessage.audio: {
      const { url = '', playlength } = menuContent<'audio'>(content)
      // A length that is missing or no number becomes 0.
      return said('voice', { url, playlength: Number(playlength) || 0 })
    }
    case menuMessage.link: {
      const { title = '', imgurl = '', linkurl = '', description = '' } = menuContent<'link'>(content)
      return said('imgtxtlink', { title, imgurl, linkurl, description })
    }
    // Types without a case of their own are answered as text too.
    default:
      return said('txt', { content: plainAsMarkup(content) })
  }
}
