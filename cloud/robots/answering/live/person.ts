/*
 * Works out whether a website visitor may ask for an agent by a button, and hands the conversation
 * over when they do. The press goes through the same check as the display, so both follow the AI
 * employee's `reception_transfer` setting and the session's current state.
 */
import { accessway, visitorStatus } from '@/contract/enums'
import { robot } from '@/cloud/conversations/chat/acts/by'
import { handOver } from '@/cloud/conversations/chat/acts/transfer'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { asked } from '@/cloud/conversations/chat/turn/turn'
import type { Office } from '../../../office'
import { recordHandover } from '../../analysis/record'
import { readSetting } from '@/cloud/ground/settings/records'
import { beginAnew } from '../memory'

/** Whether the chat shows a button that brings an agent: on websites, while an AI employee answers who has it. */
export const offersPerson = ({ store }: Office, session: LiveSession): true | undefined =>
  session.status === visitorStatus.chat &&
  session.currentoperatortype === 1 &&
  session.accessway === accessway.web &&
  readSetting(store, 'reception_transfer', session.currentoperatorid).showbtn === 1
    ? true
    : undefined

/** The visitor pressed it. */
export function askForPerson(office: Office, visitorid: string): void {
  const session = office.chat.live.get(visitorid)
  // A button still on the screen may be out of date: if the chat has ended or an agent has it by
  // now, the press changes nothing.
  if (!session || !offersPerson(office, session)) return
  const now = office.clock.now().getTime()
  office.chat.live.changeSession(session, asked(session, now))
  beginAnew(office.store, session.sessionid)
  recordHandover(office, session.sessionid)
  handOver(office, session, robot(session.currentoperatorid))
}
