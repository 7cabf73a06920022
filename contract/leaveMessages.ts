import { z } from 'zod'
import { contentType } from './enums'
import { channel, count, flag, json, numeric, sessionid, text, time, visitorid } from './schemas'

/** A message that a visitor left while no agent served them. */
export interface LeaveSession {
  id: number
  sessionid: string
  visitorid: string
  status: LeaveStatus
  accessway: number
  appkind: number
  appname: string
  avatar: string
  nickname: string
  lastmsg: string
  createtime: number
  operatorid: number
  /** Ids of the agents who handle it, joined by commas. */
  operatorids: string
  email: string
}

/** 0 pending, 1 processing, 2 processed, 3 needs no action. */
export type LeaveStatus = 0 | 1 | 2 | 3

export interface LeavePage {
  sessions: LeaveSession[]
  page: number
  /** How many match in all. */
  count: number
  /** Whether others follow these. */
  more?: boolean
}

export interface LeaveMessageEntry {
  /** The left message that it belongs to. */
  sessionid: string
  msgid: string
  clientmsgid: string
  id?: number
  /** 1 of the visitor, 2 a reply, 3 closed, 4 opened again, 5 processed. */
  msgtype: 1 | 2 | 3 | 4 | 5
  contenttype: number
  /** A `MessageContents` record as JSON text. */
  content: string
  createtime: number
  /** Who replied or changed the status; 0 for the service and in messages of the visitor. */
  operatorid: number
  nickname: string
  avatar: string
  timestamp: number
  seqid: number
  /** 1 sent, 3 sending failed. */
  state: number
}

export interface LeftConversation {
  sessionid: string
  /** Its item in the list, as that stands by now. */
  item?: LeaveSession
  messages: LeaveMessageEntry[]
}

const idList = text(5_000).or(count.transform(String))

export const leaveQuery = z.object({
  page: z.int().min(1),
  size: z.int().min(1).max(100),
  /** The last one shown: the page begins behind it, however many have left the list meanwhile. */
  after: z.object({ createtime: time, id: count }).optional(),
  /** What is empty or absent is no condition; lists are joined by commas. */
  search: z.object({
    status: idList.optional(),
    oids: idList.optional(),
    /** An agent who took part in the replies. */
    oid: numeric.optional(),
    gids: text(5_000).optional(),
    accessway: text(500).optional(),
    timebegin: time.optional(),
    timeend: time.optional(),
    /** "1" newest first. */
    order: z.enum(['0', '1']),
  }),
})

export type LeaveQuery = z.output<typeof leaveQuery>
/** As pages ask for it. */
export type LeaveSearch = z.input<typeof leaveQuery>['search']

const { txt, img, file, voice, imgtxtlink } = contentType

const reply = {
  sessionid,
  visitorid,
  accessway: channel,
  /** 1: a note that the visitor never sees. */
  islocal: flag,
  oids: text(5_000).optional(),
}

export const leaveReply = z.object({
  ...reply,
  contenttype: z.literal([txt, img, file, voice, imgtxtlink]),
  /** Typed replies come as JSON text, quick replies as the record itself. */
  content: json.or(z.record(z.string(), z.unknown()).transform((content) => JSON.stringify(content))),
})

export const leavePicture = z.object({ ...reply, extra: z.object({ replytype: z.literal([0, 1, 2]) }) })

const nextStatus = z.literal([1, 2, 3])
export const leaveStatusChange = z.object({ id: numeric, sessionid, status: nextStatus })
export const leaveBatchChange = z.object({ sids: z.array(sessionid).min(1).max(1_000), status: nextStatus })

export interface ChangedLeaveMessages {
  data: Pick<LeaveSession, 'sessionid' | 'status'>[]
  /** The time of the change in milliseconds, as text. */
  description: string
}
