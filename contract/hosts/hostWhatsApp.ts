/*
 * Declares the requests about WhatsApp numbers, contacts, message templates and mass sends. Most
 * are `post` keys made with `passed`, each checking its own body, beside the general `post` and
 * `get`. The three that involve a file, for importing contacts, fetching the import template and
 * exporting, are marked `byHost` instead. Lists answer with a `count` beside their rows, and
 * entries that name no `answers` leave the shape to `passed`.
 */
import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { changedMassSend, massSend, massSendQuery, memberQuery, testSend } from '../massSendRequests'
import type { MassSendMember, MassSendTask } from '../massSends'
import { called, sent } from '../operation'
import { passed, passesOn } from '../passing'
import { numeric, text } from '../schemas'
import {
  MOST_IMPORTED,
  MOST_TYPED,
  type ContactFile,
  type NumberHealth,
  type WhatsAppAccount,
  type WhatsAppContact,
  type WhatsAppSender,
} from '../whatsApp'
import {
  contactChange,
  contactFilter,
  contactQuery,
  importedContact,
  numberBinding,
  pageOfList,
  phoneNumber,
  provider,
} from '../whatsAppRequests'
import type { TemplatePage, WhatsAppTemplate } from '../whatsAppTemplates'
import { changedTemplate, newTemplate, templateQuery } from '../whatsAppTemplateRequests'

/**
 * Each entry below names it, apart from `post` and `get`, which are plain `passesOn`. A new key
 * has to name it too, since those two show no right that it could take over.
 */
const right = 'k46'
/**
 * Identifies a business number wherever one is looked up or removed; the schemas for templates,
 * mass sends and bindings are imported and don't use this constant.
 */
const appid = text(64, 1)
/**
 * Names a template or a mass send by its id alone. `post gettemp`, `post deltemp`, `post
 * cancelmass` and `post delmass` share it, so a field added for one of them would be demanded by
 * all four.
 */
const record = z.object({ id: numeric })
/**
 * The limit is checked before the trim: 98 characters with two spaces on either side count as 102
 * and are refused. No minimum is asked for, and a name of spaces alone ends up empty.
 */
const name = text(100).transform((value) => value.trim())

/** The company's business numbers, its contacts, and what it sends them. */
export const hostWhatsApp = {
  post: passesOn,
  get: passesOn,

  'post getaccounts': passed({
    takes: [z.object({ platform: provider, ...pageOfList, name })],
    answers: errorCodeAndData<{ list: WhatsAppAccount[]; count: number }>(),
    right,
  }),
  'post getappslim': passed({
    takes: [z.object({ platform: provider, name })],
    answers: errorCodeAndData<{ apps: WhatsAppSender[] }>(),
    right,
  }),
  'post getaccounthealth': passed({
    takes: [z.object({ appid })],
    answers: errorCodeAndData<NumberHealth>(),
    right,
  }),
  'post auth': passed({ takes: [numberBinding], right }),
  'post remove': passed({ takes: [z.object({ appid })], right }),

  'post getfans': passed({
    takes: [contactQuery],
    answers: errorCodeAndData<{ count: number; list: WhatsAppContact[] }>(),
    right,
  }),
  'post updatefansinfo': passed({ takes: [contactChange], right }),
  'post batchaddfans': passed({
    takes: [z.object({ tels: z.array(phoneNumber).min(1).max(MOST_TYPED) })],
    right,
  }),
  'post batchimportfans': passed({
    takes: [z.object({ contacts: z.array(importedContact).min(1).max(MOST_IMPORTED) })],
    right,
  }),
  /** Lets the agent choose a workbook of contacts and reads it; nothing is stored yet. */
  importfile: called({ answers: errorCodeAndData<ContactFile | null>(), right, byHost: true }),
  contactsDownloadTemplate: sent({ right, byHost: true }),
  whatsappExport: sent({ takes: [contactFilter], right, byHost: true }),

  'post gettemps': passed({
    takes: [templateQuery],
    answers: errorCodeAndData<TemplatePage>(),
    right,
  }),
  'post gettemp': passed({
    takes: [record],
    answers: errorCodeAndData<{ model: WhatsAppTemplate }>(),
    right,
  }),
  /** A refusal tells in `description` which rule was broken. */
  'post addtemp': passed({ takes: [newTemplate], right }),
  'post edittemp': passed({ takes: [changedTemplate], right }),
  'post deltemp': passed({ takes: [record], right }),
  'post synctemps': passed({ takes: [z.object({ platform: provider })], right }),

  'post masslist': passed({
    takes: [massSendQuery],
    answers: errorCodeAndData<{ count: number; list: MassSendTask[] }>(),
    right,
  }),
  'post memberslist': passed({
    takes: [memberQuery],
    answers: errorCodeAndData<{ count: number; members: MassSendMember[] }>(),
    right,
  }),
  'post addmass': passed({ takes: [massSend], right }),
  /** Refused with `limit_error` once the task has begun. */
  'post editmass': passed({ takes: [changedMassSend], right }),
  'post cancelmass': passed({ takes: [record], right }),
  'post delmass': passed({ takes: [record], right }),
  /** Brings a task that isn't stored to one number. */
  'post sendtest': passed({ takes: [testSend], right }),
}
