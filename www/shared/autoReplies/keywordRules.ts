/*
 * Connects the keyword rules of LINE and Telegram with the rule list and page that other channels
 * use too. The requests of a channel are wrapped as a service for ruleList, and the rules it finds
 * are brought into the common form, with their contents read from JSON text. On the way back a
 * draft is checked and turned into either a rule to send or the first refusal, and ruleList does
 * the sending, the news and the reload. The switch is reversed between the two forms: state 0 is
 * on here, where isopen has 1.
 */
import type { z } from 'zod'
import { replyKind, type ReplyRule } from '@/contract/autoReplies'
import type { ErrorCodeAndData } from '@/contract/answers'
import { contentType } from '@/contract/enums'
import type { KeywordRule, KeywordRulePage, newKeywordRule } from '@/contract/keywordRules'
import type { Flag } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import {
  countKinds,
  countsText,
  isFilled,
  newContent,
  recordsIn,
  type ContentKind,
  type Material,
  type OfferedKind,
  type ReplyContent,
} from '@/www/shared/replyContents/contents'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { MOST_CONTENTS, MOST_KEYWORDS, movedSwitch, typedKeywords, type KeywordDraft } from './drafts'
import { ruleList, type RuleNews, type RuleService } from './ruleList'

type NewRule = z.input<typeof newKeywordRule>
type SavedRule = Omit<NewRule, 'id' | 'appid' | 'state'> & { state?: Flag }
type Answer = Promise<{ error_code: number }>

/** What LINE and Telegram each have requests for. */
interface Requests {
  find(page: number, size: number): Promise<ErrorCodeAndData<KeywordRulePage>>
  add(rule: NewRule): Answer
  change(rule: Partial<Omit<NewRule, 'id'>> & { id: number }): Answer
  remove(rule: { id: number }): Answer
}

/**
 * Codes come out of parsed JSON and are compared as they stand, without conversion between text
 * and number.
 */
const kinds = new Map<unknown, ContentKind>([
  [contentType.txt, 'text'],
  [contentType.img, 'picture'],
  [contentType.voice, 'audio'],
  [contentType.video, 'video'],
])
/**
 * The same table the other way round, for writing, so a new kind is added only above.
 */
const codes = Object.fromEntries([...kinds].map(([code, kind]) => [kind, code]))

/** The record of a file may stand in a content as JSON text. */
function fileIn(content: unknown): Material | undefined {
  // Of JSON text only the first record counts; an object is taken as it is.
  const [file] = typeof content === 'string' ? recordsIn<Material>(content) : [content as Material]
  return file
}

const contentsIn = (text: string): ReplyContent[] =>
  recordsIn<{ contenttype: unknown; content: unknown }>(text).flatMap(({ contenttype, content }) => {
    const kind = kinds.get(contenttype)
    // An unknown code drops this one content and leaves the others of the rule readable.
    if (!kind) return []
    return newContent(kind, kind === 'text' ? { text: String(content) } : { material: fileIn(content) })
  })

/**
 * The hours and the delay belong to other kinds of replies and are filled in only because the
 * common form asks for them.
 */
export const toRule = ({
  id,
  appid,
  title,
  keywords,
  match,
  content,
  replytype,
  status,
}: KeywordRule): ReplyRule => ({
  id,
  appid,
  kind: replyKind.keyword,
  isopen: status === 0 ? 1 : 0,
  content,
  rule_name: title,
  keyword: keywords,
  mode: match,
  replytype,
  weektime: '',
  replytime: '',
  delay: 0,
})

/**
 * Laid under the record of a file, so that a channel's writer finds these fields even if the
 * record lacks them.
 */
const noFile = { url: '', name: '', thumburl: '', len: 0 }

interface Channel {
  appid: string
  requests: Requests
  /** What replies can be made of. */
  offers: readonly OfferedKind[]
  /** What is stored of a file. */
  files: Partial<Record<ContentKind, (file: typeof noFile) => object>>
  missing: Record<'name' | 'keywords' | 'mostKeywords' | 'repeated' | 'contents', string> & {
    /** Left out where a rule that already has more can be saved. */
    mostContents?: string
  }
  news: RuleNews
}

/** The keyword rules of a LINE account or Telegram bot, as `AutoReplyPage` shows them. */
export function keywordReplies({ appid, requests, offers, files, missing, news }: Channel) {
  // A request that throws isn't caught here; for changes, ruleList does that and counts it as a
  // failure.
  const isDone = async (answer: Answer) => (await answer).error_code === 0
  const service: RuleService<SavedRule> = {
    size: 10,
    // The kind plays no part, since these requests know keyword rules alone.
    async find(_kind, page, size) {
      const { error_code, data } = await requests.find(page, size)
      return error_code === 0 ? { rows: data.list.map(toRule), total: data.count, page, size } : undefined
    },
    // The rule is spread last, so a state of its own replaces the 0.
    add: (rule) => isDone(requests.add({ id: 0, appid, state: 0, ...rule })),
    // A rule whose switch wasn't moved has no state, and then none is sent.
    change: (id, rule) => isDone(requests.change({ id, appid, ...rule })),
    setState: ({ id }, isopen) => isDone(requests.change({ id, state: isopen ? 0 : 1 })),
    remove: ({ id }) => isDone(requests.remove({ id })),
  }
  const rules = ruleList(service, news)

  // Each kind but text that a channel's drafts can hold needs a writer in its files, or this
  // throws.
  const stored = ({ kind, text, material }: ReplyContent) => ({
    contenttype: codes[kind],
    content: kind === 'text' ? text.trim() : files[kind]!({ ...noFile, ...material }),
  })

  // The order of the checks decides which refusal is told when several things are missing.
  function saved(draft: KeywordDraft): SavedRule | Refusal {
    const title = draft.name.trim()
    // The rows ' open, hours' and 'open' give open, hours, open: three words of which two differ,
    // so the rule is refused as repeated.
    const words = typedKeywords(draft.keywords)
    // Boxes in which nothing stands are left out.
    const contents = draft.contents.filter((content) =>
      isFilled({ ...content, text: content.text.trim() }, true),
    )
    if (!title) return { field: 'name', text: missing.name }
    if (!words.length) return { field: 'keyword', text: missing.keywords }
    if (words.length > MOST_KEYWORDS) return { field: 'keyword', text: missing.mostKeywords }
    if (new Set(words).size < words.length) return { field: 'keyword', text: missing.repeated }
    if (!contents.length) return { field: 'contents', text: missing.contents }
    if (missing.mostContents && contents.length > MOST_CONTENTS)
      return { field: 'contents', text: missing.mostContents }
    // Moved from 1 to 0 this gives state 1; unmoved it gives no state at all.
    const isopen = movedSwitch(draft)
    return {
      title,
      keywords: words.join(),
      match: draft.mode,
      content: JSON.stringify(contents.map(stored)),
      replytype: draft.replytype,
      ...(isopen !== undefined && { state: isopen ? 0 : 1 }),
    }
  }

  return {
    ...rules,

    /** A rule begins with a text, and so does one without anything that can be read. */
    read(content: string): ReplyContent[] {
      // The page always gets at least one box to write in, also for a new rule, whose content is
      // empty.
      const contents = contentsIn(content)
      return contents.length ? contents : [newContent('text')]
    },

    /** "[1图片，2文本]" */
    summary({ content }: Pick<ReplyRule, 'content'>): string {
      // Counts what is stored and not the empty box that read adds, so a rule without readable
      // contents shows a dash.
      const counts = countKinds(contentsIn(content))
      return counts.length ? `[${countsText(counts, offers, Main_MultiLang.getLngStr('brace'))}]` : '-'
    },

    async saveKeywords(draft: KeywordDraft): Promise<boolean | Refusal> {
      const rule = saved(draft)
      // Only a refusal has a field. A draft without an id is added, one with an id changes that
      // rule.
      return 'field' in rule ? rule : rules.save(rule, draft.id)
    },
  }
}
