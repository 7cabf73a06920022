/*
 * Builds the objects that webhooks send as JSON. Stored codes become names, lists of ids become
 * arrays, and agents' ids are joined by their names. Conversations and customers are read from the
 * store at the moment of the call, while a message is handed in by the caller.
 */
import { idsIn } from '@/cloud/ground/idsIn'
import { accessway, contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { nameOf } from '@/cloud/conversations/chat/acts/by'
import type { SessionTable, VisitorTable } from '@/cloud/conversations/chat/schema'
import { customerRecord } from '@/cloud/crm/customers/records'
import type { Office } from '../../office'

/** What the company's own server is told; fields are only ever added, since others read them. */

type Row = VisitorTable & SessionTable

/**
 * Turned round, from code to name. A code without a name gives undefined, and JSON then leaves the
 * field out.
 */
const contentNames = new Map(Object.entries(contentType).map(([name, code]) => [code as number, name]))
const channelNames = new Map(Object.entries(accessway).map(([name, code]) => [code as number, name]))

/** Nothing for a talk between colleagues, which is no business of other programs. */
export function conversationModel(office: Office, sessionid: string) {
  const row = office.store
    .statement(
      'SELECT v.*, s.* FROM sessions s JOIN visitors v ON v.visitorid = s.visitorid WHERE s.sessionid = ?',
    )
    .get(sessionid) as Row | undefined
  // Undefined makes `notify` in webhooks.ts add no delivery at all.
  if (!row || row.accessway === accessway.colleague) return undefined
  // Any type but 0 means a robot. An id of 0 means that nobody has served yet, and `agent` becomes
  // null.
  const { lastchatoid: id, lastchatotype } = row
  const type = lastchatotype ? 1 : 0
  return {
    sessionid,
    visitorid: row.visitorid,
    channel: channelNames.get(row.accessway),
    appid: row.appid,
    appname: row.appname,
    nickname: row.nickname,
    remark: row.remark,
    language: row.lng,
    ip: row.ip,
    country: row.country,
    province: row.province,
    city: row.city,
    pageurl: row.pageurl,
    pagetitle: row.pagetitle,
    referrer: row.pagerefer,
    createtime: row.createtime,
    requesttime: row.requesttime,
    accepttime: row.accepttime,
    endtime: row.endtime,
    visitormessages: row.vcount,
    agentmessages: row.ocount,
    tagids: idsIn(row.stagids),
    /** Who serves the visitor, or did so last. */
    agent: id ? { id, name: nameOf(office, { id, type }), isrobot: type === 1 } : null,
  }
}

export function messageModel(office: Office, message: Message) {
  const { msgid, visitorid, contenttype, createtime, sender } = message
  // `extra` is taken out and not passed on; all other fields of the content go out as they were
  // stored.
  const { extra: _, ...content } = JSON.parse(message.content) as Record<string, unknown>
  return {
    msgid,
    visitorid,
    type: contentNames.get(contenttype),
    content,
    createtime,
    agent: sender ? { id: sender, name: nameOf(office, { id: sender, type: 0 }) } : null,
  }
}

export function customerModel(office: Office, visitorid: string) {
  // Only `tagids` changes its form here, so any other field that `customerRecord` returns reaches
  // the receiver as it is.
  const { tagids, ...customer } = customerRecord(office, visitorid)
  return { ...customer, tagids: idsIn(tagids) }
}
