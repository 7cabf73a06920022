/*
 * Declares the requests for Messenger pages and, within a page, for notifications and templates,
 * keyed by method and path. Lists answer with a `list` and a `count`, single records with a
 * `model`, and requests that only change something leave `answers` out. One form serves each kind
 * of saving, as there are no separate paths for adding and changing. Notifications are deleted one
 * at a time, templates as a list of 1 to 200 ids.
 */
import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { accountQuery, appid } from '../channelAccounts'
import { messengerPageForm, type MessengerPageRow } from '../messenger'
import { notificationForm, type OtnListRow, type OtnRecord } from '../messengerNotifications'
import {
  templateForm,
  wantedTemplates,
  type MessengerTemplateRecord,
  type MessengerTemplateRow,
} from '../messengerTemplates'
import { passed } from '../passing'
import { numeric } from '../schemas'

const right = 'k46'
/**
 * Names one notification or template by its page and its id, for reading either of them and for
 * deleting or pushing a notification. `id` may come as text, so "7" is read as 7, but it isn't
 * enough without the `appid`.
 */
const one = z.object({ appid, id: numeric })

/** Requests of `hostLine` for pages on Messenger, their notifications and their templates. */
export const messengerPages = {
  'post messenger/pagelist': passed({
    takes: [accountQuery],
    answers: errorCodeAndData<{ list: MessengerPageRow[]; count: number }>(),
    right,
  }),
  /** Refused with 1029 for a page that is bound. */
  'post messenger/auth': passed({ takes: [messengerPageForm], right }),
  'post messenger/remove': passed({ takes: [z.object({ appid })], right }),
  /** What Messenger is told, so that it knows the service. */
  'post messenger/webhook': passed({ answers: errorCodeAndData<{ token: string }>(), right }),

  'post messenger/otnlist': passed({
    takes: [accountQuery.omit({ appname: true }).extend({ appid })],
    answers: errorCodeAndData<{ list: OtnListRow[]; count: number }>(),
    right,
  }),
  'post messenger/otnget': passed({
    takes: [one],
    answers: errorCodeAndData<{ model: OtnRecord }>(),
    right,
  }),
  'post messenger/otnsave': passed({ takes: [notificationForm], right }),
  'post messenger/otndel': passed({ takes: [one], right }),
  /** Writes to everybody who subscribed since the last push. */
  'post messenger/otnpush': passed({ takes: [one], right }),

  'post messenger/templist': passed({
    takes: [wantedTemplates],
    answers: errorCodeAndData<{ list: MessengerTemplateRow[]; count: number }>(),
    right,
  }),
  'post messenger/tempget': passed({
    takes: [one],
    answers: errorCodeAndData<{ model: MessengerTemplateRecord }>(),
    right,
  }),
  'post messenger/tempsave': passed({ takes: [templateForm], right }),
  'post messenger/tempdel': passed({
    takes: [
      z.object({
        appid,
        ids: z
          .array(z.object({ id: numeric }))
          .min(1)
          .max(200),
      }),
    ],
    right,
  }),
}
