/*
 * Times two checks of message texts: masking forbidden words with 5,000 rules in the store, and
 * looking for contacts in texts that nearly match. The rules go into a store in a temporary
 * folder, which is removed once the service is closed. Each figure is the 95th percentile of 200
 * rounds.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { maskWords } from '@/cloud/conversations/sensitiveWords/filter'
import { saveSetting } from '@/cloud/ground/settings/records'
import { contactsIn } from '@/contract/contacts'
import { openAt } from './liveCompany'
import { percentile, timed, type Measurement } from './measure'

const RULES = 5_000
const WORDS = 10
const ROUNDS = 200

const LONG_MESSAGE = '你好，这款沙发有现货吗？ How long does delivery take? '.repeat(4)

/** Long runs that are nearly an address, a number or a name. */
const TRICKY = ['a', 'a.', '1 ', '+1 ', '微信 ', 'a@a-'].map((part) => part.repeat(2_000).slice(0, 2_000))

/** What all the words that a company can forbid cost a message. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'words-'))
  const service = openAt(folder)
  const { store } = service.office
  const insert = store.statement(
    `INSERT INTO sensitive_rules (kind, ruletype, word, accessway, updatetime) VALUES (0, 0, ?, '[]', 0)`,
  )
  store.write(() => {
    for (let rule = 0; rule < RULES; rule++) {
      // Rule 7 gets '有货7How0' to '有货7How9'. That makes 50,000 distinct words, which share
      // characters with the message but don't occur in it.
      const words = Array.from({ length: WORDS }, (_, index) => `有货${rule}How${index}`)
      insert.run(JSON.stringify(words))
    }
  })
  saveSetting(store, 'sensvenable', 1)
  // Whatever only the first call has to prepare stays out of the figures.
  maskWords(store, 'visitor', 100, LONG_MESSAGE)

  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    times.push(await timed(() => maskWords(store, 'visitor', 100, LONG_MESSAGE)))
  }
  const tricky: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    // One time covers all six texts together, and so does the bound of 3 ms.
    tricky.push(await timed(() => TRICKY.forEach(contactsIn)))
  }
  service.close()
  rmSync(folder, { recursive: true, force: true })
  return [
    { name: 'A message beside 5,000 rules for words', value: percentile(times, 0.95), unit: 'ms', atMost: 1 },
    { name: 'Contacts in six long messages', value: percentile(tricky, 0.95), unit: 'ms', atMost: 3 },
  ]
}
