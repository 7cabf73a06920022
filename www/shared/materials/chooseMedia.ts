import { mediaType, type MediaItem, type MediaType } from '@/contract/materials'
import { Media_MultiLang } from '@/www/i18n/main/channels/media'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { mediaMaterials } from './mediaMaterials'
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

/**
 * Lets the agent choose a picture or video of a LINE account or Messenger page, nothing when the picker is closed:
 * `const video = await chooseMedia(appid, mediaType.video, { size: 10 })`, with so many on a page. Videos without
 * groups stand beside each other.
 */
export async function chooseMedia(
  appid: string,
  type: MediaType,
  { grouped = true, size }: { grouped?: boolean; size?: number } = {},
): Promise<ChosenMedia | undefined> {
  const source = mediaMaterials(appid, type)
  const offer: MaterialOffer<ChosenMedia> = {
    form: type === mediaType.picture ? 'picture' : grouped ? 'video' : 'film',
    keepsChoice: true,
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
  const [chosen] = await choose(offer)
  return chosen
}
