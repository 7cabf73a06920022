/*
 * Handles messages after they are written: editing, recalling and forwarding them, and opening a
 * talk with a colleague to write to.
 */
import { answers } from '../../../area'
import { openColleagueChat } from '../colleagues'
import { editMessage, recallMessage } from '../corrections'
import { forwardMessage, forwardTargets } from '../forwarding'
import { inOrderAfter } from '../inOrder'
import { translatedAgain } from '../translating'

export const messageOperations = answers('hostChat', {
  editMsg(desk, { visitorid, msgid, content }) {
    const edit = (text: string) => ({ msg: editMessage(desk, visitorid, msgid, text, content) })
    const translating = translatedAgain(desk, visitorid, msgid, content)
    // With a translation the edit waits in the conversation's queue; otherwise it happens at once.
    // `edit` gets the text for the visitor, and `content` keeps the agent's own words beside it.
    return translating ? inOrderAfter(desk, visitorid, translating, edit) : edit(content)
  },

  undoMsg(desk, visitorid, msgid) {
    recallMessage(desk, visitorid, msgid)
    return { msgid }
  },

  forwardSearch: (desk, { word, ...message }) => forwardTargets(desk, word, message),
  forwardMsg: (desk, { content, vids, note, languages }) =>
    forwardMessage(desk, content, vids, note, languages),

  openColleagueChat: (desk, { oid }) => ({ visitorid: openColleagueChat(desk, Number(oid)) }),
})
