/*
 * Builds what the automatic replies of a short-video account are made of and how they are stored.
 * `videoOffers` lists the kinds of content for a channel, and `videoReplies` hands them to the
 * shared `weChatReplies`, then overrides or adds the steps where these channels differ. Choosing a
 * card runs through the shared `cardRequest`: an offer's `choose` sets it, and the picker's
 * `answer` clears it and settles the waiting promise. The order of `cards` ties the offers to the
 * stored codes.
 */
import { shallowRef } from 'vue'
import { NICKNAME_MARK, replyKind, type ReplyKind, type ReplyRule } from '@/contract/autoReplies'
import { accessway } from '@/contract/enums'
import { mediaType } from '@/contract/materials'
import type { ShortVideoRoute, shortVideoRoutes } from '@/contract/shortVideos'
import { api } from '@/www/common/requests/api'
import { breakLines, htmlToPlain } from '@/www/common/util/plainText'
import type { KeywordDraft, ReplyDraft } from '@/www/shared/autoReplies/drafts'
import { weChatReplies } from '@/www/shared/autoReplies/weChat'
import type { DelayWords, RuleWords } from '@/www/shared/autoReplies/words'
import { findTools, toolCard, type ToolCard } from '@/www/shared/marketingCards/tools'
import { mediaChooser } from '@/www/shared/materials/chooseMedia'
import {
  isFilled,
  storedContents,
  type Material,
  type OfferedKind,
  type ReplyContent,
} from '@/www/shared/replyContents/contents'
import { uploadOne } from '@/www/shared/uploads/uploadOne'

export type VideoChannel = (typeof shortVideoRoutes)[ShortVideoRoute]

export const MOST_KEYWORDS = 6
export const MOST_CONTENTS = 3

export const words: RuleWords = {
  place: '序号',
  name: '规则名称',
  nameHint: '请输入规则名称，20个字符以内',
  keywords: '关键词',
  keywordHint: '请输入',
  mostKeywords: '最多添加6条',
  mode: '匹配模式',
  exact: '完全匹配',
  contains: '包含匹配',
  contents: '回复内容',
  mostContents: '最多添加3条',
  replytype: '回复方式',
  all: '全部回复',
  random: '随机回复一条',
  isOn: '已启用',
  isOff: '已停用',
}

export const delays: DelayWords = {
  delay: '发送延迟时间（单位：秒）',
  sendtime: '发送时间',
  before: '访客点击私信进入对话',
  after: '秒后发送',
}

interface CardKind {
  name: string
  /** As `findTools` knows its cards. */
  tabs: readonly { id: string; text: string }[]
}

/**
 * Gives each name a kind with a single tab, numbered upwards from `first`: `cardKinds(1, '落地页',
 * '留资卡')` yields the tab ids '1' and '2'. Douyin flattens the tabs '0' and '1' into one kind, so
 * one picker shows both.
 */
const cardKinds = (first: number, ...names: string[]): CardKind[] =>
  names.map((name, place) => ({ name, tabs: [{ id: String(first + place), text: name }] }))

/** The marketing cards that replies can hold, in the order of menus. */
const cards: Record<VideoChannel, CardKind[]> = {
  [accessway.douyin]: [
    { name: '消息卡片', tabs: cardKinds(0, '留资卡', '小程序卡').flatMap(({ tabs }) => tabs) },
  ],
  [accessway.kuaishou]: cardKinds(0, '留资卡', '链接卡', '门店卡', '企微卡'),
  [accessway.xiaohongshu]: cardKinds(1, '落地页', '留资卡', '名片卡', '交易卡'),
}

/**
 * The `tool` numbers are places in a channel's list in `cards`, not ids of card types. On Kuaishou
 * the third card, '门店卡', is `tool2` and is stored as 4. Moving a card within its list would
 * therefore make rules already stored show up as another kind.
 */
const codes = storedContents({ text: 0, picture: 1, tool0: 2, tool1: 3, tool2: 4, tool3: 5 })

interface CardRequest extends CardKind {
  find: (typeof findTools)[VideoChannel]
  chosen?: { tab: string; id: ToolCard['id'] }
  answer(card?: ToolCard): void
}

/** What the picker for cards is open for; it takes the chosen one, or nothing. */
export const cardRequest = shallowRef<CardRequest>()

/**
 * Finds the tab and card to mark when a choice is changed. `toolCard` takes the content as JSON
 * text, hence the `stringify`; without a material, or when no card comes of it, nothing is marked.
 */
function chosenCard(channel: VideoChannel, material?: Material): CardRequest['chosen'] {
  const card = material && toolCard(channel, JSON.stringify(material))
  return card && { tab: String(material!.kind), id: card.id }
}

/**
 * The outer call fixes channel and kind for an offer; the inner one runs at each choice. Its
 * promise stays open until the picker calls `answer`, so closing the picker without a choice has
 * to call it too, with no card.
 */
const chooseCard = (channel: VideoChannel, kind: CardKind) => (before?: Material) =>
  new Promise<Material | undefined>((resolve) => {
    cardRequest.value = {
      ...kind,
      find: findTools[channel],
      chosen: chosenCard(channel, before),
      answer(card) {
        // Emptied before the promise settles, so whoever awaits the choice finds no request open
        // and can start another.
        cardRequest.value = undefined
        resolve(card && (JSON.parse(card.content) as Material))
      },
    }
  })

const uploadPicture = async () =>
  (await uploadOne('picture', { options: { istmp: 0, thumb: 1 } })) as Material | undefined

/** All that replies on a channel can be made of: a text, a picture, then its cards. */
export function videoOffers(channel: VideoChannel): OfferedKind[] {
  const isNamed = channel === accessway.xiaohongshu
  return [
    {
      kind: 'text',
      name: '文本',
      missing: '文本内容不能为空！',
      placeholder: '请输入回复内容',
      ...(isNamed && { marks: [NICKNAME_MARK], marksTip: '插入访客昵称' }),
    },
    {
      kind: 'picture',
      name: '图片',
      missing: '请选择图片！',
      pick: '上传图片',
      again: '重新上传',
      choose: uploadPicture,
    },
    ...cards[channel].map((kind, place): OfferedKind => ({
      kind: `tool${place}`,
      name: kind.name,
      missing: '请选择数据',
      pick: '选择',
      again: '重新选择',
      choose: chooseCard(channel, kind),
      // The stored material is turned into a card again for display; content that yields no card
      // has no look.
      look: (material) => toolCard(channel, JSON.stringify(material))?.look,
    })),
  ]
}

/** The same with the pictures of an account's library. */
export function offersOfLibrary(appid: string, offers: readonly OfferedKind[]): OfferedKind[] {
  // Only the picture's way of choosing and its button texts change. The offers are copied, so the
  // list passed in can go on serving tabs that upload instead.
  const chooser = { choose: mediaChooser(appid, mediaType.picture), pick: '选择图片', again: '重新选择' }
  return offers.map((offer) => (offer.kind === 'picture' ? { ...offer, ...chooser } : offer))
}

/** What an account of a short-video channel answers by itself. */
export function videoReplies(channel: VideoChannel, appid: string, offers: readonly OfferedKind[]) {
  const replies = weChatReplies({
    appid,
    operations: {
      load: (wanted) => api.invoke('hostChannels', 'loadReplyRules', channel, wanted),
      add: (rule) => api.invoke('hostChannels', 'addReplyRule', channel, rule),
      update: (rule) => api.invoke('hostChannels', 'updateReplyRule', channel, rule),
      remove: (rule) => api.invoke('hostChannels', 'deleteReplyRule', channel, rule),
    },
    codes,
    offers,
    mostKeywords: MOST_KEYWORDS,
    missing: {
      name: '规则名称不能为空！',
      keywords: '关键词不能为空！',
      mostKeywords: words.mostKeywords,
      contents: '回复内容不能为空！',
    },
    askRemove: '确定删除该条数据吗？',
  })
  const { service } = replies
  // Drops the contents left empty in an editor, so that they are neither stored nor counted as an
  // answer.
  const filled = (contents: readonly ReplyContent[]) => contents.filter((content) => isFilled(content))

  return {
    ...replies,

    /** A text stands in the list itself, all else by its kind. */
    summary(rule: ReplyRule): string {
      // The short form is for a rule with exactly one content and no keyword. Several contents,
      // none at all, or a keyword leave the summary to the shared replies.
      const [content, ...others] = codes.read(rule.content)
      if (!content || others.length || rule.keyword) return replies.summary(rule)
      return content.kind === 'text'
        ? htmlToPlain(breakLines(content.text))
        : `[${replies.offerOf(content.kind).name}]`
    },

    saveKeywords: ({ contents, ...draft }: KeywordDraft, kind?: ReplyKind) =>
      replies.saveKeywords({ ...draft, contents: filled(contents) }, kind),

    /** Who wrote something is answered with words, whatever else there is. */
    async saveReply(kind: ReplyKind, draft: ReplyDraft) {
      const hasText = filled(draft.contents).some((content) => content.kind === 'text')
      // Refused before anything is sent: a draft for received messages with just a picture gets
      // the text offer's own `missing` message. Other kinds pass straight on.
      if (kind === replyKind.received && !hasText)
        return { field: 'content', text: replies.offerOf('text').missing }
      return replies.saveReply(kind, draft)
    },

    /** The only welcome that an account has; nothing after a refusal. */
    async loadWelcome(): Promise<{ rule?: ReplyRule } | undefined> {
      // Asks for page 1 with one row. An account without a welcome gives an object whose `rule` is
      // undefined, which callers must tell apart from the undefined of a refusal.
      const found = await service.find(replyKind.followed, 1, 1)
      return found && { rule: found.rows[0] }
    },

    /** It takes the place of the one before; without contents there is none any more. */
    async saveWelcome(contents: readonly ReplyContent[], delay: number, before?: ReplyRule) {
      const stored = filled(contents).map(codes.write)
      // With nothing filled in, a stored welcome is removed; if there was none, this counts as
      // saved without a request.
      if (!stored.length) return before ? service.remove(before) : true
      // Sent as an addition even when `before` is given, which serves for the removal alone.
      // `isopen: 1` stores the rule as switched on.
      return service.add({ kind: replyKind.followed, content: JSON.stringify(stored), delay, isopen: 1 })
    },
  }
}

export type VideoReplies = ReturnType<typeof videoReplies>
