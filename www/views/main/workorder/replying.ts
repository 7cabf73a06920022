/*
 * Takes what the agent writes, picks or pastes for the open work order, sends it as an answer or a
 * note, and reports what went wrong. Text, pictures and quick replies all end in
 * `addWorkOrderMessage`, which resolves to whether the message was stored. Order and tab are fixed
 * before anything asynchronous starts, so an answer keeps its destination when the agent opens
 * another order meanwhile. Unsent text lives in drafts, from which `beginReply` fills the box
 * again.
 */
import type { CodeAndFields } from '@/contract/answers'
import { visitorStatus } from '@/contract/enums'
import type { FastReply, FastReplyContents, FastReplyPage } from '@/contract/quickReplies'
import type { PastedFile } from '@/contract/uploads'
import { workOrderState, type OrderReply, type WorkOrder, type WorkOrderMessage } from '@/contract/workOrders'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { sameId } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { convertToFileSize } from '@/www/common/util/text'
import { quickReplyPanel } from '@/www/shared/quickReplies/quickReplyPanel'
import { fileStrip } from '@/www/shared/replyBox/fileStrip'
import { replyBox, type ReplyTab } from '@/www/shared/replyBox/replyBox'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { fileMeta } from '@/www/shared/media/fileMeta'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import { draftOf, type Draft } from '../chat/input/drafts'
import { languageFor } from '../chat/input/transSettings'
import { whyNotSent } from '../chat/sending/failures'
import { detail, isMine, isOpen, updateWorkOrder } from './detail'

/**
 * What is begun for a customer goes on in the conversation and in every work order. Only a text that replaces one sent in
 * the conversation stays there.
 */
function draftFor({ id, visitorid }: WorkOrder): Draft {
  const shared = draftOf(visitorid)
  // Without a `visitorid`, or while the shared draft replaces a sent text, the order has a draft
  // of its own: id 5 uses the key `order 5`.
  return visitorid && shared.banner?.act !== 'edit' ? shared : draftOf(`order ${id}`)
}

/** Where an answer goes: it is taken at the click. */
interface Target {
  order: WorkOrder
  tab: ReplyTab
}

/**
 * Undefined while no order is open; the callers then send nothing.
 */
const target = (): Target | undefined =>
  detail.current && detail.open ? { order: detail.current, tab: inputSection.tab } : undefined

export const inputSection = replyBox({
  strip: fileStrip({
    draft: () => `order ${detail.current?.id}`,
    takes: (file) => fileMeta.isImage(file),
  }),
  sendFiles() {
    const to = target()
    if (!to) return false
    void inputSection.strip.take().then(async (files) => {
      // Each picture is awaited before the next, so they go out in the order of `files`.
      for (const file of files) await sendPicture(to, file)
    })
  },
  entered: (text, tab) => detail.current && Object.assign(draftFor(detail.current), { text, tab }),
  send(text) {
    const to = target()
    if (!to) return false
    void addWorkOrderMessage(to, { contenttype: 0, content: text }).then((isStored) => {
      // What was refused isn't lost.
      const draft = draftFor(to.order)
      // Words written while the answer was on its way win over the refused text.
      if (isStored || draft.text) return
      Object.assign(draft, { text, tab: to.tab })
      // If another order is open by now, the text waits in the draft until `beginReply`.
      if (isOpen(to.order.id)) inputSection.reSet(text, to.tab)
    })
  },
})

/** Another work order is open, with what was left unsent there. */
export function beginReply(order: WorkOrder): void {
  const { text, tab } = draftFor(order)
  // A draft may come from the `anonym` tab, which can have gone since. `replyTabs` reads
  // `detail.current`, not `order`, so that has to be this order already.
  inputSection.reSet(text, replyTabs().includes(tab) ? tab : 'normal')
}

/** While another agent serves the customer, an answer can go out under that agent's name. */
export const replyTabs = (): ReplyTab[] => {
  const { status, currentoperatorid = 0 } = detail.current ?? {}
  // A missing `currentoperatorid` counts as 0, which is nobody.
  const others = status === visitorStatus.chat && currentoperatorid > 0
  return others && !sameId(currentoperatorid, getCurrentOperatorId())
    ? ['normal', 'inside', 'anonym']
    : ['normal', 'inside']
}

type Answer = CodeAndFields<WorkOrderMessage & { workorderid: number }>
const answers = answersInTurn<Answer>()
export const addWorkOrderMessageCallback = answers.arrive

/** Sends an answer or a note; tells whether it is stored. The stream gets it as a push. */
export async function addWorkOrderMessage({ order, tab }: Target, reply: OrderReply): Promise<boolean> {
  const { id, accessway, visitorid, reminder, state } = order
  // The first reply to the agent's own open order, even a note, also moves it to `working`. That
  // request goes out first and isn't awaited.
  if (state === workOrderState.open && isMine(order))
    void updateWorkOrder({ state: workOrderState.working }, order)
  const content = JSON.stringify(tab === 'inside' ? withNote(reply) : reply)
  // Only text that the customer will read gets a language; notes and pictures go without one.
  const isToRead = visitorid && tab !== 'inside' && reply.contenttype === TEXT
  const to_lang = isToRead ? languageFor(order) : undefined
  const request = {
    workorderid: id,
    msgtype: 1,
    content,
    accessway,
    visitorid,
    reminder,
    anonym: tab === 'anonym' ? (1 as const) : undefined,
    to_lang,
  } as const
  const { code, unsent } = await answers.after(() =>
    api.send('hostWorkOrder', 'addWorkOrderMessage', request, 'JSWorkOrder.addWorkOrderMessageCallback'),
  )
  const isStored = Number(code) === 1
  // A reason is looked up only if a language was asked for. A stored message can still carry
  // `unsent`: `late` shows the text `unsent_late`.
  if (!isStored) showFailed(to_lang && whyNotSent(Number(code), null))
  else if (unsent) showErrorTip(WorkOrder_MultiLang.getLngStr(`unsent_${unsent}`))
  return isStored
}

/**
 * `body` is spread last, so a `replytype` already in the reply would replace the 1.
 */
const withNote = ({ contenttype, ...body }: OrderReply): OrderReply => ({
  contenttype,
  replytype: 1,
  ...body,
})

/**
 * These two upload errors have their own text, one with the size limit, the other with the file;
 * other errors get the general one.
 */
const TOO_LARGE = 1001
const FAILED = 1003

/** The agent picks a picture, which becomes an answer. */
export async function uploadImage(): Promise<void> {
  const to = target()
  if (to) await sendPicture(to)
}

/**
 * A rest parameter, so that without a pasted file no extra argument reaches the host at all.
 */
async function sendPicture(to: Target, ...pasted: [file?: PastedFile]): Promise<void> {
  const picture = await api.invoke('hostWorkOrder', 'uploadImage', 1, 1, ...pasted)
  // No result means nothing to send and nothing to report.
  if (!picture) return
  const { getLngStr } = WorkOrder_MultiLang
  if (picture.success) {
    const { url, thumburl } = picture
    await addWorkOrderMessage(to, { contenttype: 1, url, thumburl })
  } else if (picture.error_code === TOO_LARGE)
    showErrorTip(getLngStr('string50', convertToFileSize(picture.maxsize ?? 0)))
  else if (picture.error_code === FAILED) showErrorTip(getLngStr('string51', picture.file ?? ''))
  else showFailed()
}

const TEXT = 0
/**
 * A picture is 2 among quick replies but `contenttype` 1 in a work order, so `fastreplySend`
 * translates it. Text is 0 in both.
 */
const PICTURE = 2

const fastreplyCanSend = (kind: number): boolean =>
  (kind === TEXT || kind === PICTURE) && detail.open && detail.current?.state !== workOrderState.resolved

export function fastreplySend(reply: FastReply, to = target()): void {
  if (!to) return
  const { contenttype: kind, content } = reply
  if (kind === PICTURE) {
    const { url, thumburl } = JSON.parse(content) as FastReplyContents[2]
    void addWorkOrderMessage(to, { contenttype: 1, url, thumburl })
  } else if (kind === TEXT) {
    // `\r\n` stands first in the pattern, so a Windows line end becomes one `<br>`, not two.
    void addWorkOrderMessage(to, { contenttype: 0, content: content.replace(/\r\n|\n|\r/g, '<br>') })
  }
}

/** The quick replies beside the work order. */
export const quickReply = quickReplyPanel({
  search: (word) => api.invoke('hostWorkOrder', 'workorderFastreplySearch', word),
  find: (id) => api.invoke('hostWorkOrder', 'workorderGetFastreply', id),
  canSend: fastreplyCanSend,
  sender() {
    // The target is taken here, so the returned function keeps sending to this order even after
    // another is opened.
    const to = target()
    return to && ((reply) => fastreplySend(reply, to))
  },
  box: inputSection,
})

export const loadQuickReplies = (): void =>
  api.send('hostWorkOrder', 'workorderFastreply', 'JSWorkOrder.loadSelfFastreplyCompleted')

export function loadSelfFastreplyCompleted(page: FastReplyPage | null): void {
  if (page) quickReply.setPage(page)
}
