/*
 * Carries a Messenger notification between the service and its form. A draft is filled from a
 * stored record or with defaults; on saving it is checked, each of its messages is turned into a
 * kind and a content string, and the whole is posted. openNotification hands openRecord the steps
 * to find, convert and save a record, so the same draft shape serves new and stored ones.
 */
import { enumErrorCode } from '@/contract/enums'
import { contentKind } from '@/contract/messenger'
import type { OtnRecord } from '@/contract/messengerNotifications'
import type { Flag } from '@/contract/sharedConfig'
import { Messenger_MultiLang } from '@/www/i18n/main/channels/messenger'
import { api } from '@/www/common/requests/api'
import { openRecord } from '@/www/shared/formDialogs/openRecord'
import { tellOutcome } from '@/www/shared/prompts'
import { contentOfMessage, messageDraft, type MessageDraft } from './messageDraft'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Messenger_MultiLang

/** What the fields of a new notification show, or of a stored one. */
export const notificationDraft = (record?: OtnRecord) => ({
  id: Number(record?.id ?? 0),
  title: record?.title ?? '',
  /** The title of the card on which fans subscribe. */
  card: record?.content ?? '',
  invites: (record?.inviteswitch ?? 1) as Flag,
  invite: messageDraft(record?.invitetype, record?.invitecontent),
  reminds: (record?.remindswitch ?? 1) as Flag,
  remind: messageDraft(record?.remindtype, record?.remindcontent),
  push: messageDraft(record?.attachmenttype, record?.payload),
})

export type NotificationDraft = ReturnType<typeof notificationDraft>

/**
 * By the kind of a message, the text to show while it has no content.
 */
const missing = {
  [contentKind.text]: 'text_tip',
  [contentKind.picture]: 'picture_missing',
  [contentKind.template]: 'template_missing',
} as const

/**
 * A message is finished once its stored form isn't empty; a text of blanks is trimmed to '' and so
 * counts as missing.
 */
const unfinished = (field: string, message: MessageDraft): Refusal | undefined =>
  contentOfMessage(message) ? undefined : { field, text: getLngStr(missing[message.kind]) }

/** The first thing that the notification still lacks. */
const wrong = ({ title, card, invites, invite, reminds, remind, push }: NotificationDraft) =>
  (title.trim() ? undefined : { field: 'title', text: getLngStr('name_tip') }) ??
  (invites ? unfinished('invite', invite) : undefined) ??
  (card.trim() ? undefined : { field: 'card', text: getLngStr('otn_card_tip') }) ??
  (reminds ? unfinished('remind', remind) : undefined) ??
  unfinished('push', push)

/**
 * Taken from the record's own field, without undefined, so that the casts below follow the
 * contract.
 */
type Short = Exclude<OtnRecord['invitetype'], undefined>

export async function saveNotification(appid: string, draft: NotificationDraft): Promise<boolean | Refusal> {
  const refusal = wrong(draft)
  // Nothing is sent while something is missing; the caller gets the field and the text to show
  // there.
  if (refusal) return refusal
  const { id, title, card, invites, invite, reminds, remind, push } = draft
  // A message that is switched off is left out, kind and content, while its switch is sent in any
  // case: invites 0 gives inviteswitch 0 and no invitetype. The pushed message has no switch and
  // always goes along.
  const answer = api.invoke('hostLine', 'post messenger/otnsave', {
    appid,
    id,
    title: title.trim(),
    ...(invites && { invitetype: invite.kind as Short, invitecontent: contentOfMessage(invite) }),
    inviteswitch: invites,
    content: card.trim(),
    ...(reminds && { remindtype: remind.kind as Short, remindcontent: contentOfMessage(remind) }),
    remindswitch: reminds,
    attachmenttype: push.kind,
    payload: contentOfMessage(push),
  })
  return tellOutcome(answer)
}

/** Somebody else may change or delete it while it is open. */
export const openNotification = (appid: string, draft: NotificationDraft) =>
  openRecord(draft, {
    id: draft.id || undefined,
    async find(id) {
      const request = { appid, id: String(id) }
      const { error_code, data } = await api.invoke('hostLine', 'post messenger/otnget', request)
      // param_error is taken as a record that no longer exists, hence null; any other code but 0
      // gives undefined, for a record that could not be fetched.
      if (error_code === enumErrorCode.param_error) return null
      return error_code ? undefined : data.model
    },
    draftOf: notificationDraft,
    // The id given by openRecord replaces that of the draft; without one it is 0, as in a draft
    // made from no record.
    save: (id = 0) => saveNotification(appid, { ...draft, id }),
  })
