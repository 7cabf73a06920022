/*
 * Lists a language's prompt templates without their prompts, and finds a prompt by its id.
 */
import type { PromptTemplate } from '@/contract/models'
import { robotFaces } from '@/contract/robots'
import { textsIn } from './texts'

export const listTemplates = (lng: string): PromptTemplate[] =>
  textsIn(lng).templates.map(({ prompt: _prompt, ...template }, place) => ({
    ...template,
    id: place + 1,
    icon: `faces/${robotFaces[place]}`,
  }))

/**
 * Ids start at 1, so id 2 reads place 1.
 */
export const promptOf = (id: number, lng: string): string | undefined =>
  textsIn(lng).templates[id - 1]?.prompt
