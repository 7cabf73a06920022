/*
 * Joins two sets of texts for each language, the designer's own for its nodes and those for the
 * templates, and picks one set by language code.
 */
import { isProgramLanguage } from '@/contract/programLanguages'
import nodesBig5 from '@/contract/languages/dialogueflow/dialogueflow_big5.json'
import nodesCn from '@/contract/languages/dialogueflow/dialogueflow_cn.json'
import nodesEn from '@/contract/languages/dialogueflow/dialogueflow_en.json'
import nodesKr from '@/contract/languages/dialogueflow/dialogueflow_kr.json'
import nodesTh from '@/contract/languages/dialogueflow/dialogueflow_th.json'
import nodesVi from '@/contract/languages/dialogueflow/dialogueflow_vi.json'
import big5 from './texts/templates_big5.json'
import cn from './texts/templates_cn.json'
import en from './texts/templates_en.json'
import kr from './texts/templates_kr.json'
import th from './texts/templates_th.json'
import vi from './texts/templates_vi.json'

/**
 * Where both files have a key, the template text wins, as it is spread last.
 */
const texts = {
  big5: { ...nodesBig5, ...big5 },
  cn: { ...nodesCn, ...cn },
  en: { ...nodesEn, ...en },
  kr: { ...nodesKr, ...kr },
  th: { ...nodesTh, ...th },
  vi: { ...nodesVi, ...vi },
}

/** What flows say that the service writes, beside the names of their nodes. */
export type Texts = (typeof texts)['cn']

/**
 * A code that is no program language gets the Chinese texts instead of an error, so callers can
 * pass on what they received.
 */
export const textsIn = (lng: string): Texts => texts[isProgramLanguage(lng) ? lng : 'cn']
