import type { PromptTemplate } from '@/contract/models'
import { isProgramLanguage, type ProgramLanguage } from '@/contract/programLanguages'
import { referencePrompt } from './prompts'
import { chinese } from './texts/chinese'
import { english } from './texts/english'
import { korean } from './texts/korean'
import { thai } from './texts/thai'
import { vietnamese } from './texts/vietnamese'

/** What models are told, in words that the agents of a company can read and change. */
export interface ModelTexts {
  knowledge: string
  chat: string
  templates: (Omit<PromptTemplate, 'id' | 'icon'> & { prompt: string })[]
}

const texts: Record<ProgramLanguage, ModelTexts> = {
  cn: chinese,
  big5: chinese,
  en: english,
  kr: korean,
  th: thai,
  vi: vietnamese,
}

const usual = [referencePrompt, ...Object.values(texts).flatMap(({ knowledge, chat }) => [knowledge, chat])]

/** What an instruction holds of the company's own words. */
export const withoutUsual = (instruction: string): string =>
  usual.reduce((text, one) => text.replace(one, ''), instruction)

export const textsIn = (lng: string): ModelTexts => texts[isProgramLanguage(lng) ? lng : 'en']
