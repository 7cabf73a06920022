import { accessway, contentType } from '@/contract/enums'
import type { LeaveSession } from '@/contract/leaveMessages'
import { refusalOfAnswer } from '@/contract/leaveRules'
import type { MessageExtra, ReplyType } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import type { FastReply } from '@/contract/quickReplies'
import type { PastedFile } from '@/contract/uploads'
import { Main_MultiLang } from '@/www/i18n/main'
import { Leavemessage_MultiLang } from '@/www/i18n/main/leavemessage'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { serviceTime } from '@/www/common/util/clock'
import { draftOf, type Draft } from '@/www/views/main/chat/input/drafts'
import { languageFor } from '@/www/views/main/chat/input/transSettings'
import { actor } from '@/www/views/main/chat/list/viewer'
import { whyNotSent } from '@/www/views/main/chat/sending/failures'
import { isConnected } from '@/www/views/main/frame/agentStatus'
import { fileMeta } from '@/www/shared/media/fileMeta'
import { showErrorTip, showFailed, showSignalTip } from '@/www/shared/prompts'
import { quickReplyPanel } from '@/www/shared/quickReplies/quickReplyPanel'
import { replyButtons, replyContent } from '@/www/shared/quickReplies/replyContent'
import { fileStrip } from '@/www/shared/replyBox/fileStrip'
import { replyBox } from '@/www/shared/replyBox/replyBox'
import { failureText } from '@/www/shared/uploads/uploadOne'
import { conversation, replyTabs } from './conversation'
import { isSettled } from './status'

/** What is written to the open message. */
export const inputSection = replyBox({
  strip: fileStrip({
    draft: () => draftKey(conversation.item?.sessionid ?? ''),
    takes: (file) => fileMeta.isImage(file),
  }),
  sendFiles() {
    const target = replyTarget()
    if (!target) return false
    void inputSection.strip.take().then((files) => files.length && sendPictures(target, files))
  },
  entered: (text, tab) => conversation.item && Object.assign(draftFor(conversation.item), { text, tab }),
  send(text) {
    const target = replyTarget()
    if (!target) return false
    const { tab } = inputSection
    void sendMessage(target, contentType.txt, { content: plainAsMarkup(text) }).then((isStored) => {
      // What was refused isn't lost.
      const draft = draftFor(target)
      if (isStored || draft.text.trim()) return
      Object.assign(draft, { text, tab })
      const { item } = conversation
      if (item?.sessionid === target.sessionid) beginReply(item)
    })
  },
})

const draftKey = (sessionid: string) => `left ${sessionid}`
/** What was begun for each message and isn't sent. */
const draftFor = ({ sessionid }: Pick<LeaveSession, 'sessionid'>): Draft => draftOf(draftKey(sessionid))

/** A message is open, with what was left unsent there. */
export function beginReply(item: LeaveSession): void {
  const { text, tab } = draftFor(item)
  inputSection.reSet(text, text ? tab : replyTabs(item)[0])
}

export const getReplyType = (): ReplyType => (inputSection.tab === 'inside' ? 1 : 0)
export const getExtra = (): MessageExtra => ({ replytype: getReplyType() })

/** Whether the agent may write to the open message now; why not is told. */
export function canSend(): boolean {
  const { item, session } = conversation
  if (!item) return false
  if (inputSection.tab === 'inside') return true
  // Until the record is there, nothing tells whether the visitor can still be answered.
  if (!session) showSignalTip(Main_MultiLang.getLngStr('loading'))
  const refusal =
    session && refusalOfAnswer({ ...session, operatorids: item.operatorids }, actor(), serviceTime())
  if (refusal === 'forbidden') showErrorTip(Main_MultiLang.getLngStr('string133'))
  else if (refusal)
    showErrorTip(Leavemessage_MultiLang.getLngStr(refusal === 'late' ? 'sendmsg_tip1' : 'reply_gone'))
  return session !== undefined && !refusal
}

interface Target extends Pick<LeaveSession, 'sessionid' | 'visitorid' | 'accessway'> {
  islocal: 0 | 1
  oids: string
}

/** The message that is open at the click, if the agent may write to it: what takes a moment still goes there. */
function replyTarget(): Target | undefined {
  const { item } = conversation
  if (!item || !canSend()) return undefined
  // What is sent now would never arrive; the text stays in its box.
  if (!isConnected.value) return void showFailed()
  const { sessionid, visitorid, accessway: channel, operatorids: oids } = item
  return { sessionid, visitorid, accessway: channel, islocal: getReplyType() === 1 ? 1 : 0, oids }
}

const answers = answersInTurn<{ code: number }>()
export const leaveFastreplySendCallback = answers.arrive

/** Tells whether it is stored. The conversation gets it as a push. */
async function sendMessage(
  target: Target,
  contenttype: number,
  content: object,
  extra: MessageExtra = {},
): Promise<boolean> {
  const { islocal, visitorid } = target
  const visitor = { visitorid, lng: conversation.session?.lng ?? '' }
  const to_lang = !islocal && contenttype === contentType.txt ? languageFor(visitor) : undefined
  const told = JSON.stringify({ ...extra, replytype: islocal, to_lang })
  const reply = {
    ...target,
    accessway: target.accessway as typeof accessway.web,
    contenttype: contenttype as typeof contentType.txt,
    content: JSON.stringify({ ...content, extra: told }),
  }
  const { code } = await answers.after(() => api.send('hostLeave', 'leaveFastreplySend', reply))
  if (code) showFailed(to_lang && whyNotSent(code, null))
  return !code
}

/** The host lets the agent pick a picture and sends it. */
export function sendImage(): void {
  const target = replyTarget()
  if (target) sendPictures(target)
}

function sendPictures(target: Target, ...pasted: [files?: PastedFile[]]): void {
  const reply = {
    ...target,
    accessway: target.accessway as typeof accessway.web,
    extra: { replytype: target.islocal },
  }
  api.send('hostLeave', 'leaveSendImage', reply, ...pasted)
}

export const uploadFailed = (maxsize: number): void => showErrorTip(failureText(maxsize))

const TEXT = 0
const PICTURE = 2
const everyKind: readonly number[] = [accessway.web, accessway.colleague]

/** Texts and pictures go on every channel, the other kinds on the company's own pages. */
export const fastreplyCanSend = (kind: number): boolean =>
  kind === TEXT || kind === PICTURE || everyKind.includes(conversation.item?.accessway ?? 0)

function fastreplySend(target: Target, reply: FastReply): void {
  const { contenttype, content } = replyContent(reply)
  const buttons = everyKind.includes(target.accessway) ? replyButtons(reply) : []
  void sendMessage(target, contenttype, content, buttons.length ? { buttons } : {})
}

export const quickReply = quickReplyPanel({
  search: (word) => api.invoke('hostChat', 'fastreplySearch', word),
  find: (id) => api.invoke('hostChat', 'getFastreply', id),
  // Settled messages have no box to write in either.
  canSend: (kind) => !isSettled(conversation.item?.status ?? 0) && fastreplyCanSend(kind),
  sender() {
    const target = replyTarget()
    // Whoever has gone on to another message must not think that the first one is answered.
    const isStillOpen = () => conversation.item?.sessionid === target?.sessionid
    return target && ((reply) => (isStillOpen() ? fastreplySend(target, reply) : showFailed()))
  },
  box: inputSection,
})
