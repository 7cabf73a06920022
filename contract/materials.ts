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
