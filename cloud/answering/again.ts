/*
 * Lets a robot ask once more when a visitor stays silent. `waitForReply` notes the last message
 * and plans a job; the job speaks only if that message is still the last and nothing was asked
 * before.
 */
import { contentType } from '@/contract/enums'
import { usualSkills } from '@/contract/robots'
import { job } from '../jobs/job'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { keepInMind, remember } from './memory'
import { lastMessage, served, speak, type Served } from './speaking'

const lines = {
  zh: '请问还有什么可以帮您的吗？',
  other: 'Is there anything else I can help you with?',
}

/** Asks once more when a visitor doesn't reply, once in a conversation. */
export const askingAgain = job<Served & { after: number }>({
  name: 'robot asks again',
  // Conditions are checked anew, since the conversation may have moved on during the delay. Any
  // later message, whoever wrote it, calls the question off.
  change(office, { after, ...talk }) {
    const session = served(office, talk)
    if (!session || lastMessage(office, talk.sessionid) !== after) return
    const memory = remember(office.store, talk.sessionid)
    if (memory.hasAsked) return
    keepInMind(office.store, talk.sessionid, { ...memory, hasAsked: true })
    const content = ['cn', 'big5'].includes(session.lng) ? lines.zh : lines.other
    speak(office, session, talk.robotid, [{ contenttype: contentType.txt, content: { content } }])
  },
})

/**
 * Stored values override the usual ones key by key. A delay of 30 seconds becomes 30,000 ms from
 * now.
 */
export function waitForReply(office: Office, talk: Served): void {
  const skill = {
    ...usualSkills.autoask,
    ...readSetting(office.store, 'skills_config', talk.robotid).autoask,
  }
  if (!skill.enabled || remember(office.store, talk.sessionid).hasAsked) return
  const at = office.clock.now().getTime() + skill.delayseconds * 1_000
  const after = lastMessage(office, talk.sessionid)
  office.jobs.add(askingAgain, { ...talk, after }, { at, about: talk.sessionid })
}
