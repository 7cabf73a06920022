/*
 * Decides which actions a message offers and carries them out. The menu asks for the buttons, and
 * a click comes back with an act and a message id; the message is looked up among those of the
 * open conversation and passed to the function for that act. Replying and rewording only fill the
 * input box, where a banner ties the text to its message. Recalling a sent message takes two
 * steps: the host is asked, and the entry goes once the host agrees. A message that never went out
 * is withdrawn here without asking.
 */
import type { CodeAndFields } from '@/contract/answers'
import { channelCan, EDIT_MINUTES, recallMinutes } from '@/contract/channelRules'
import { contentType, msgType } from '@/contract/enums'
import type { ContentType, Message, MessageContents } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { sameId } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { serviceTime } from '@/www/common/util/clock'
import { howManyMinutes } from '@/www/common/util/date'
import { JSConfig } from '@/www/shared/config/config'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { saveAsFile, viewImage, viewVideo } from '@/www/shared/media/viewers'
import { quoteOf, textOf } from '@/www/shared/messages/plainText'
import { orNothing, readMessage, replyTypeOf } from '@/www/shared/messages/readMessage'
import { showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import { relay } from '../dialogs/relay'
import { draftOf } from '../input/drafts'
import { inputSection } from '../input/inputSection'
import { openChat } from '../openChat'
import { isUnsent, withdraw } from '../sending/send'
import { tabOf } from '../sending/target'
import { currentMessages, findEntry, removeEntry } from '../stream/stream'
import { translate } from './translation'

const { txt, xhscommentmsg, img, file, voice, video } = contentType

/** What a message offers, in the order of its menu. */
const texts = {
  copy: 'string21',
  reply: 'string97',
  forward: 'string99',
  view: 'string22',
  saveas: 'download',
  translate: 'string98',
  undo: 'string101',
  reedit: 'string102',
} as const

/**
 * Taken from the table of texts, so a new act there does not compile until offers and run know it
 * too.
 */
export type MessageAct = keyof typeof texts

interface MessageAction {
  act: MessageAct
  txt: string
}

/**
 * Combines the type of content, the rules of the open channel, the author and the age. Rewording
 * is open to colleagues as well, since it only excludes the visitor's messages, whereas recall
 * demands that the sender is the current agent.
 */
function offers(message: Message): Record<MessageAct, boolean> {
  const { contenttype, msgtype, createtime, sender } = message
  const channel = openChat.current?.accessway ?? 0
  const isNormal = replyTypeOf(readMessage(message).extra) === 0
  // Measured against the service's clock and counted in whole minutes: with a limit of 2, a
  // message of 2.99 minutes can still be recalled and one of 3 can't.
  const minutes = howManyMinutes(createtime, serviceTime())
  const is = (...types: ContentType[]) => types.includes(contenttype)
  // What never went out is the agent's own, at any time.
  const unsent = isUnsent(message)
  // Where no recall limit applies, -1 takes its place. A message of zero minutes is already older
  // than that, so undo isn't offered.
  return {
    copy: is(txt, xhscommentmsg, img),
    reply: !unsent && channelCan(channel, 'quote') && isNormal && is(txt, img, file, video),
    forward: is(txt, img, file, video),
    view: is(img, video),
    saveas: is(img, video, file),
    translate: is(txt, xhscommentmsg),
    undo:
      unsent ||
      (msgtype === msgType.operatormsg &&
        sameId(sender, getCurrentOperatorId()) &&
        minutes <= (recallMinutes(channel, JSConfig.ChatMessageUndo) ?? -1)),
    reedit:
      is(txt) &&
      (unsent ||
        (channelCan(channel, 'edit') &&
          isNormal &&
          msgtype !== msgType.visitormsg &&
          minutes <= EDIT_MINUTES)),
  }
}

/** The actions that a message offers now: recall and editing end after a while. */
export function getMsgBtns(message: Message): MessageAction[] {
  // If this yields nothing, no act passes the filter and the menu is empty.
  const offered = orNothing('getMsgBtns', () => offers(message))
  // The keys come in the order in which the table lists them, so moving a line there moves the
  // button.
  const acts = Object.keys(texts) as MessageAct[]
  return acts
    .filter((act) => offered?.[act])
    .map((act) => ({ act, txt: Main_MultiLang.getLngStr(texts[act]) }))
}

/**
 * The cast is not checked against the content: the caller has to know from contenttype that there
 * is an address, and that a name exists only for files.
 */
const addresses = (message: Message) =>
  readMessage(message).content as unknown as MessageContents['img'] & MessageContents['file']

function copy(message: Message): void {
  // A picture goes to the host by its address, and the host has a separate call for it; anything
  // else is copied as the text it shows now, edits included.
  if (message.contenttype === img) api.send('hostMain', 'copyImage', addresses(message).url)
  else api.send('hostMain', 'copyContent', textOf(message))
  showSuccessTip(Main_MultiLang.getLngStr('copycompleted'))
}

function reply(message: Message): void {
  inputSection.setEditReply({ act: 'reply', msgid: message.msgid, content: quoteOf(message) })
  // Blanks alone don't count as a begun note: with "  " in the box the reply still moves to the
  // normal tab.
  const isNote = inputSection.tab === 'inside' && inputSection.getValue().trim()
  // What is begun as a note stays one.
  if (!isNote) inputSection.switchNormal()
  inputSection.focus()
}

function reedit(message: Message): void {
  const content = textOf(message)
  const { extra } = readMessage(message)
  // What was held back never went out: a new wording goes as a message of its own.
  const banner = Number(extra.entsenshit)
    ? undefined
    : ({ act: 'edit', msgid: message.msgid, content } as const)
  // Unsent text returns to the tab it was written for, so a note does not turn into a message to
  // the visitor. A sent one is offered for rewording only if it was no note, hence the normal tab.
  inputSection.reedit(content, banner, isUnsent(message) ? tabOf(replyTypeOf(extra)) : 'normal')
}

function saveas(message: Message): void {
  const { contenttype } = message
  const { url, name } = addresses(message)
  // Only a file brings its own name; the other kinds are saved by address and type.
  if (contenttype === file) saveAsFile(url, file, name)
  else if (contenttype === img || contenttype === video || contenttype === voice) saveAsFile(url, contenttype)
}

function view(message: Message): void {
  const { url } = addresses(message)
  if (message.contenttype === img) viewImage(url)
  else if (message.contenttype === video) viewVideo(url)
}

/** What was begun for a message that is gone, such as a new wording, goes out by itself. */
function letGo({ visitorid, msgid }: Message): void {
  // Looks in the draft of the message's own visitor and compares ids, so a banner for another
  // message stays. The typed words are kept as well; they merely lose their tie.
  const draft = draftOf(visitorid)
  if (draft.banner?.msgid === msgid) draft.banner = undefined
}

function undo(message: Message): void {
  const { visitorid, msgid } = message
  inputSection.focus()
  // The service doesn't know this message, so there is nobody to ask. The banner is dropped before
  // the message goes, or it would point to nothing.
  if (isUnsent(message)) {
    letGo(message)
    return withdraw(message)
  }
  api.send('hostChat', 'undoMsg', 'JSChat.undoMsgCompleted', visitorid, msgid)
}

/**
 * The relay's function is read while this module loads, so the relay has to be ready by then.
 */
const run: Record<MessageAct, (message: Message) => void> = {
  copy,
  reply,
  forward: relay.show,
  view,
  saveas,
  translate,
  undo,
  reedit,
}

/** Carries out an action of a message of the open conversation. */
export function onMsgBtnClick({
  act,
  msgid,
}: {
  act: MessageAct
  msgid: string
  clientmsgid?: string
}): void {
  // A click on a message that has left the conversation meanwhile does nothing.
  const message = currentMessages.get(msgid)
  if (message) orNothing('onMsgBtnClick', () => run[act](message))
}

/**
 * Takes the service's id or the client's. The banner is matched by the msgid of the entry found,
 * so it is released in both cases. Entries that are missing or not on the agent's side are left
 * alone, which makes a second notice of the same recall harmless.
 */
function removeRecalled(id: string): void {
  const entry = findEntry(id)
  if (entry?.kind !== 'right') return
  letGo(entry.message)
  removeEntry(entry)
}

/** The line that tells of the recall comes as a message of its own. */
export function undoMsgCompleted({ code, msgid }: CodeAndFields<{ msgid: string }>): void {
  if (code === 0) removeRecalled(msgid)
  else showErrorTip(Main_MultiLang.getLngStr('string104'))
}

/**
 * Tells of a recall that is already done, so there is no code to check and no error to show.
 */
export const onUndoMsg = ({ undoclientid }: { undoclientid: string }): void => removeRecalled(undoclientid)
