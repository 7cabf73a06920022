import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Company } from './companies'

/** What customers want that no company writes down: a person, nothing more, to greet, and only to be heard. */
export const WANTS = 'pogt'

/** What somebody says in a talk. */
export interface Said {
  text: string
  /** The place of the entry that answers it, -1 where none does, or -2 and less for one of the wants. */
  entry: number
}

export type Talk = readonly Said[]

/** Between two talks stands an empty line. */
export function talksWith({ name, entries }: Company, text: string): Talk[] {
  const talks: Said[][] = [[]]
  for (const [at, line] of text.trim().split(/\r?\n/).entries()) {
    const [, mark = '', said = ''] = /^(\d+|[a-z]) +(.*\S)/.exec(line) ?? []
    const entry = mark === 'x' ? -1 : Number(mark) ? Number(mark) - 1 : -2 - WANTS.indexOf(mark)
    if (!line) talks.push([])
    else if (said && entry < entries.length && (entry !== -1 || mark === 'x'))
      talks.at(-1)!.push({ text: said, entry })
    else
      throw new Error(`${name}:${at + 1}: a line is the number of an entry, x or one of ${WANTS}, and a text`)
  }
  return talks
}

/** The talks that customers have had with these companies, by their names. */
export const talksIn = (folder: string, companies: readonly Company[]): Map<string, Talk[]> =>
  new Map(
    companies.flatMap((company) => {
      const file = join(folder, company.name)
      return existsSync(file) ? [[company.name, talksWith(company, readFileSync(file, 'utf8'))]] : []
    }),
  )
