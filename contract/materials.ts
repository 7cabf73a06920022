import { z } from 'zod'
import { text, url } from './schemas'

/** What an official account's replies are made of, by the codes that reply contents name them with. */
export const materialType = { picture: 1, audio: 3, video: 4, article: 5, card: 7 } as const
export type MaterialType = (typeof materialType)[keyof typeof materialType]

/** What the picker hands back. Replies keep such a record whole and need nothing else to send it. */
export interface ChosenMaterials {
  [materialType.picture]: { id: string; url: string; mediaid: string; title: string }
  [materialType.audio]: {
    mediaid: string
    title: string
    url: string
    /** "00:01:30". */
    playlength: string
  }
  [materialType.video]: { mediaid: string; title: string; url: string; thumburl: string }
  /** A published article; `url` leads to it. */
  [materialType.article]: {
    mediaid: string
    title: string
    description: string
    imgurl: string
    url: string
  }
  [materialType.card]: {
    mediaid: string
    title: string
    /** The card's picture. */
    url: string
    /** The mini program that it opens, and the page there. */
    appid: string
    appname: string
    headimg: string
    pagepath: string
  }
}

export type ChosenMaterial<Type extends MaterialType> = ChosenMaterials[Type]
export type ChosenPicture = ChosenMaterial<typeof materialType.picture>

export interface MaterialGroup {
  id: number
  name: string
}

/** What is kept of a sound: the name under which it is stored, and its length as "00:01:30". */
export const audioContent = z.object({ name: text(255, 1), playlength: text(16) })

/** The mini program that a card opens. */
export const appletCardContent = z.object({
  appid: text(64),
  title: text(64),
  headimg: url,
  pagepath: text(200),
})

/** A material of an official account. */
export interface OAMaterialRecord {
  id: number
  /** WeChat's name for it; a card has that of its cover. */
  media_id: string
  title: string
  /** Where the file is, or a card's cover. */
  url: string
  /** Of a video. */
  thumburl: string
  /** 0: in none. */
  groupid: number
  /** The stored name of a picture or video; `audioContent` or `appletCardContent` as JSON text. */
  content: string
  updatetime: number
}

/** What mini programs have in their libraries, by the codes that pages name them with. */
export const weappMaterialType = { picture: 1, article: 5, card: 7 } as const
export type WeappMaterialType = (typeof weappMaterialType)[keyof typeof weappMaterialType]

interface WeappMaterial {
  id: number
  /** The mini program that has it. */
  appid: string
  media_id: string
  title: string
  /** Where a picture is, where an article leads, or the page that a card opens. */
  url: string
  /** The stored name of the picture or cover. */
  filename: string
  /** 0: in none. */
  groupid: number
  create_time: string
}

export interface WeappPicture extends WeappMaterial {
  thumburl: string
}

export interface WeappArticle extends WeappMaterial {
  digest: string
  cover_url: string
}

export interface WeappCard extends WeappMaterial {
  thumb_url: string
}

/** What LINE accounts and Messenger pages have in their libraries. */
export const mediaType = { picture: 1, video: 2 } as const
export type MediaType = (typeof mediaType)[keyof typeof mediaType]

export interface MediaItem {
  id: number
  /** The company's number. */
  accountid: number
  appid: string
  /** 0: in none. */
  groupid: number
  title: string
  contenttype: MediaType
  /** Where the file is. */
  content: string
  /** The first picture of a video. */
  thumburl: string
  createtime: number
  updatetime: number
  /** The agent who changed it last, or 0. */
  updateby: number
  isdel: 0
}
