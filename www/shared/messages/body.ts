/*
 * Turns a stored message into a `Body`, a union whose `form` tells which fields it has. `bodyOf`
 * looks in a cache first, and otherwise runs `readBody` inside `orNothing`, so that a reader may
 * throw on bad data. `readBody` takes the table for visitors or for the company, finds the reader
 * by the name of the content type, and hands it the parsed content. Both tables start from the
 * shared readers and add or replace their own.
 */
import { accessway, contentType } from '@/contract/enums'
import type { Answered, ContentType, MessageContents, MessageExtra } from '@/contract/message'
import { wholeAddress } from '@/contract/text/links'
import { Main_MultiLang } from '@/www/i18n/main'
import { textToMarkup } from '@/www/common/markup/textToMarkup'
import { formatTxtMsg } from '@/www/common/util/markup'
import { parseInt } from '@/www/common/util/number'
import { convertToFileSize, isSingleEmoji } from '@/www/common/util/text'
import { inBrackets } from '@/www/common/util/wordGap'
import { getOperatorName } from '@/www/shared/config/lookups'
import { cardLook, type CardLook } from '@/www/shared/marketingCards/cardLook'
import { orNothing, readMessage, type Readable } from './readMessage'

export interface Picture {
  url: string
  thumburl: string
}

/** A label and its value, which is markup. */
export interface Row {
  title: string
  markup: string
}

interface TextMarks {
  /** The colleague who worded it anew, if it wasn't the sender. */
  editor?: string
  isComment?: boolean
}

/** What stands in a bubble; `MessageBody.vue` names the component of each form. */
export type Body =
  | ({ form: 'text'; markup: string; isEmoji: boolean; edited: boolean; byAI: boolean } & TextMarks)
  | ({ form: 'picture' } & Picture)
  | { form: 'file'; url: string; name: string; size: string }
  | { form: 'voice'; id: string; url: string; seconds: number }
  | { form: 'video'; url: string; thumburl: string }
  | { form: 'link'; url: string; title: string; description: string; imgurl: string }
  | { form: 'rows'; title: string; rows: Row[]; pictures: Picture[] }
  | { form: 'questions'; title: string; questions: string[]; byAI: boolean }
  | { form: 'card'; card: CardLook }
  /** A card of a kind that has no look. */
  | { form: 'empty' }
  | { form: 'unknown' }

type Form = keyof MessageContents
type Reader<F extends Form> = (content: MessageContents[F], extra: MessageExtra, id: string) => Body
type Readers = { [F in Form]?: Reader<F> }

/**
 * The cast checks nothing. Malformed JSON throws here, and JSON of the wrong shape throws later,
 * when a reader uses it; `bodyOf` answers undefined for both.
 */
const parse = <T>(json: string) => JSON.parse(json) as T
const { getLngStr } = Main_MultiLang

/**
 * An empty `thumburl` falls back to the full picture. Copying the two fields by name also leaves
 * behind whatever else the record holds.
 */
const picture = ({ url, thumburl }: Picture): Picture => ({ url, thumburl: thumburl || url })

/**
 * A known `field` wins over the stored title: `phone` is looked up as `customer_phone`. Without a
 * field, or when the lookup gives nothing, the stored title stays. The value goes through
 * `textToMarkup` because a row holds markup.
 */
const toRow = ({ title, value, field }: Answered): Row => ({
  title: (field && Main_MultiLang.lookUp(`customer_${field}`)) || title,
  markup: textToMarkup(value),
})
const toRowOrDash = (row: Answered): Row => toRow({ ...row, value: row.value || '-' })

/** Visitors attach pictures to a leave form beside its rows, older records hold them in a row of their own. */
function leaveForm({ content, images }: MessageContents['leaveform']): Body {
  const rows = parse<(Answered & { name?: string })[]>(content)
  // `images` comes first, and an empty string there still falls through to the row named `images`.
  // That row is filtered out below, or its JSON would show as text.
  const attached = images || rows.find(({ name }) => name === 'images')?.value
  return {
    form: 'rows',
    title: getLngStr('string107'),
    rows: rows.filter(({ name }) => name !== 'images').map(toRowOrDash),
    pictures: attached ? parse<Picture[]>(attached).map(picture) : [],
  }
}

function score({ score, tags, remark }: MessageContents['score']): Body {
  const chosen = tags?.length ? inBrackets(tags.join(getLngStr('brace'))) : ''
  // `Number` lets "1" count like 1. Whatever else comes, a missing score included, reads as
  // unsatisfied.
  const verdict = getLngStr(Number(score) === 1 ? 'scoresat' : 'scoreunsat') + chosen
  const rows = [
    toRow({ title: '', value: verdict }),
    toRowOrDash({ title: getLngStr('scorecontent'), value: remark }),
  ]
  return { form: 'rows', title: getLngStr('scoretitle'), rows, pictures: [] }
}

interface Lead {
  ctype: number
  clist: { label: string; value: string }[]
}

function douyinLead({ content }: { content: string }): Body {
  const { ctype, clist } = parse<Lead>(content)
  // Checked before `clist` is touched, so other kinds needn't have a list.
  if (Number(ctype) !== 0) return { form: 'empty' }
  const rows = clist.map(({ label, value }) => toRow({ title: label, value }))
  return { form: 'rows', title: getLngStr('douyin_leaveform'), rows, pictures: [] }
}

const card = (look: CardLook | undefined): Body => (look ? { form: 'card', card: look } : { form: 'empty' })

const ofBoth: Readers = {
  img: (content) => ({ form: 'picture', ...picture(content) }),
  file: ({ url, name, length }) => ({ form: 'file', url, name, size: convertToFileSize(length) }),
  voice: ({ url, playlength }, _, id) => ({ form: 'voice', id, url, seconds: parseInt(playlength) }),
  video: ({ url, thumburl }) => ({ form: 'video', url, thumburl }),
  xhsmsgtool: (content) => card(cardLook(accessway.xiaohongshu, content)),
  imgtxtlink: ({ title, description, imgurl, linkurl }) => ({
    form: 'link',
    url: wholeAddress(linkurl),
    title,
    description,
    imgurl,
  }),
  // No address is given for these, so the link form gets an empty `url`, and the app's name takes
  // the place of the description.
  appcard: ({ title, appname, imgurl }) => ({ form: 'link', url: '', title, description: appname, imgurl }),
}

/**
 * For words as a visitor typed them: they go through `textToMarkup`, not through `formatTxtMsg` as
 * the company's do. `satisfies` keeps the narrow text type, so that a spread of it can take
 * `isComment`.
 */
const typed = (content: string) =>
  ({
    form: 'text',
    markup: textToMarkup(content),
    isEmoji: isSingleEmoji(content),
    edited: false,
    byAI: false,
  }) satisfies Body

const ofVisitors: Readers = {
  ...ofBoth,
  txt: ({ content }) => typed(content),
  xhscommentmsg: ({ content }) => ({ ...typed(content), isComment: true }),
  form: ({ content }) => ({
    form: 'rows',
    title: getLngStr('string123'),
    rows: parse<Answered[]>(content).map(toRow),
    pictures: [],
  }),
  leaveform: leaveForm,
  score,
  dymsgcard: douyinLead,
}

/** Pictures in a text decorate it, and readers of screens would hear their address. */
const withAlt = (markup: string) => markup.replace(/<img\b(?![^>]*\balt=)/gi, '<img alt=""')

/** Agents, robots and the company's automatic replies. */
const ofCompany: Readers = {
  ...ofBoth,
  // An empty `edited_content` counts as not edited, and the original is shown. `showailabel`
  // passes through `Number` first, since the string "0" alone would be truthy.
  txt: ({ content }, { edited_content, edited_by, showailabel }) => ({
    form: 'text',
    markup: withAlt(formatTxtMsg(edited_content || content)),
    isEmoji: isSingleEmoji(edited_content || content),
    edited: Boolean(edited_content),
    editor: edited_by ? getOperatorName(edited_by) : undefined,
    byAI: Boolean(Number(showailabel)),
  }),
  txtlist: ({ content = '', list }, { showailabel }) => ({
    form: 'questions',
    title: content,
    questions: list.map(({ text }) => text),
    byAI: Boolean(Number(showailabel)),
  }),
  // The same content type means a lead form in `ofVisitors` and a card here, so a message must be
  // read with the table of its own side.
  dymsgcard: (content) => card(cardLook(accessway.douyin, content)),
  kscard: (content) => card(cardLook(accessway.kuaishou, content)),
}

/**
 * Turns the enum round, from code to name, because messages carry the code while the readers are
 * keyed by name.
 */
const formOf = new Map<ContentType, string>(Object.entries(contentType).map(([name, code]) => [code, name]))

/**
 * A code without a name, or a name without a reader on this side, gives `unknown`. `readMessage`
 * runs before that check, so a failure in it still makes the whole body undefined.
 */
function readBody(message: Readable, byVisitor: boolean): Body {
  const readers = byVisitor ? ofVisitors : ofCompany
  const read = readers[formOf.get(message.contenttype) as Form] as Reader<Form> | undefined
  const { content, extra } = readMessage(message)
  return read ? read(content as never, extra, message.msgid) : { form: 'unknown' }
}

/**
 * Keyed by the message object, so entries go when the message does. The side isn't part of the
 * key: an object keeps the body of its first call, and a change made inside it isn't seen. A
 * changed message has to come as a new object.
 */
const known = new WeakMap<Readable, Body | undefined>()

/** What a message shows; nothing when it can't be read. Worked out once for each copy of a message. */
export function bodyOf(message: Readable, byVisitor: boolean): Body | undefined {
  // `has` and not `get`, because undefined is a result worth keeping too: an unreadable message is
  // tried and reported once, not at each drawing.
  if (!known.has(message)) {
    // The name under which a failure appears in the console.
    const drawer = byVisitor ? 'buildLeftMessage' : 'buildRightMessage'
    known.set(
      message,
      orNothing(drawer, () => readBody(message, byVisitor)),
    )
  }
  return known.get(message)
}
