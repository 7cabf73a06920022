/*
 * Random acts of the company's visitors: writing, sending files, opening and closing the page,
 * rating and ending the conversation. New words go through `says`, which notes them in
 * `company.words` before the service gets them, so that it can be followed whether they are
 * answered. `guest.isThere` tells whether a guest has the page open; it decides who can be drawn
 * for an act and is kept up to date by the acts themselves. An act that finds nobody fit for it
 * returns undefined.
 */
import { contentType } from '@/contract/enums'
import { askForPerson } from '@/cloud/robots/answering/live/person'
import { visitorRates, visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { takeEnd, takeLeave } from '@/cloud/conversations/dialogueRules/departure'
import { openChat } from '@/cloud/visitor/arrival'
import { isWeb, type Act } from './act'
import type { Company, Guest } from './company'

type Sent = readonly [contenttype: number, content: object]

/**
 * `text` is what the record and the story show, while the last parameter is what is really sent.
 * They differ for a file, which is noted as "[file]". `asks` tells whether the word wants an
 * answer.
 */
export function says(
  company: Company,
  guest: Guest,
  id: string,
  text: string,
  asks = true,
  [contenttype, content]: Sent = [contentType.txt, { content: text }],
): string {
  const { desk, words } = company
  // A web guest can only write with the page open, so a closed one is opened first, for no agent
  // or group in particular.
  if (isWeb(guest) && !guest.isThere) come(company, guest, 0, 0)
  // Noted before the write, so that whatever the write sets off can already find the word by its
  // id.
  words.set(id, {
    id,
    text,
    visitorid: guest.id,
    sessionid: '',
    time: 0,
    asks,
    state: 'open',
    replies: 0,
    hasReply: false,
  })
  try {
    visitorWrites(desk.office, guest.id, {
      contenttype,
      content: JSON.stringify(content),
      clientmsgid: id,
    })
  } catch (error) {
    // A refused word must not stay open, as no answer to it can come, and `writeAgain` could
    // otherwise pick it.
    words.delete(id)
    throw error
  }
  return `${guest.id} writes ${id}: ${text}`
}

function come({ desk: { office } }: Company, guest: Guest, wantedoid: number, wantedgid: number): void {
  beginVisit(office, guest.id, { wantedoid, wantedgid })
  // Set between the two calls, so a guest whose visit has begun counts as there even if `openChat`
  // throws.
  guest.isThere = true
  openChat(office, guest.id)
}

export const REPAIR = 'I need a repair'
export const STREET = 'Elm Street'

export const questions = [
  'Where is my order?',
  'Do you deliver to Ghent?',
  'Is the oak table in stock?',
  'How long does delivery take?',
  'I want to return it',
  'I want to talk to a person',
]

const url = 'https://files.test/chair'

const files: readonly Sent[] = [
  [contentType.img, { url, thumburl: url }],
  [contentType.file, { url, name: 'chair.pdf', length: 1 }],
  [contentType.video, { url, thumburl: '' }],
]

export const visitorActs: Record<string, Act> = {
  /** What it shows, nobody can read. */
  sendFile: (company, chance, id) =>
    says(company, chance.of(company.guests)!, id, '[file]', true, chance.of(files)),
  ask: (company, chance, id) => says(company, chance.of(company.guests)!, id, chance.of(questions)!),
  thank: (company, chance, id) => says(company, chance.of(company.guests)!, id, 'Thanks, bye!', false),
  press(company, chance, id) {
    const name = chance.of(['Solved', 'Not solved'])!
    // Only "Not solved" waits for an answer; "Solved" is noted as a word that asks nothing.
    return says(company, chance.of(company.guests)!, id, name, name === 'Not solved')
  },
  /** The AI employee's flow asks for the address. */
  askForRepair: (company, chance, id) => says(company, chance.of(company.guests)!, id, REPAIR),
  tellAddress: (company, chance, id) =>
    says(company, chance.of(company.guests)!, id, `${STREET} ${id}`, false),
  // Adding 1000 keeps the ending at four digits: a draw of 0 gives 13800131000, one of 8999 gives
  // 13800139999.
  leaveNumber: (company, chance, id) =>
    says(company, chance.of(company.guests)!, id, `My number is 1380013${1000 + chance.below(9000)}`),
  writeAgain({ desk, words }, chance) {
    // A Map keeps the order of insertion, so these are the five newest words. The repeat carries
    // the same `clientmsgid` and adds no word of its own, so no second answer is expected for it.
    const word = chance.of([...words.values()].slice(-5))
    if (!word) return
    const content = JSON.stringify({ content: word.text })
    visitorWrites(desk.office, word.visitorid, { contenttype: 0, content, clientmsgid: word.id })
    return `${word.visitorid} sends ${word.id} once more`
  },
  openPage(company, chance) {
    const guest = chance.of(company.guests.filter((one) => isWeb(one) && !one.isThere))
    if (!guest) return
    // Agent and group are drawn apart, so a link may name both, one or, with 0 and 0, neither.
    const [oid, gid] = [chance.of([0, 1, 2, 3])!, chance.of([0, 1, 2])!]
    come(company, guest, oid, gid)
    return `${guest.id} opens the page, for agent ${oid} or group ${gid}`
  },
  callPerson({ desk, guests }, chance) {
    const guest = chance.of(guests.filter((one) => isWeb(one) && one.isThere))
    if (guest) askForPerson(desk.office, guest.id)
    return guest && `${guest.id} presses the button for a person`
  },
  rate({ desk, guests }, chance, id) {
    const guest = chance.of(guests)!
    visitorRates(desk.office, guest.id, { score: 1, tags: [], remark: '' }, id)
    return `${guest.id} rates`
  },
  // Open words stay open here, unlike in `leaveChat`: closing the page does not release anybody
  // from answering.
  closePage({ desk, guests }, chance) {
    const guest = chance.of(guests.filter(({ isThere }) => isThere))
    if (!guest) return
    guest.isThere = false
    takeLeave(desk.office, guest.id)
    return `${guest.id} closes the page`
  },
  leaveChat(company, chance) {
    const guest = chance.of(company.guests.filter(({ isThere }) => isThere))
    if (!guest) return
    takeEnd(company.desk.office, guest.id)
    // Once the visitor has ended the conversation, nothing said in it waits for an answer.
    // `isThere` stays true, so the guest can write on without opening the page again.
    for (const word of company.openWords(({ visitorid }) => visitorid === guest.id)) word.state = 'over'
    return `${guest.id} ends the conversation`
  },
}
