import { shallowReactive } from 'vue'
import type { TransferCandidate } from '@/contract/session'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import { findItem } from '../list/items'
import { isOpen, openChat } from '../openChat'
import { batchSelect } from './batchSelect'
import { transferAccount } from './transferAccount'
import { newChoice, type TransferChoice } from './transferChoice'
import { refusalOf } from './transferRefusal'

type Visitor = { visitorid: string }

const take = newestAnswer()

/** The agent who serves a conversation; 0 when there is none. A robot's id may be that of an agent too. */
function servingAgent(visitorid: string): number {
  const session = isOpen(visitorid) ? openChat.current : findItem(visitorid)?.session
  return session?.currentoperatortype === 0 ? session.currentoperatorid : 0
}

/** Hands conversations to a colleague, or to an agent of another account. */
export const transfer = shallowReactive({
  /** Whether other accounts are offered. */
  outTransfer: false,
  tab: 'inner' as 'inner' | 'outer',
  open: false,
  visitorids: [] as readonly string[],
  /** Batch mode ends with the answer. */
  fromBatch: false,
  /** Why it was refused before. */
  refusal: '',

  word: '',
  /** None before the answer. */
  candidates: undefined as readonly TransferCandidate[] | undefined,
  choice: newChoice(),

  single({ visitorid }: Visitor): void {
    transfer.reset()
    transfer.visitorids = [visitorid]
    transfer.show()
  },

  batch(visitors: readonly Visitor[]): void {
    transfer.reset()
    Object.assign(transfer, { visitorids: visitors.map(({ visitorid }) => visitorid), fromBatch: true })
    transfer.show()
  },

  reset: (): void => void Object.assign(transfer, { visitorids: [], fromBatch: false }),

  show(): void {
    Object.assign(transfer, { candidates: undefined, choice: newChoice(), refusal: '' })
    void transfer.innerSearch('')
    transferAccount.reset()
    transfer.open = true
  },

  /** Asks for the colleagues whose name holds the word; the choice and its note go with the former list. */
  async innerSearch(word: string, choice = newChoice()): Promise<void> {
    transfer.word = word
    const serving = new Set(transfer.visitorids.map(servingAgent))
    // Whoever serves only some of them can take the others.
    const current = serving.size === 1 ? [...serving][0]! : 0
    await take(api.invoke('hostChat', 'loadTransferObjects', word, current), (candidates) => {
      Object.assign(transfer, { candidates: candidates ?? [], choice })
    })
  },

  /** Whom the shown tab has chosen. */
  receiver: (): TransferChoice => (transfer.tab === 'inner' ? transfer.choice : transferAccount.choice),

  confirm: (): Promise<void> =>
    transfer.tab === 'inner' ? transfer.innerConfirm() : transfer.outerConfirm(),

  innerConfirm: (): Promise<void> =>
    handOver(transfer.choice, async (request, chosen) => {
      const visitorids = chosen.filter((visitorid) => String(servingAgent(visitorid)) !== request.opid)
      if (!visitorids.length) return 0
      return visitorids.length > 1
        ? api.invoke('hostChat', 'batchTransferChat', { ...request, visitorids })
        : api.invoke('hostChat', 'transferChat', { ...request, visitorid: visitorids[0]! })
    }),

  async outerConfirm(): Promise<void> {
    const { targetid, choice } = transferAccount
    await handOver(choice, (request, visitorids) =>
      visitorids.length > 1
        ? api.invoke('hostChat', 'batchTransferOutChat', {
            ...request,
            targetid,
            visitorids: [...visitorids],
          })
        : api.invoke('hostChat', 'transferOutChat', { ...request, targetid, visitorid: visitorids[0]! }),
    )
  },
})

/** Closes the dialog at once; it comes back when the answer tells that it failed. */
async function handOver(
  { opid, remark }: TransferChoice,
  ask: (request: { opid: string; remark: string }, visitorids: readonly string[]) => Promise<number>,
): Promise<void> {
  if (!opid) return
  const { visitorids, fromBatch } = transfer
  transfer.open = false
  const code = await ask({ opid, remark }, visitorids)
  if (fromBatch) batchSelect.exit()
  if (code) await offerAgain(await refusalOf(code, visitorids, opid), remark)
}

/** Opens it for what wasn't handed over, with the note as it was written and whoever is there by now. */
async function offerAgain({ why, left }: Awaited<ReturnType<typeof refusalOf>>, remark: string) {
  // The agent may be handing over another one meanwhile.
  if (!left.length || transfer.open) return showErrorTip(why)
  showFailed()
  const choice = Object.assign(newChoice(), { remark, noting: remark !== '' })
  Object.assign(transfer, {
    visitorids: left,
    fromBatch: false,
    candidates: undefined,
    choice,
    refusal: why,
    open: true,
  })
  await transfer.innerSearch('', choice)
}
