import { z } from 'zod'
import { appid } from './channelAccounts'
import { contentKind, pictureRef, readable, trimmed, words } from './messenger'
import { chosenTemplate } from './messengerTemplates'
import { flag, json, numeric } from './schemas'
import type { ShownBody } from './visitorLink'

/** How far the push of a notification is. */
export const pushState = { waiting: 0, sending: 1, failed: 2, sent: 3 } as const
export type PushState = (typeof pushState)[keyof typeof pushState]

/** What fans can subscribe to, to be written to once. */
export interface OtnListRow {
  id: string
  title: string
  subscribenum: number
  pushnum: number
  createtime: string
  /** Empty before the first push. */
  sendtime: string
  status: PushState
  /** Where fans subscribe. */
  url: string
}

/** A text or a picture: the two messages around the subscription. */
const shortKind = z.enum([contentKind.text, contentKind.picture])
const kind = z.enum(contentKind)

const contents = {
  [contentKind.text]: words,
  [contentKind.picture]: readable(pictureRef),
  [contentKind.template]: readable(chosenTemplate),
}

const record = z.object({
  /** 0 for a new one. */
  id: numeric,
  title: trimmed(20),
  invitetype: shortKind.optional(),
  invitecontent: json.optional(),
  inviteswitch: flag,
  /** The title of the card on which fans subscribe. */
  content: trimmed(65),
  remindtype: shortKind.optional(),
  remindcontent: json.optional(),
  remindswitch: flag,
  attachmenttype: kind,
  payload: json,
})

export const notificationForm = record.extend({ appid }).superRefine((given, context) => {
  const check = (type = '' as keyof typeof contents, content: unknown, path: keyof typeof given) => {
    if (!contents[type]?.safeParse(content).success) context.addIssue({ code: 'custom', path: [path] })
  }
  if (given.inviteswitch) check(given.invitetype, given.invitecontent, 'invitecontent')
  if (given.remindswitch) check(given.remindtype, given.remindcontent, 'remindcontent')
  check(given.attachmenttype, given.payload, 'payload')
})
export type NotificationForm = z.output<typeof notificationForm>

export type OtnRecord = z.input<typeof record>

/** What fans see who follow the link to a notification. */
export interface NotificationInvitation {
  /** Of the card on which they subscribe. */
  title: string
  message?: ShownBody
}
