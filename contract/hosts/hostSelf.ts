import { z } from 'zod'
import { bare } from '../answers'
import { customerSheet } from '../customer'
import {
  faqRow,
  newDocument,
  newTable,
  wantedDocument,
  wantedTable,
  type FaqContent,
  type ImportedFaqs,
  type AddedFile,
  type SameFile,
} from '../knowledge'
import { outgoingMessage } from '../message'
import { loginLogSheet } from '../logs'
import { called } from '../operation'
import { importedReply, type ImportOutcome } from '../quickReplies'
import { reportSheet } from '../reports/query'
import { questionSheet, talkSheet } from '../robotAnalysis'
import { count, flag, numeric, programLanguage, text, url } from '../schemas'
import { contactSheet } from '../whatsAppRequests'
import { workOrderExport } from '../workOrderRequests'

/** What the host asks of the service on its own account. No page reaches it. */
export const hostSelf = {
  /** Whether the agent holds the right for an operation that the host answers itself; refused if not. */
  permit: called({ takes: [text(64), text(64)] }),
  /** An operation that rests on what was read at that `latestChange`: refused if it would replace anything newer. */
  joined: called({ takes: [count, text(64), text(500), z.array(z.unknown())], answers: bare<unknown>() }),
  /** The agent's new picture, uploaded by the host. */
  setAvatar: called({ takes: [url] }),
  /** Sends a file that the host has uploaded, or tells why it can't reach the visitor. */
  sendFile: called({ takes: [outgoingMessage] }),
  /** A workbook of work orders: the address that serves it once. */
  exportWorkOrders: called({
    takes: [workOrderExport, programLanguage],
    answers: bare<string>(),
    right: 'k20',
  }),
  /** Adds the rows of a workbook to the company's quick replies (0) or to the agent's own (1). */
  importReplies: called({
    takes: [flag, z.array(importedReply).max(10_000)],
    answers: bare<ImportOutcome>(),
  }),
  /** The customers that a query finds as a workbook, whose bytes come as base64. */
  exportCustomers: called({ takes: [customerSheet], answers: bare<string>(), right: 'k16' }),
  /** The WhatsApp contacts that a filter finds, in the same way. */
  exportWhatsAppContacts: called({ takes: [contactSheet], answers: bare<string>(), right: 'k46' }),
  /** The login log as a workbook, in the same way. */
  exportSignIns: called({ takes: [loginLogSheet, programLanguage], answers: bare<string>(), right: 'k58' }),
  /** Conversations of AI employees, and what they were asked, in the same way. */
  exportRobotTalks: called({ takes: [talkSheet], answers: bare<string>(), right: 'k39' }),
  exportRobotQuestions: called({ takes: [questionSheet], answers: bare<string>(), right: 'k39' }),
  /** The table of a report, in the same way. */
  exportReport: called({ takes: [reportSheet], answers: bare<string>(), right: 'k32' }),
  /** The page that shows a widget's chat on a server of the company, as its markup. */
  writeChatPage: called({ takes: [text(64, 1)], answers: bare<string>(), right: 'k46' }),

  /** Adds the rows of a workbook to the questions of a knowledge base. */
  importFaqs: called({
    takes: [numeric, z.array(faqRow).min(1).max(10_000)],
    answers: bare<ImportedFaqs>(),
    right: 'k35',
  }),
  faqsToExport: called({ takes: [z.array(numeric).max(1_000)], answers: bare<FaqContent[]>(), right: 'k35' }),
  /** The document whose content has this SHA-256, if there is one. */
  sameDocument: called({ takes: [text(64, 64)], answers: bare<SameFile>(), right: 'k35' }),
  /** Both answer the file of the same name, if there is one: then nothing is added. */
  addDocument: called({ takes: [newDocument], answers: bare<AddedFile>(), right: 'k35' }),
  addTable: called({ takes: [newTable], answers: bare<SameFile>(), right: 'k35' }),
  /** A document as it came, its bytes as base64. */
  documentFile: called({
    takes: [wantedDocument],
    answers: bare<{ displayname: string; content: string }>(),
    right: 'k35',
  }),
  tableToExport: called({
    takes: [wantedTable],
    answers: bare<{ displayname: string; headers: string[]; rows: string[][] }>(),
    right: 'k35',
  }),
}
