import type { FastReply } from '@/contract/quickReplies'
import type { Id } from '@/contract/sharedConfig'
import { answers } from '../../area'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { COMPANY, findReply, matching, readReplies } from './records'

/** What an agent can answer with: the company's replies and the own ones, or those that hold the words. */
export function offered(desk: Desk, key = '') {
  const page = readReplies(desk, COMPANY, desk.agent.id)
  return { ...page, replys: matching(page.replys, key) }
}

const pageFor = (office: Office, agentid: number, company = readReplies(office, COMPANY)) => {
  const own = readReplies(office, agentid)
  return {
    success: true,
    groups: [...company.groups, ...own.groups],
    replys: [...company.replys, ...own.replys],
  }
}

/** A window that has just opened. */
export const offerFirst = (desk: Desk): void =>
  desk.hub.toSid(desk.agent.sid, 'JSChat.loadSelfFastreplyCompleted', pageFor(desk, desk.agent.id))

/** Every window that offers the owner's replies gets them as they are after the change. */
export function offerAnew(desk: Desk, ownerid: number): void {
  const { store, hub } = desk
  if (ownerid === COMPANY) tellChanged(desk, 'quickReplies')
  store.afterCommit(() => {
    const company = readReplies(desk, COMPANY)
    for (const agentid of ownerid === COMPANY ? hub.agents : [ownerid])
      hub.toAgent(agentid, 'JSChat.loadSelfFastreplyCompleted', pageFor(desk, agentid, company))
  })
}

/** A reply that an agent can use, with the address of its picture. */
export function singleReply(desk: Desk, id: Id): FastReply | null {
  const reply = findReply(desk, Number(id))
  if (reply?.contenttype !== 2) return reply ?? null
  return { ...reply, url: (JSON.parse(reply.content) as { url: string }).url }
}

export const readerOperations = [
  answers('hostChat', {
    fastreplySearch: offered,
    getFastreply: singleReply,

    findFastreplyByHotkeys(desk, hotkeys) {
      const { store, agent } = desk
      const found = store.first(
        store.query
          .selectFrom('replies')
          .select('id')
          .where('hotkeys', '=', hotkeys)
          .where('ownerid', '=', agent.id)
          .orderBy('id', 'desc'),
      )
      const reply = found && findReply(desk, found.id)
      return reply ? { ...reply, content: encodeURIComponent(reply.content) } : null
    },

    quickReplySearch(desk, { keyword, type }) {
      const owners = { 0: [COMPANY, desk.agent.id], 1: [desk.agent.id], 2: [COMPANY] }[type]
      const { replys } = readReplies(desk, ...owners)
      return matching(replys, keyword).map((reply) => ({ ...reply, op: reply.ownerid }))
    },
  }),
  answers('hostLeave', {
    leaveLoadFastReply: (desk) => offered(desk),
    leaveFastreplySearch: offered,
  }),
]
