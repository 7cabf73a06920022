/*
 * Gathers the words that workbooks of quick replies need from two sets of translations, once for
 * each language when the module loads. Writing a workbook takes the texts of one language, while
 * reading compares its titles and kinds with those of every language here.
 */
import replyBig5 from '@/contract/languages/quickReply/quickReply_big5.json'
import replyCn from '@/contract/languages/quickReply/quickReply_cn.json'
import replyEn from '@/contract/languages/quickReply/quickReply_en.json'
import replyKr from '@/contract/languages/quickReply/quickReply_kr.json'
import replyTh from '@/contract/languages/quickReply/quickReply_th.json'
import replyVi from '@/contract/languages/quickReply/quickReply_vi.json'
import big5 from '@/contract/languages/settings/settings_big5.json'
import cn from '@/contract/languages/settings/settings_cn.json'
import en from '@/contract/languages/settings/settings_en.json'
import kr from '@/contract/languages/settings/settings_kr.json'
import th from '@/contract/languages/settings/settings_th.json'
import vi from '@/contract/languages/settings/settings_vi.json'

/**
 * Places carry meaning: the layout reads columns by fixed indexes, and the index of a kind is the
 * number stored as a reply's contenttype. Reordering either list would make workbooks already
 * written unreadable or change the kind of their replies.
 */
const sheetTexts = (common: typeof cn, reply: typeof replyCn) => ({
  sheet: common.menu_quickreply,
  examples: reply.examples,
  template: reply.quickreply_61,
  /** The columns in their order. The content comes last, since a long one goes on in further columns. */
  columns: [
    reply.quickreply_53,
    common.title,
    reply.kind,
    reply.quickreply_hotkey,
    reply.quickreply_47,
    common.content,
  ],
  /** The kinds by their numbers. */
  kinds: [reply.quickreply_13, common.richtext, common.image, common.file, common.imglink, common.voice],
})
export type SheetTexts = ReturnType<typeof sheetTexts>

/** What stands in workbooks of quick replies, in each language. */
const languages = new Map<string, SheetTexts>([
  ['cn', sheetTexts(cn, replyCn)],
  ['big5', sheetTexts(big5, replyBig5)],
  ['en', sheetTexts(en, replyEn)],
  ['kr', sheetTexts(kr, replyKr)],
  ['th', sheetTexts(th, replyTh)],
  ['vi', sheetTexts(vi, replyVi)],
])

/**
 * Keeps the order of the map, Chinese first; where two languages share a name for a kind, the
 * earlier one decides.
 */
export const allSheetTexts = [...languages.values()]
/**
 * An unknown language gets English, which is set above, so the result is never undefined.
 */
export const sheetTextsIn = (lng: string): SheetTexts => languages.get(lng) ?? languages.get('en')!
