import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { inviteScore, mayInvite } from '@/cloud/conversations/chat/acts/score'
import { readSetting } from '@/cloud/ground/settings/records'
import type { VisitorDoor } from './door'

/** Asks visitors for a rating when their conversation has ended, unless an agent did so before. */
export function inviteAfterEnding({ office, lines }: VisitorDoor): void {
  const { store, chat, events } = office
  events.on('ended', ({ visitorid, sessionid }) => {
    const session = chat.live.get(visitorid)
    if (session?.sessionid !== sessionid || !lines.has(visitorid)) return
    if (readSetting(store, 'evatauto') && mayInvite(office, session)) inviteScore(office, session, SERVICE)
  })
}
