import big5 from '@/contract/languages/knowledge/knowledge_big5.json'
import cn from '@/contract/languages/knowledge/knowledge_cn.json'
import en from '@/contract/languages/knowledge/knowledge_en.json'
import kr from '@/contract/languages/knowledge/knowledge_kr.json'
import th from '@/contract/languages/knowledge/knowledge_th.json'
import vi from '@/contract/languages/knowledge/knowledge_vi.json'

const sheetTexts = (text: typeof cn) => ({
  faqs: text.sheet_faqs,
  tables: text.sheet_tables,
  examples: text.sheet_examples,
  /** The content comes last, since a long one goes on in further columns. */
  columns: [text.question, text.similars, text.sheet_kind, text.sheet_answer],
  /** The kinds of answers by their numbers. */
  kinds: [text.plain_text, text.rich_text, text.picture],
  example: { question: text.example_question, similars: text.example_similars, answer: text.example_answer },
  /** Titles that show what a table may hold. */
  titles: [text.example_name, text.example_price, text.example_note],
})
export type SheetTexts = ReturnType<typeof sheetTexts>

/** What stands in workbooks of knowledge bases, in each language. */
const languages = new Map(
  Object.entries({ cn, big5, en, kr, th, vi }).map(([lng, text]) => [lng, sheetTexts(text)]),
)

export const allSheetTexts = [...languages.values()]
export const sheetTextsIn = (lng: string): SheetTexts => languages.get(lng) ?? languages.get('en')!
