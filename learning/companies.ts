/*
 * Turns text files, one for each company, into the entries from which learning examples are made.
 * The mark that begins a line decides what it is, and answers and customers' wordings go to the
 * entry begun last, so their order matters. A line that breaks the form throws with file name and
 * line number, and nothing of that company is returned.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

export interface Entry {
  /** In the language of the company, then in the other one. */
  questions: [string, string]
  answer: string
  asked: string[]
}

export interface Company {
  name: string
  entries: Entry[]
  /** What customers ask that no entry answers. */
  unanswered: string[]
}

const isChinese = (text: string) => /\p{Script=Han}/u.test(text)

export function companyIn(text: string, name: string): Company {
  const entries: Entry[] = []
  const unanswered: string[] = []
  const lines = text.split(/\r?\n/)
  const wrong = (at: number, why: string) => new Error(`${name}:${at + 1}: ${why}`)
  const endEntry = (at: number) => {
    // Looking at `asked` is enough, since a "-" line is refused until its entry has an answer.
    if (entries.length && !entries.at(-1)!.asked.length) throw wrong(at, 'the entry above lacks "=" or "-"')
  }
  for (const [at, line] of lines.entries()) {
    if (!line.trim()) continue
    const said = line.slice(2).trim()
    const entry = entries.at(-1)
    if (line[1] !== ' ' || !said) throw wrong(at, 'a line is a mark, a blank and a text')
    if (line[0] === '?') {
      endEntry(at)
      const [one, other, more] = said.split(' | ')
      if (!one || !other || more) throw wrong(at, 'a question stands in two languages, " | " between them')
      entries.push({ questions: [one, other], answer: '', asked: [] })
    } else if (line[0] === '=') {
      if (!entry || entry.answer) throw wrong(at, 'an answer follows its question')
      entry.answer = said
    } else if (line[0] === '-') {
      if (!entry?.answer) throw wrong(at, 'what customers ask follows the answer')
      entry.asked.push(said)
    } else if (line[0] === '!') unanswered.push(said)
    else throw wrong(at, 'a line starts with ? = - or !')
  }
  endEntry(lines.length - 1)
  if (!entries.length) throw wrong(0, 'no entry')
  // Puts the company's own language first: the pairs stay as written only if more than half of the
  // answers contain Chinese characters. With 2 of 4, all are swapped.
  if (entries.filter((entry) => isChinese(entry.answer)).length <= entries.length / 2)
    for (const entry of entries) entry.questions.reverse()
  return { name, entries, unanswered }
}

/**
 * Sorted, so that the order of companies doesn't hang on how the folder is listed.
 */
export const companiesIn = (folder: string): Company[] =>
  readdirSync(folder)
    .filter((file) => file.endsWith('.txt'))
    .sort()
    .map((file) => companyIn(readFileSync(join(folder, file), 'utf8'), file))
