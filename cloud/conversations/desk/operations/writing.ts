/*
 * Hands texts, transcripts and voice files to the engines that rewrite, summarise, translate or
 * recognise them, and stores the summary that an agent settles on. A summary is asked for and
 * saved in two separate calls, so both compare the sessionid with the visitor's current one.
 */
import { accessway } from '@/contract/enums'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../../area'
import { engine, type Rewriting } from '@/cloud/ground/engines'
import { wordsOf } from '@/cloud/channels/textTools/changeWords'
import { fileAt } from '@/cloud/ground/files/fileAt'
import type { Desk } from '../../../office'
import { sessionFor } from '../access'
import { transcript } from '../../chat/messages/messageSearch'
import { addEvent, addPastEvent } from '../../chat/messages/messages'
import { agentName } from '../../chat/visitors/names'
import { pastSession } from '../pastSessions'
import { translateEach } from '../translating'
import { demandVisitor } from '../../chat/visitors/visitors'

const rewrite = async (desk: Desk, text: string, how: Rewriting) => ({
  content: await engine(desk, 'rewrite')(text, how),
})

/** What helps agents to write; without the engine for it each fails with a code. */
export const writingOperations = answers('hostChat', {
  adjustTone: (desk, { content, target }) => rewrite(desk, content, target),
  simplifyLanguage: (desk, { content }) => rewrite(desk, content, 'simplify'),
  correctGrammar: (desk, { content }) => rewrite(desk, content, 'correct'),

  async sessionSummary(desk, { visitorid, sessionid }) {
    const session = sessionFor(desk, visitorid)
    // Were the visitor already in a newer conversation, its summary would come back under the id
    // of the old one.
    if (session.sessionid !== sessionid) throw new ServiceError('sessionid_invalid')
    // Built for this agent's watcher, so what they may not read stays out of the summary.
    const told = transcript(desk.store, session, desk.chat.sync.watcher(desk.agent.id)!)
    return { content: await engine(desk, 'summarise')(told) }
  },

  setSessionSummary(desk, { visitorid, sessionid, summary }) {
    const { store, chat, agent } = desk
    const told = { nickname: agentName(desk, agent.id), summary }
    // While it was written, the visitor may have begun another conversation.
    if (sessionid && chat.live.get(visitorid)?.sessionid !== sessionid) {
      demandVisitor(desk, visitorid)
      // Throws if the visitor has no such session; the update below goes by sessionid alone and
      // relies on this.
      const past = pastSession(desk, visitorid, sessionid)
      store.write(() => {
        store.statement('UPDATE sessions SET summary = ? WHERE sessionid = ?').run(summary, sessionid)
        addPastEvent(desk, past, 'sessionsummary', told)
      })
      return
    }
    const session = sessionFor(desk, visitorid)
    if (session.accessway === accessway.colleague) throw new ServiceError('accessway_error')
    store.write(() => {
      // A running session is read from chat.live, so the change goes through it and not straight
      // to the table as above.
      chat.live.changeSession(session, { summary })
      addEvent(desk, session, 'sessionsummary', told)
    })
  },

  // The engine is given markup, so plain text is converted on the way in and wordsOf is applied to
  // what comes back.
  translate: async (desk, { content, from, to }) => ({
    content: wordsOf(await engine(desk, 'translate')(plainAsMarkup(content), from, to)),
  }),
  /** A list is what the window asks for by itself. */
  batchTranslate: (desk, wanted) => translateEach(desk, [wanted].flat(), !Array.isArray(wanted)),

  async voiceToText(desk, { url }) {
    const path = fileAt(desk, url)
    // A url for which fileAt finds no path is refused before the engine is asked.
    if (!path) throw new ServiceError('param_error')
    return { content: await engine(desk, 'recognise')(path) }
  },
})
