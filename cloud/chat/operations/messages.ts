/*
 * Passes the window's requests to correct, withdraw or forward messages, or to open a colleague
 * chat, on to the functions that do it, reshaping only arguments and results.
 */
import { answers } from '../../area'
import { openColleagueChat } from '../colleagues'
import { editMessage, recallMessage } from '../corrections'
import { forwardMessage, forwardTargets } from '../forwarding'

export const messageOperations = answers('hostChat', {
  editMsg: (desk, { visitorid, msgid, content }) => ({ msg: editMessage(desk, visitorid, msgid, content) }),

  undoMsg(desk, visitorid, msgid) {
    recallMessage(desk, visitorid, msgid)
    return { msgid }
  },

  forwardSearch: (desk, { word, contenttype }) => forwardTargets(desk, word, contenttype),
  forwardMsg: (desk, { content, vids, note }) => forwardMessage(desk, content, vids, note),

  // `oid` is turned into a number before the call.
  openColleagueChat: (desk, { oid }) => ({ visitorid: openColleagueChat(desk, Number(oid)) }),
})
