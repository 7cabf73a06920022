/*
 * Supplies fixed sample rules and sample materials in the shape that the page of automatic replies
 * works with. `exampleOffers` gives the kinds of content to choose from, and its result goes into
 * `exampleReplies`, which builds the list and the actions on it. Both draw on the constants below,
 * whose content is JSON text that `codes` can read.
 */
import { replyKind, type ReplyKind, type ReplyRule } from '@/contract/autoReplies'
import { showConfirm } from '@/www/shared/prompts'
import type { KeywordDraft } from '@/www/shared/autoReplies/drafts'
import { pagedList } from '@/www/shared/lists/pagedList'
import {
  countKinds,
  countsText,
  storedContents,
  type Material,
  type OfferedKind,
} from '@/www/shared/replyContents/contents'
import { accountOffers } from '@/www/shared/replyContents/officialAccount'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { uploadOne } from '@/www/shared/uploads/uploadOne'
import picture from '@/www/assets/images/login_banner.svg'

// How automatic replies of mini programs will look. Everything here is an example: nothing is read or stored.

const article = {
  title: '秋季新品到店',
  description: '橡木家具全新上架，欢迎到店体验。',
  imgurl: picture,
  linkurl: '',
}
const card = { title: '本周优惠', appname: '晴川商城', url: picture }

/**
 * The numbers are the `contenttype` of each kind; the samples below have to use the same ones, 1
 * for a picture and 0 for text.
 */
const codes = storedContents({ text: 0, picture: 1, article: 2, card: 5 })
const aPicture = { contenttype: 1, cont: JSON.stringify({ url: picture }) }
const aText = { contenttype: 0, cont: '您好，我们周末休息，周一第一时间回复您。' }

/**
 * The given fields are spread last, so they win over these defaults: a rule is open unless it says
 * `isopen: 0`.
 */
const example = (id: number, kind: ReplyKind, fields: Partial<ReplyRule>): ReplyRule => ({
  id,
  kind,
  appid: '',
  rule_name: '',
  keyword: '',
  content: '',
  mode: 0,
  replytype: 0,
  weektime: '',
  replytime: '',
  delay: 0,
  isopen: 1,
  ...fields,
})

/**
 * Keyword rules hold a list of contents, the received ones a single content without a list around
 * it. A kind that has no entry here shows an empty list.
 */
const examples: Partial<Record<ReplyKind, readonly ReplyRule[]>> = {
  [replyKind.keyword]: [
    example(1, replyKind.keyword, {
      rule_name: '门店地址',
      keyword: '地址,门店',
      content: JSON.stringify([aPicture]),
    }),
    example(2, replyKind.keyword, {
      rule_name: '优惠活动',
      keyword: '优惠,折扣',
      mode: 1,
      content: JSON.stringify([aText, aPicture]),
      isopen: 0,
    }),
  ],
  [replyKind.received]: [
    example(3, replyKind.received, {
      weektime: '1,2,3,4,5,6,7',
      replytime: JSON.stringify([{ starttime: '00:00', endtime: '23:00' }]),
      content: JSON.stringify(aPicture),
    }),
    example(4, replyKind.received, {
      weektime: '6,7',
      replytime: JSON.stringify([{ starttime: '00:00', endtime: '23:00' }]),
      content: JSON.stringify(aText),
      isopen: 0,
    }),
  ],
}

/** What replies can be made of. */
export function exampleOffers(): OfferedKind[] {
  // Only the first offer is taken over; its name and placeholder are replaced below, and its other
  // fields stay.
  const [text] = accountOffers('')
  const common = { missing: '', again: '重新选择' }
  const uploadPicture = async () =>
    (await uploadOne('picture', { options: { istmp: 0, thumb: 1 } })) as Material | undefined
  // `common` is spread first, so the picture can put its own `again` over the shared one.
  return [
    { ...text!, name: '文本', placeholder: '请输入回复内容' },
    { ...common, kind: 'picture', name: '图片', pick: '上传图片', again: '重新上传', choose: uploadPicture },
    { ...common, kind: 'article', name: '图文', pick: '选择图文素材', choose: async () => article },
    {
      ...common,
      kind: 'card',
      name: '小程序卡片',
      pick: '选择小程序卡片',
      mark: '小程序',
      choose: async () => card,
    },
  ]
}

/** Looks like the replies of other channels to `AutoReplyPage`. */
export function exampleReplies(offers: readonly OfferedKind[]) {
  // The page number doesn't select rows: keyword rules give the same two on each page, next to a
  // total of 100.
  const list = pagedList<ReplyKind, ReplyRule>(async (kind, page, size) => ({
    rows: examples[kind] ?? [],
    total: 100,
    page,
    size,
  }))
  const kinds = offers.map(({ kind }) => kind)
  return {
    list,
    show: (kind: ReplyKind): Promise<void> => list.load(kind),
    // Searches the samples and not the rows on show, so a rule removed from the list is still
    // found; an unknown id gives null.
    stored: async ({ id, kind }: Pick<ReplyRule, 'id' | 'kind'>) =>
      examples[kind]?.find((rule) => rule.id === id) ?? null,
    async toggle() {},
    read: codes.read,
    summary: ({ content }: ReplyRule) => countsText(countKinds(codes.read(content), kinds), offers),

    /** It is back once its tab opens again. */
    remove: ({ id }: ReplyRule) =>
      showConfirm('', '确定删除该筛选项吗？', () => {
        // Replaces just the rows on show and leaves `examples` as it is, which is why loading the
        // tab again restores the rule.
        list.rows = list.rows?.filter((rule) => rule.id !== id)
      }),

    // An empty name is refused at its field; otherwise it reports success without keeping the
    // draft.
    saveKeywords: async ({ name }: KeywordDraft): Promise<boolean | Refusal> =>
      name ? true : { field: 'name', text: '规则名称不能为空！' },
    saveReply: async () => false,
  }
}
