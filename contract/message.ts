import { z } from 'zod'
import { contentType, msgType } from './enums'
import type { ButtonReply, SentTemplate } from './massSends'
import type { TemplateButton } from './messengerTemplates'
import { json, text, time, visitorid } from './schemas'
import type { Flag, Id } from './sharedConfig'

export type MsgType = (typeof msgType)[keyof typeof msgType]
export type ContentType = (typeof contentType)[keyof typeof contentType]

/** One message or event of a conversation. */
export interface Message {
  msgid: string
  /** The id that the sending side gave it; the stored copy keeps it and so replaces the one shown first. */
  clientmsgid: string
  /** The number of its stored row; only messages read from earlier conversations carry it. */
  id?: number
  /** Rises within a conversation; 0 until the service has stored the message. */
  seqid: number
  msgtype: MsgType
  contenttype: ContentType
  /** A `MessageContents` record, or that of an event, as JSON text. */
  content: string
  createtime: number
  visitorid: string
  /** The agent or robot who sent it; '' for visitors and events. */
  sender: number | ''
  /** For a visitor's message, the agent it was addressed to. */
  receiver: number | ''
  nickname?: string
  avatar?: string
  /** 1 sent, 3 sending failed. */
  state: number
  /** Why it could not be sent; only in the window that tried. */
  code?: number
  translate?: string
  /** The language of the translation; not known of old ones. */
  translatelng?: string
}

/** What an agent's page hands over; who sends it and when, the service knows by itself. */
export const outgoingMessage = z.object({
  msgid: text(64, 1),
  clientmsgid: text(64, 1),
  msgtype: z.literal(msgType.operatormsg),
  contenttype: z.literal(Object.values(contentType)),
  content: json,
  createtime: time,
  visitorid,
})
export type OutgoingMessage = z.infer<typeof outgoingMessage>

/** Options of a reply and marks of the service: JSON text in `extra` of the content. */
export interface MessageExtra {
  replytype?: ReplyType
  /** Of an anonymous reply: the agent under whose name it went out. */
  sendas?: number
  /** The message that this one quotes. */
  reply_msgid?: string
  /** The message that this one replaces; only on the way to the host. */
  edit_msgid?: string
  edited_content?: string
  /** The colleague who worded it anew, where that wasn't the sender. */
  edited_by?: number
  /** The language into which the service translates the text before it goes out. */
  to_lang?: string
  original_text?: string
  buttons?: MessageButton[]
  /** The node of a flow whose ways on are among the buttons. */
  node?: string
  /** Of a visitor: the number of the message below which stood the button that they pressed. */
  below?: number
  /** Of a visitor: the next message goes on with the same text, which was too long for one. */
  goesOn?: true
  /** Of a WhatsApp template: how its customer sees it, and what they get for pressing its buttons. */
  template?: SentTemplate & { replies: ButtonReply[] }
  /** Of Messenger. */
  fbbuttons?: { name: string; button?: TemplateButton }[]
  /** A large model wrote it, and whether visitors are told. */
  aigenerated?: Flag
  showailabel?: Flag
  entsenshit?: Flag
  botsenshit?: Flag
  /** Of an answer to a left message that didn't go out: the code of what refused it. */
  refused?: number
  /** Of `systemclosechat`: 10 ended normally, otherwise it timed out. */
  chatendtype?: number
  /**
   * Of `systemclosechat`: nobody went on, so the visitor is asked for a message and hears of no end. Of automatic replies: they
   * tell who writes to nobody how things stand.
   */
  unserved?: Flag
}

/** 0 normal, 1 a note that visitors never see, 2 under the serving agent's name. */
export type ReplyType = 0 | 1 | 2

export interface MessageButton {
  id: Id
  title: string
  /** 0 outlined, otherwise filled. */
  style_type: number | string
  style_color: string
  acttype?: string
  content?: string
}

/** What every content may hold beside its own keys. */
export interface CommonContent {
  /** A `MessageExtra` as JSON text. */
  extra?: string
  /** Who wrote it in a group conversation, or under which name the service sent it. */
  nickname?: string
  avatar?: string
  /** Of automatic replies: 1 a robot sent it. */
  sendertype?: number
}

export interface Upload {
  id: string
  name: string
  size: number
}

export interface Answered {
  title: string
  value: string
  /** The system's own field that was asked for by its usual name, which every agent reads in their language. */
  field?: string
}

/** The keys of a message's content, by the name of its content type. */
export interface MessageContents {
  txt: { content: string }
  img: { url: string; thumburl: string }
  file: { url: string; name: string; length: number; savename?: string }
  voice: { url: string; playlength: number; length?: number }
  video: { url: string; thumburl: string; length?: number }
  imgtxtlink: { title: string; description: string; imgurl: string; linkurl: string }
  /** Opens a page of a mini program; `imgurl` is the card's picture, `headimg` that of the program. */
  appcard: {
    title: string
    imgurl: string
    appid: string
    appname: string
    headimg: string
    pagepath: string
  }
  /** `content`: `Answered` rows as JSON text. */
  form: { content: string }
  txtlist: { content?: string; list: { text: string }[] }
  xhscommentmsg: { content: string }
  /** `content`: `Answered` rows, `images`: pictures {url, thumburl}, both as JSON text. */
  leaveform: { content: string; images: string }
  uploadfile: Upload
  uploadimage: Upload
  uploadvoice: Upload
  uploadvideo: Upload
  /** `state`: 0 connecting, 1 transferring, 2 done, 3 failed. */
  sliceupload: Upload & { state: number; percent?: number }
  dymsgcard: MarketingCard
  xhsmsgtool: MarketingCard
  kscard: MarketingCard
  /** `score`: 1 satisfied, otherwise dissatisfied. */
  score: { score: number; tags: string[]; remark: string }
}

/** `content` is the card itself as JSON text. */
export interface MarketingCard {
  card_type: number
  card_id: string
  content: string
}

/** The keys of an event's content, by the name of its message type. */
export interface EventContents {
  operatortransferchat: {
    sender: number
    receiver: number
    nickname: string
    targetname: string
    remark: string
    /** 1: whoever had it before has answered all that the visitor asked. */
    answered?: Flag
  }
  visitorrequestchat: Record<string, never>
  visitorendchat: Record<string, never>
  chatautoback: Record<string, never>
  /** `receiver`: the agent. Older ones tell the login name alone. */
  operatordirectchat: { nickname: string; receiver?: number }
  operatoracceptchat: { nickname: string; receiver?: number }
  operatorclosechat: { nickname: string }
  offlineclosechat: { nickname: string; extra?: string }
  visitorinputting: { content: string }
  /** `inside`: the recalled message never went to the visitor, who doesn't hear of this either. */
  undomsg: { sender: number | ''; nickname: string; inside?: 1 }
  /** `reason`: 0 not understood several times, 1 a keyword, 2 the visitor asked for a person. */
  robottooperator: { reason: number }
  systemclosechat: { extra: string }
  operatorinvitescore: { sender: number | ''; nickname: string }
  chatexplain: { content: string }
  /** `unheard`: the visitor isn't on the list, but their address or a rule keeps out what they write. */
  blacklist: { isblack: boolean; nickname: string; reason: string; unheard?: 1 }
  timeoutremind: { visitorid: string; waitreply: Flag }
  systemmsg: { content: string }
  formmenuclick: { content: string }
  sessionsummary: { nickname: string; summary: string }
  trackmsg: Track
  mpapptrack: Track
}

/** A page that a visitor opened. */
export interface Track {
  pageurl: string
  /** Empty when the page has none. */
  pagetitle: string
  /** Empty when the visitor came from a page of the same site. */
  pagerefer: string
  createtime: number
}
