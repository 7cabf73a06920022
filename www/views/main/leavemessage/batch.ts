/*
 * Gives several ticked messages another status: the agent ticks, confirms, and one request goes
 * out for all of them. The answer comes back through the published callback and resumes the
 * waiting function. The list then takes over each changed status, and the open conversation
 * follows if it was among them.
 */
import { shallowReactive } from 'vue'
import type { ChangedLeaveMessages } from '@/contract/leaveMessages'
import { Main_MultiLang } from '@/www/i18n/main'
import { Leavemessage_MultiLang } from '@/www/i18n/main/leavemessage'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { nameRead } from '@/www/shared/config/lookups'
import { showConfirm, showDone, showUndone } from '@/www/shared/prompts'
import { chatWinSet, conversation, getLeaveMessage } from './conversation'
import { leaveList, setStatus } from './leaveList'

/** Several messages that get another status at once. */
export const batch = shallowReactive({
  on: false,
  ticked: [] as readonly string[],
})

export const leaveBatch = (): void => void Object.assign(batch, { on: false, ticked: [] })

export function tick(sessionid: string): void {
  const { ticked } = batch
  // A new array each time, since the state is shallow and a push into the old one would go
  // unnoticed.
  batch.ticked = ticked.includes(sessionid)
    ? ticked.filter((other) => other !== sessionid)
    : [...ticked, sessionid]
}

const answers = answersInTurn<Partial<ChangedLeaveMessages>>()
export const batchUpdateStatusCallback = answers.arrive

/** Asks first, with the name under which the list offers it. */
export function askBatch(status: 2 | 3, name: string): void {
  if (!batch.ticked.length) return
  const question = Leavemessage_MultiLang.getLngStr('err_tip_2', name)
  showConfirm(Main_MultiLang.getLngStr('string13'), question, () => void batchUpdateStatus(status))
}

async function batchUpdateStatus(status: 2 | 3): Promise<void> {
  // Read after the confirmation, so a ticked message that has left the list meanwhile isn't sent.
  const chosen = (leaveList.items ?? []).filter(({ sessionid }) => batch.ticked.includes(sessionid))
  const sids = chosen.map(({ sessionid }) => sessionid)
  if (!sids.length) return
  batch.ticked = []
  const { data = [] } = await answers.after(() =>
    api.send('hostLeave', 'batchUpdateStatus', { sids, status }),
  )
  leaveBatch()
  // What the answer doesn't name counts as not done: with three sent and two in data, the third is
  // shown by its visitor's name. An answer without data leaves all of them undone.
  const left = chosen.filter((item) => !data.some(({ sessionid }) => sessionid === item.sessionid))
  if (left.length) showUndone(left.map(({ nickname }) => nameRead(nickname)))
  else showDone()
  for (const changed of data) setStatus(changed.sessionid, changed.status)
  const open = data.find(({ sessionid }) => sessionid === conversation.item?.sessionid)
  if (!open) return
  chatWinSet(open)
  // The status alone is set at once; the entries are asked for again.
  getLeaveMessage(open.sessionid)
}
