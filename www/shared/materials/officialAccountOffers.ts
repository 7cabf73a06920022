/*
 * Builds what the picker needs to offer an official account's materials: look, texts, source and,
 * for pictures, a store. Articles come from `publishedArticles`; the other types come from
 * `officialAccountMaterials`, whose rows are reshaped by `chosenOf` into what a reply gets. The
 * conversion happens while a page is loaded, so a chosen row already carries its finished value.
 */
import {
  appletCardContent,
  audioContent,
  materialType,
  type ChosenMaterials,
  type MaterialType,
  type OAMaterialRecord,
} from '@/contract/materials'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import {
  officialAccountMaterials,
  officialAccountPictures,
  type OAMaterialType,
} from './officialAccountMaterials'
import { publishedArticles } from './publishedArticles'
import type { MaterialOffer } from './pickerRequest'

const { getLngStr } = WechatOA_MultiLang
const { picture, audio, video, article, card } = materialType
type Chosen = ChosenMaterials[MaterialType]

/**
 * The texts are functions because this table is built on import, when the language texts may not
 * be loaded yet.
 */
const looks: Record<MaterialType, Pick<MaterialOffer, 'form' | 'texts'>> = {
  [picture]: {
    form: 'picture',
    texts: () => ({
      title: getLngStr('wechatoa_84'),
      search: getLngStr('pic_search'),
      missing: getLngStr('selectpic_tip'),
    }),
  },
  [audio]: {
    form: 'sound',
    texts: () => ({
      title: getLngStr('wechatoamenu_71'),
      search: getLngStr('audio_search'),
      missing: getLngStr('selectaudio_tip'),
    }),
  },
  [video]: {
    form: 'video',
    texts: () => ({
      title: getLngStr('wechatoamenu_72'),
      search: getLngStr('video_search'),
      missing: getLngStr('selectvideo_tip'),
    }),
  },
  [article]: {
    form: 'article',
    texts: () => ({
      title: getLngStr('wechatoa_61'),
      search: getLngStr('impagetext_search'),
      missing: getLngStr('selectimg_tip'),
      note: getLngStr('wechatoamenu_35'),
    }),
  },
  [card]: {
    form: 'card',
    texts: () => ({
      title: getLngStr('wechatoamenu_40'),
      search: getLngStr('card_search'),
      missing: getLngStr('selectappletcard_tip'),
    }),
  },
}

/** What replies get of each type. */
const chosenOf: { [Type in OAMaterialType]: (row: OAMaterialRecord) => ChosenMaterials[Type] } = {
  [picture]: ({ id, url, media_id, title }) => ({ id: String(id), url, mediaid: media_id, title }),
  // Length and card details are stored as JSON in `content`. A row whose content can't be parsed
  // throws, which makes `find` reject for the whole page.
  [audio]: ({ url, media_id, title, content }) => {
    const { playlength } = audioContent.parse(JSON.parse(content))
    return { mediaid: media_id, title, url, playlength }
  },
  [video]: ({ url, thumburl, media_id, title }) => ({ mediaid: media_id, title, url, thumburl }),
  [card]: ({ url, media_id, title, content }) => {
    // The title inside `content` is renamed to `appname`, so that it doesn't clash with the title
    // of the material itself. What else the parser returns is spread into the result last.
    const { title: appname, ...program } = appletCardContent.parse(JSON.parse(content))
    return { mediaid: media_id, title, url, appname, ...program }
  },
}

function materialsOf(appid: string, type: OAMaterialType): MaterialOffer<Chosen>['source'] {
  const source = officialAccountMaterials(appid, type)
  // Appid and groups are taken over from `source`; `find` comes after the spread to replace the
  // original, which it still calls through `source`.
  return {
    ...source,
    async find(search, page, size) {
      const found = await source.find(search, page, size)
      if (!found) return undefined
      const rows = found.rows.map((row) => {
        const { id, title, updatetime } = row
        return { id, title, updatetime, chosen: chosenOf[type](row) }
      })
      // Total, page and size stay as they were, since rows are converted one to one and none is
      // dropped.
      return { ...found, rows }
    },
  }
}

/**
 * The check for `article` also narrows the type: what is left are the four types that
 * `materialsOf` accepts. Types other than `picture` get no store, so nothing can be added from
 * their picker.
 */
export const officialAccountOffer = (appid: string, type: MaterialType): MaterialOffer<Chosen> => ({
  ...looks[type],
  source: type === article ? publishedArticles(appid) : materialsOf(appid, type),
  store: type === picture ? officialAccountPictures(appid) : undefined,
})
