/*
 * Blocks one or several visitors through a dialog, and unblocks a single one after a question.
 * Both ways of adding reset the dialog before they fill it, confirm sends what it holds, and
 * remove works without it. A success is also written into the open conversation if it concerns
 * that visitor, so its mark is right without loading it again.
 */
import { shallowReactive } from 'vue'
import { accessway } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { showConfirm, showDone, showFailed } from '@/www/shared/prompts'
import { batchSelect } from '../dialogs/batchSelect'
import { isOpen, openChat } from '../openChat'

interface BlockedVisitor {
  visitorid: string
  accessway: number
  name: string
}

const report = (code: number) => (code === 0 ? showDone() : showFailed())

function setBlocked(visitorids: readonly string[], isblack: boolean): void {
  // With b open, blocking a and b marks b's conversation here; blocking only a changes nothing.
  const { current } = openChat
  if (current && visitorids.some(isOpen)) openChat.current = { ...current, isblack }
}

/** Blocks visitors after a question, and unblocks the one of the open conversation. */
export const blackList = shallowReactive({
  open: false,
  visitors: [] as readonly BlockedVisitor[],
  reason: '',
  blockip: false,
  saving: false,
  /** The visitors come from batch mode, which ends with the answer. */
  fromBatch: false,

  reset(): void {
    // Leaves `open` and `saving` alone; the callers decide about `open` themselves.
    Object.assign(blackList, { visitors: [], reason: '', blockip: false, fromBatch: false })
  },

  add(visitor: BlockedVisitor): void {
    blackList.reset()
    blackList.visitors = [visitor]
    blackList.open = true
  },

  batchAdd(visitors: readonly BlockedVisitor[]): void {
    blackList.reset()
    // Without visitors the dialog stays closed, since confirm relies on a first one.
    Object.assign(blackList, { visitors, fromBatch: true, open: visitors.length > 0 })
  },

  /** Only a single web visitor has an address of his own. */
  offersIp: (): boolean =>
    blackList.visitors.length === 1 && blackList.visitors[0]?.accessway === accessway.web,

  async confirm(): Promise<void> {
    const { reason, visitors } = blackList
    const visitorids = visitors.map(({ visitorid }) => visitorid)
    // The flag is cleared also when the request rejects. The rejection then leaves confirm, and
    // the dialog stays open with its reason.
    blackList.saving = true
    const { code } = await (
      visitorids.length > 1
        ? api.invoke('hostChat', 'batchAddBlacklist', { visitorids, reason, blockip: 0 })
        : api.invoke('hostChat', 'addBlacklist', {
            visitorid: visitorids[0]!,
            reason,
            blockip: blackList.offersIp() && blackList.blockip ? 1 : 0,
          })
    ).finally(() => (blackList.saving = false))
    if (code === 0) setBlocked(visitorids, true)
    report(code)
    // A refusal closes the dialog just as a success does; the toast tells them apart.
    blackList.open = false
    if (blackList.fromBatch) batchSelect.exit()
  },

  remove({ visitorid }: Pick<BlockedVisitor, 'visitorid'>): void {
    const { getLngStr } = Main_MultiLang
    showConfirm(getLngStr('string13'), getLngStr('string121'), async () => {
      const { code, ipblocked } = await api.invoke('hostChat', 'removeBlacklist', { visitorid })
      if (code === 0) setBlocked([visitorid], false)
      // The visitor is off the blacklist but the address is still blocked, so this notice takes
      // the place of the plain success.
      if (code === 0 && ipblocked) showConfirm('', Chat_MultiLang.getLngStr('ip_blocked'), undefined, true)
      else report(code)
    })
  },
})
