import { z } from 'zod'
import { numeric, text } from './schemas'

/** How many links the customer service of an enterprise can have. */
export const MOST_LINKS = 100

const appid = text(64, 1)
const picture = text(4_000).regex(/^(https?:\/\/.*)?$/)

/** A member of the enterprise whom customers can be sent as a card. */
export interface ServiceCard {
  id: number
  /** For the workbench alone; customers see the enterprise's own card. */
  name: string
  userid: string
  avatar: string
  createtime: number
}

export const newCard = z.object({ appid, name: text(16, 1), userid: text(200, 1), avatar: picture })
export const changedCard = newCard.extend({ id: numeric })
export const namedCard = z.object({ appid, id: numeric })
export const wantedCards = z.object({
  appid,
  page: z.int().min(1),
  size: z.int().min(1).max(200),
  /** Part of a name or an id. */
  name: text(100),
})

/** An address, with its QR code, by which customers reach the chat: that of everybody, a group or an agent. */
export interface ServiceLink {
  id: number
  /** For the workbench alone. */
  linkname: string
  /** WeChat's id of whom customers write to there, and under which name and picture. */
  open_kfid: string
  open_kfname: string
  open_kfavatar: string
  open_kfurl: string
  /** 0: none. */
  groupid: number
  operatorid: number
  createtime: number
}

const openid = text(64, 1)
export const newLink = z.object({
  appid,
  linkname: text(16, 1),
  open_kfname: text(16, 1),
  open_kfavatar: picture.min(1),
  groupid: numeric,
  operatorid: numeric,
})
export const changedLink = newLink.extend({ id: numeric, open_kfid: openid })
export const namedLink = z.object({ appid, id: numeric, open_kfid: openid })
