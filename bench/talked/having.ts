/*
 * Plays written talks of customers to the robots' answering code and judges each answer by the
 * marks in the file. `companyIn` parses the file; `haveTalks` stores its entries and price list as
 * two knowledge bases, sets up a robot with them and passes message after message to `answer`.
 * Replies are judged by their source: entries by their exact answer, the price list by the numbers
 * told. The robot and its bases stay in the office that the caller gave.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { answer } from '@/cloud/robots/answering/answer'
import { newMemory } from '@/cloud/robots/answering/memory'
import { answerSource, type Reply } from '@/cloud/robots/answering/replies'
import { cutText } from '@/cloud/robots/knowledge/cutting'
import { addFaq } from '@/cloud/robots/knowledge/faqs'
import type { Office } from '@/cloud/office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { contentType } from '@/contract/enums'
import { usualSkills } from '@/contract/robots'

/** `served`: answered rightly, or told honestly; `offered`: its answer is among choices; `open`: nothing of use. */
export type Outcome = 'served' | 'offered' | 'open' | 'wrong'

export interface Heard {
  said: string
  /** What would be right, as it stands before the message. */
  marks: string
  got: string
  outcome: Outcome
}

interface Company {
  entries: { question: string; answer: string }[]
  /**
   * One row per line; for a table the first line holds the headers, and tabs divide the cells.
   */
  list: string
  isTable: boolean
  talks: { marks: string; said: string }[][]
}

/**
 * A company as its file tells it: its entries, its price list, and talks. Before each message stands what would be right, any of
 * several between "/": the number of an entry, "$" and the price of a row, `x` where nothing tells it, and `g`, `o`, `t` and `p` as in
 * `learning/talks/`.
 */
function companyIn(name: string): Company {
  const text = readFileSync(join(import.meta.dirname, `${name}.txt`), 'utf8')
  // Cuts the file at its two dividers: entries, then the list after '--- document' or '--- table',
  // then the talks after '---'. The lazy groups stop at the first divider that fits. A file of
  // another shape gives null and throws here.
  const [, known, kind, list, talks] = /^(.*?)\n--- (document|table)\n(.*?)\n---\n(.*)$/s.exec(text)!
  return {
    entries: [...known!.matchAll(/^\? (.*)\n= (.*)$/gm)].map(([, question, answer]) => ({
      question: question!,
      answer: answer!,
    })),
    list: list!,
    isTable: kind === 'table',
    talks: talks!
      .trim()
      .split('\n\n')
      .map((talk) =>
        talk.split('\n').map((line) => {
          // '1/$990 How much is it?' gives the marks '1/$990' and the words 'How much is it?'.
          const [marks, ...said] = line.split(' ')
          return { marks: marks!, said: said.join(' ') }
        }),
      ),
  }
}

/**
 * Keeps only the digits of each number, so '1,299 or 45.' gives 1299 and 45. '12.50' becomes 1250,
 * which compares rightly as long as list, marks and answers all write it with both decimals.
 */
const pricesIn = (text: string) =>
  (text.match(/\d[\d.,]*/g) ?? []).map((price) => Number(price.replace(/\D/g, '')))

/** So many more rows than the right ones still answer a question for a price. */
const MORE_ROWS = 2

/** Lets an AI employee with the usual settings and without a model have the talks of a company's customers. */
export function haveTalks(office: Office, name: string): Heard[] {
  const { store } = office
  const { entries, list, isTable, talks } = companyIn(name)
  // The kinds used here are 0 for entries, 1 for a document and 2 for a table.
  const addBase = (btype: 0 | 1 | 2) => {
    const base = { name, btype, updateby: 1, updatetime: '' }
    return store.run(store.query.insertInto('knowledge_bases').values(base)).id
  }
  const { id: robotid } = store.run(
    store.query.insertInto('robots').values({ name, state: 0, updatetime: '' }),
  )
  const faqs = addBase(0)
  const listed = addBase(isTable ? 2 : 1)
  const file = { rbid: listed, displayname: 'prices', length: 1, status: 1 as const }
  const times = { uploadtime: '', learntime: '' }
  store.write(() => {
    for (const { question, answer: content } of entries)
      addFaq(office, faqs, { question, similars: [], answer: [{ contenttype: '0', content }] })
    if (isTable) {
      // Each line becomes a JSON array of its cells, the headers as well as the rows.
      const [headers, ...rows] = list.split('\n').map((line) => JSON.stringify(line.split('\t')))
      const table = { ...file, ...times, headers: headers! }
      const { id } = store.run(store.query.insertInto('knowledge_tables').values(table))
      const add = store.statement('INSERT INTO table_rows (rtid, rowdata) VALUES (?, ?)')
      for (const row of rows) add.run(id, row)
    } else {
      const document = { ...file, ...times, hash: name, chunksettings: '{}', content: Buffer.from(list) }
      const { id } = store.run(store.query.insertInto('knowledge_documents').values(document))
      const add = store.statement('INSERT INTO document_chunks (rdocid, seq, content) VALUES (?, ?, ?)')
      // `seq` counts the passages from 0 in the order of the text.
      for (const [seq, passage] of cutText([list], { mode: 0 }).entries()) add.run(id, seq, passage)
    }
  })
  const kbs = [
    { id: String(faqs), btype: '0' },
    { id: String(listed), btype: isTable ? '2' : '1' },
  ]
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs, fid: 0 }, robotid)
  // Handing over is switched on, since the mark `p` is met only by a turn that goes on to the
  // agents.
  const transfer = { ...usualSkills.transfer, enabled: 1 as const }
  const cluepush = { ...usualSkills.cluepush, fields: [] }
  saveSetting(store, 'skills_config', { ...usualSkills, cluepush, transfer }, robotid)
  // The last number of a line counts as its price: 'Sofa, 3 seats, 1,299' adds 1299 and not 3.
  const known = new Set(list.split('\n').flatMap((line) => pricesIn(line).slice(-1)))

  // A handover counts first where `p` is marked. After that the first reply that offers choices,
  // or comes from an entry or the price list, decides alone, and those behind it aren't looked at.
  // Other replies are passed over; if none decides, the marks do.
  const outcomeOf = (marks: readonly string[], replies: readonly Reply[], isHandedOver: boolean): Outcome => {
    // '2' picks the second entry, as marks count from 1. 'x' and '$990' are NaN as numbers and add
    // nothing.
    const right = marks.flatMap((mark) => (Number(mark) ? entries[Number(mark) - 1]! : []))
    const prices = marks.flatMap((mark) => (mark.startsWith('$') ? pricesIn(mark) : []))
    if (marks.includes('p') && isHandedOver) return 'served'
    for (const { content, extra } of replies) {
      const { content: told, list: choices } = content as { content: string; list?: { text: string }[] }
      const source = extra?.faqsource?.source
      if (choices) {
        // A choice is right if it is the question of a right entry, or if it names a row of the
        // list with a right price.
        const isThere = choices.some(
          ({ text }) =>
            right.some(({ question }) => question === text) ||
            pricesOf(text).some((price) => prices.includes(price)),
        )
        return isThere ? 'offered' : 'open'
      }
      if (source === answerSource.faq) return right.some((one) => one.answer === told) ? 'served' : 'wrong'
      if (source === answerSource.document) {
        // Numbers that are no price in the list, such as a count of seats, don't count as rows.
        // With one right price, three told rows including it still serve, while four leave the
        // question open.
        const rows = pricesIn(told).filter((price) => known.has(price))
        if (!rows.some((price) => prices.includes(price))) return 'wrong'
        return rows.length <= prices.length + MORE_ROWS ? 'served' : 'open'
      }
    }
    // A mark such as '3' isn't among these letters, so an entry that was due but not told ends as
    // 'open'.
    return marks.some((mark) => 'xogt'.includes(mark)) ? 'served' : 'open'
  }
  /** The prices of the rows that a choice names. */
  const pricesOf = (choice: string) =>
    list
      .split('\n')
      .filter((line) => choice.split(/\s+/).every((word) => line.includes(word)))
      .flatMap((line) => pricesIn(line).slice(-1))

  return talks.flatMap((talk) => {
    // Memory starts anew with each talk and passes from turn to turn, so the messages of a talk
    // must be answered in order.
    let memory = newMemory()
    return talk.map(({ marks, said }) => {
      const message = { text: said, contenttype: contentType.txt }
      const turn = answer(store, robotid, message, memory, { now: new Date(), visitor: {}, fields: {} })
      memory = turn.memory
      const got = turn.replies.map(({ content }) => {
        const { content: told, list: choices } = content as { content: string; list?: { text: string }[] }
        return choices ? `[${choices.map(({ text }) => text).join(' | ')}]` : told
      })
      const isHandedOver = turn.next?.to === 'agents'
      const outcome = outcomeOf(marks.split('/'), turn.replies, isHandedOver)
      return { said, marks, got: got.join(' + ') + (isHandedOver ? ' → agents' : ''), outcome }
    })
  })
}
