/*
 * Decides what batch mode offers for the chosen conversations and sends the matching requests. The
 * offer and the request share their predicates: one fitting conversation is enough for an action
 * to appear, and the request then leaves out those that don't fit. The selection lives in
 * batchSelect and is emptied by its exit, so whatever a request needs is read before that.
 */
import { mayEnd, mayTransfer } from '@/contract/conversationRights'
import { visitorStatus } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { getVisitorName } from '@/www/shared/config/lookups'
import { checkPermissions } from '@/www/shared/config/permissions'
import { showConfirm, showDone, showFailed } from '@/www/shared/prompts'
import { blackList } from '../header/blackList'
import { actor } from '../list/viewer'
import { batchSelect } from './batchSelect'
import { transfer } from './transfer'

const { visit, leave, wait, chat } = visitorStatus

const isIn =
  (...states: number[]) =>
  ({ status }: Session) =>
    states.includes(status)
const isRunning = isIn(chat, wait)
const isWaiting = isIn(wait)
const isIdle = isIn(visit, leave)

const canTransfer = (session: Session) => isRunning(session) && mayTransfer(session, actor())
const canEnd = (session: Session) => isRunning(session) && mayEnd(session, actor())

/** Which actions the chosen conversations offer to this agent. */
export function offeredActions(selected: readonly Session[]) {
  // Tagging and blocking rest on permission alone, whatever the states. With one idle conversation
  // chosen and all permissions held, the offer is tagCustomer, block and invite.
  return {
    transfer: selected.some(canTransfer),
    tagCustomer: checkPermissions('k12'),
    block: checkPermissions('k11'),
    close: selected.some(canEnd),
    accept: selected.some(isWaiting),
    invite: checkPermissions('k1') && selected.some(isIdle),
  }
}

const idOf = ({ visitorid }: Session) => visitorid
const placeOf = ({ visitorid, sessionid }: Session) => ({ visitorid, sessionid })

/** Asks first and leaves batch mode; only those with which the agent may do it are meant. */
function ask(
  question: 'string129' | 'string130' | 'string131',
  fits: (session: Session) => boolean,
  request: (sessions: Session[]) => Promise<number>,
): void {
  const { getLngStr } = Main_MultiLang
  showConfirm(getLngStr('string13'), getLngStr(question), async () => {
    // Read after the agent has agreed, so a conversation that was dropped or unchecked while the
    // question stood isn't sent. It must come before exit, which empties the selection.
    const sessions = batchSelect.selected().filter(fits)
    batchSelect.exit()
    // Nothing goes out when no conversation fits any more. The answer is a code, and anything but
    // 0 counts as failure.
    if (sessions.length && (await request(sessions))) showFailed()
  })
}

async function tag(operation: 'batchTagSession' | 'batchTagCustomer', tagid: string): Promise<void> {
  // Taken before exit for the same reason as in ask, but without a question or a filter.
  const visitors = batchSelect.selected().map(placeOf)
  batchSelect.exit()
  const code = await api.invoke('hostChat', operation, { tagid, visitors })
  if (code) showFailed()
  else showDone()
}

/** What batch mode does with the chosen conversations. */
export const batchActions = {
  // Batch mode stays on here, so the selection outlives a cancelled dialog.
  transfer: (): void => transfer.batch(batchSelect.selected().filter(canTransfer)),

  block: (): void =>
    blackList.batchAdd(
      batchSelect.selected().map((session) => ({
        visitorid: session.visitorid,
        accessway: session.accessway,
        name: getVisitorName(session),
      })),
    ),

  batchCloseChat: (): void =>
    ask('string129', canEnd, (sessions) => api.invoke('hostChat', 'batchCloseChat', sessions.map(idOf))),
  batchAcceptChat: (): void =>
    ask('string130', isWaiting, (sessions) => api.invoke('hostChat', 'batchAcceptChat', sessions.map(idOf))),
  batchInviteChat: (): void =>
    ask('string131', isIdle, (sessions) => api.invoke('hostChat', 'batchInviteChat', sessions.map(placeOf))),

  batchTagSession: (tagid: string): Promise<void> => tag('batchTagSession', tagid),
  batchTagCustomer: (tagid: string): Promise<void> => tag('batchTagCustomer', tagid),
}
