/*
 * Passes on the two signals of a page that leave no message: that the visitor types, and how far
 * they have read. Both look up the live session first and do nothing without one, or on a channel
 * that has no such signal. Unlike writing, neither throws when it isn't allowed.
 */
import { channelCan } from '@/contract/channelRules'
import { accessway } from '@/contract/enums'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { visitorReads, visitorTypes } from '@/cloud/conversations/chat/visitorActions'
import type { Caller } from './door'
import { visitorFeatures } from './features'
import { newestId } from './history'
import { mayWrite } from './mayWrite'

type Frame<Kind extends FromVisitorPage['kind']> = Extract<FromVisitorPage, { kind: Kind }>

/** Platforms don't tell when their customers type. */
export function type({ office, origin }: Caller, visitorid: string, { text }: Frame<'typing'>): void {
  const isWeb = office.chat.live.get(visitorid)?.accessway === accessway.web
  if (!isWeb || !mayWrite(office, visitorid, origin.ip)) return
  // Without the preview the agent side still gets the signal, but with empty text.
  visitorTypes(office, visitorid, visitorFeatures(office).preview ? text : '')
}

/** Few platforms tell how far their customers have read. */
export function read({ office }: Caller, visitorid: string, { id }: Frame<'read'>): void {
  const channel = office.chat.live.get(visitorid)?.accessway
  if (!channel || !channelCan(channel, 'readMark')) return
  // Nobody has read what wasn't written yet.
  visitorReads(office, visitorid, Math.min(id, newestId(office, visitorid)))
}
