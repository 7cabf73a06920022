import { mediaType, type MediaItem, type MediaType } from '@/contract/materials'
import { Media_MultiLang } from '@/www/i18n/main/channels/media'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { mediaMaterials, mediaPictures } from './mediaMaterials'
import { choose, type MaterialOffer } from './pickerRequest'

/** What messages keep of a picture or video; a picture has no other beside it. */
export type ChosenMedia = Pick<MediaItem, 'id' | 'title' | 'thumburl'> & { url: string }

const { getLngStr } = Media_MultiLang

const texts = {
  [mediaType.picture]: () => ({
    title: WechatOA_MultiLang.getLngStr('wechatoa_84'),
    search: getLngStr('picture_search'),
    missing: getLngStr('picture_missing'),
  }),
  [mediaType.video]: () => ({
    title: WechatOA_MultiLang.getLngStr('wechatoamenu_72'),
    search: getLngStr('video_search'),
    missing: getLngStr('video_missing'),
  }),
}

interface Library {
  /** Without groups, videos stand beside each other. */
  grouped?: boolean
  /** How many materials stand on a page. */
  size?: number
}

function offerOf(
  appid: string,
  type: MediaType,
  { grouped = true, size }: Library,
): MaterialOffer<ChosenMedia> {
  const source = mediaMaterials(appid, type)
  return {
    form: type === mediaType.picture ? 'picture' : grouped ? 'video' : 'film',
    keepsChoice: true,
    store: type === mediaType.picture ? mediaPictures(appid) : undefined,
    texts: texts[type],
    source: {
      ...source,
      size,
      ...(!grouped && { groups: undefined, count: undefined }),
      async find(search, page, size) {
        const found = await source.find(search, page, size)
        const rows = found?.rows.map(({ id, title, url, thumburl, updatetime }) => {
          return { id, title, updatetime, chosen: { id, url, thumburl, title } }
        })
        return rows && { ...found!, rows }
      },
    },
  }
}

/**
 * Gives a function that lets the agent choose a picture or video of a LINE account or Messenger page, nothing when the
 * picker is closed. The next time it opens where it was left: `const choose = mediaChooser(appid, mediaType.video)`.
 */
export function mediaChooser(appid: string, type: MediaType, library: Library = {}) {
  const offer = offerOf(appid, type, library)
  return async (): Promise<ChosenMedia | undefined> => (await choose(offer))[0]
}

/** The same for a single time: `const picture = await chooseMedia(appid, mediaType.picture)`. */
export const chooseMedia = (...which: Parameters<typeof mediaChooser>) => mediaChooser(...which)()
