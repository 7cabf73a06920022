import type { NewReplyRule, ReplyKind, ReplyRule, ReplyRulePage } from '@/contract/autoReplies'
import { replyKind } from '@/contract/autoReplies'
import type { CodeAndFields } from '@/contract/answers'
import { Main_MultiLang } from '@/www/i18n/main'
import {
  countKinds,
  countsText,
  isFilled,
  type ContentKind,
  type OfferedKind,
  type storedContents,
} from '@/www/shared/replyContents/contents'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { MOST_KEYWORDS, movedSwitch, typedKeywords, type KeywordDraft, type ReplyDraft } from './drafts'
import { ruleList, type RuleService } from './ruleList'

/** A rule without the account, which every request names. */
export type WeChatRule = Omit<NewReplyRule, 'appid'>

type Answer = { code: number }

/** The operations of a WeChat channel for its rules, which all have the same form. */
interface Operations {
  load(wanted: {
    appid: string
    kind: ReplyKind
    page: number
    size: number
  }): Promise<CodeAndFields<ReplyRulePage>>
  add(rule: NewReplyRule): Promise<Answer>
  update(rule: Partial<NewReplyRule> & { id: number; appid: string }): Promise<Answer>
  remove(rule: { id: number; appid: string }): Promise<Answer>
}

const isDone = ({ code }: Answer) => Number(code) === 1

const weChatRules = (appid: string, operations: Operations): RuleService<WeChatRule> => ({
  async find(kind, page, size) {
    const answer = await operations.load({ page, appid, size, kind })
    return isDone(answer) ? { rows: answer.list, total: answer.count, page, size } : undefined
  },
  add: async (rule) => isDone(await operations.add({ ...rule, appid })),
  change: async (id, rule) => isDone(await operations.update({ ...rule, appid, id })),
  setState: async ({ id, kind }, isopen) => isDone(await operations.update({ id, appid, kind, isopen })),
  remove: async ({ id }) => isDone(await operations.remove({ id, appid })),
})

type Codes = ReturnType<typeof storedContents>

/** What is told when a part of a rule is missing. */
export interface MissingWords {
  name: string
  keywords: string
  mostKeywords: string
  contents: string
  /** Left out where replies have no hours. */
  days?: string
  times?: string
}

/** A keyword rule as it is stored, or what is missing. Its contents may be empty: the service leaves them out. */
function keywordRule(
  draft: KeywordDraft,
  { codes, missing, mostKeywords = MOST_KEYWORDS }: Channel,
  kind: ReplyKind,
): WeChatRule | Refusal {
  const { name, keywords, mode, contents, replytype } = draft
  const words = [...new Set(typedKeywords(keywords))]
  if (!name) return { field: 'name', text: missing.name }
  if (!words.length) return { field: 'keyword', text: missing.keywords }
  if (words.length > mostKeywords) return { field: 'keyword', text: missing.mostKeywords }
  if (!contents.length) return { field: 'contents', text: missing.contents }
  const stored = contents.map(codes.write)
  return {
    rule_name: name,
    keyword: words.join(),
    kind,
    content: JSON.stringify(stored.map((one) => ({ ...one, contenttype: String(one.contenttype) }))),
    mode: String(mode),
    replytype: String(replytype),
    isopen: movedSwitch(draft),
  }
}

/** A reply without keywords as it is stored. Whoever saves it switches it on. */
function replyRule(
  { weektime, times, delay, contents }: ReplyDraft,
  kind: ReplyKind,
  { codes, offers, missing }: Channel,
): WeChatRule | Refusal {
  const isTimed = kind === replyKind.received && missing.days !== undefined
  const filled = contents.filter((content) => isFilled(content))
  const stored = filled.map(codes.write)
  if (isTimed && !weektime) return { field: 'days', text: missing.days }
  if (isTimed && !times.length) return { field: 'times', text: missing.times }
  if (!filled.length) {
    const offer = offers.find((one) => one.kind === contents[0]?.kind)
    return { field: 'content', text: offer?.missing ?? missing.contents }
  }
  return {
    content: JSON.stringify(stored.length > 1 ? stored : stored[0]),
    delay,
    ...(isTimed && { weektime, replytime: JSON.stringify(times) }),
    kind,
    isopen: 1,
  }
}

const isRefusal = (rule: object): rule is Refusal => 'field' in rule

interface Channel {
  appid: string
  operations: Operations
  codes: Codes
  /** All kinds of contents that its rules can hold, in the order in which lists count them. */
  offers: readonly OfferedKind[]
  missing: MissingWords
  mostKeywords?: number
  askRemove: string
}

/** The automatic replies of one account of a WeChat channel, as `AutoReplyPage` shows them. */
export function weChatReplies(channel: Channel) {
  const { appid, operations, codes, offers, askRemove } = channel
  const { getLngStr } = Main_MultiLang
  const changed = [getLngStr('string11'), getLngStr('string12')] as const
  const service = weChatRules(appid, operations)
  const rules = ruleList(service, { saved: changed, switched: changed, removed: changed, askRemove })
  const offerOf = (kind: ContentKind) => offers.find((offer) => offer.kind === kind)!

  return {
    ...rules,
    service,
    read: codes.read,
    offerOf,

    /** "[2 text, 1 image]" */
    summary: ({ content }: Pick<ReplyRule, 'content'>) =>
      `[${countsText(
        countKinds(
          codes.read(content),
          offers.map(({ kind }) => kind),
        ),
        offers,
      )}]`,

    async saveKeywords(draft: KeywordDraft, kind: ReplyKind = replyKind.keyword): Promise<boolean | Refusal> {
      const rule = keywordRule(draft, channel, kind)
      return isRefusal(rule) ? rule : rules.save(rule, draft.id)
    },

    async saveReply(kind: ReplyKind, draft: ReplyDraft): Promise<boolean | Refusal> {
      const rule = replyRule(draft, kind, channel)
      return isRefusal(rule) ? rule : rules.save(rule, draft.id)
    },
  }
}
