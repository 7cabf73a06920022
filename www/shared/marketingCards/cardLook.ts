import { accessway } from '@/contract/enums'
import type { MarketingCard } from '@/contract/message'
import kuaishouLead from '@/www/assets/images/channel/ks_card.svg'
import kuaishouLink from '@/www/assets/images/channel/link_card.svg'
import kuaishouStore from '@/www/assets/images/channel/store_card.svg'
import kuaishouWecom from '@/www/assets/images/channel/wecom_card.svg'
import { Main_MultiLang } from '@/www/i18n/main'

/** What a marketing card shows, from top to bottom; what a kind of card lacks is left out. */
export interface CardLook {
  /** The kind of a business card, the platform of a mini program. */
  label?: string
  /** A picture over the whole width; an empty one has its place. */
  cover?: string
  /** A small square one beside the title. */
  picture?: string
  title: string
  text?: string
  author?: { name: string; avatar: string }
  /** The fields of a form that the customer fills in. */
  fields?: { code: number; text: string; chosen: boolean }[]
}

type Content = Pick<MarketingCard, 'card_type' | 'content'>
type Fields<Name extends string> = Record<Name, string>

const parse = <T>({ content }: Content) => JSON.parse(content) as T
const { getLngStr } = Main_MultiLang

/** By the codes 1 to 4; the last two are chosen from a list. */
const leadFields = ['dymsgcard_tip1', 'dymsgcard_tip2', 'dymsgcard_tip3', 'dymsgcard_tip4'] as const

function douyinCard(content: Content): CardLook | undefined {
  const {
    src,
    title,
    components,
    content: text,
  } = parse<Fields<'src' | 'title' | 'content'> & { components: (number | string)[] }>(content)
  switch (Number(content.card_type)) {
    case 0: {
      const codes = components.map(Number)
      const fields = leadFields.flatMap((key, place) => {
        const code = place + 1
        return codes.includes(code) ? { code, text: getLngStr(key), chosen: code > 2 } : []
      })
      return { cover: src, title, fields }
    }
    case 1:
      return { cover: src, title, text }
    default:
      return undefined
  }
}

const contactKinds = new Map([
  [1, 'wechat_card'],
  [2, 'dingding_card'],
  [3, 'phone_card'],
  [4, 'wework_card'],
] as const)

const platforms = new Map([
  ['wx_mini', 'wxopen'],
  ['ctrip', 'c_xiechengapplet'],
  ['meituan', 'c_meituanapplet'],
] as const)

type XiaohongshuFields = Fields<
  'cover' | 'title' | 'header_image' | 'nickname' | 'page_desc' | 'image' | 'sub_title' | 'link_platform'
> & { card_type: number }

function xiaohongshuCard(content: Content): CardLook | undefined {
  const fields = parse<XiaohongshuFields>(content)
  const { cover, title, image } = fields
  switch (Number(content.card_type)) {
    case 0:
      return { cover, title, author: { name: fields.nickname, avatar: fields.header_image } }
    case 1:
      return { cover, title, text: fields.page_desc }
    case 2: {
      const kind = contactKinds.get(Number(fields.card_type) as 1)
      return { label: kind && getLngStr(kind), picture: image, title }
    }
    case 3:
      return { cover: image, title }
    case 4: {
      const platform = platforms.get(fields.link_platform as 'ctrip') ?? 'c_applet'
      return { label: getLngStr(platform), picture: image, title, text: fields.sub_title }
    }
    default:
      return undefined
  }
}

const kuaishouPictures = [kuaishouLead, kuaishouLink, kuaishouStore, kuaishouWecom]

const kuaishouCard = (content: Content): CardLook => ({
  cover: kuaishouPictures[Number(content.card_type)],
  title: parse<{ title: string }>(content).title,
})

const looks = new Map<number, (content: Content) => CardLook | undefined>([
  [accessway.douyin, douyinCard],
  [accessway.kuaishou, kuaishouCard],
  [accessway.xiaohongshu, xiaohongshuCard],
])

/** A card as conversations carry it; nothing for a kind that has no look. */
export const cardLook = (channel: number, content: Content): CardLook | undefined =>
  looks.get(channel)?.(content)
