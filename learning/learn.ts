import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { companiesIn } from './companies'
import { fileOf } from './file'
import { Prices } from './prices'
import { foundBy, heardIn, startLearning } from './rounds'
import { talksIn } from './talks'

const ROUNDS = 5
const TALK_ROUNDS = 8
/** With --try, each of so many companies is held back, to see how well the customers of strangers are understood. */
const HELD_BACK = 27
/** What the examples reached that lie here: clearly less hints at a fault in the code or in new examples. */
const REACHED = { first: 0.6, amongThree: 0.8 }
const MEANING = join(import.meta.dirname, '../cloud/language/words/meaning')

const smallTalk = readFileSync(join(import.meta.dirname, 'smallTalk.txt'), 'utf8')
  .trim()
  .split(/\r?\n/)
const isTry = process.argv.includes('--try')
const companies = companiesIn(join(import.meta.dirname, 'companies'))
const isHeldBack = (at: number) => isTry && at % HELD_BACK === HELD_BACK >> 1
const talks = talksIn(join(import.meta.dirname, 'talks'), companies)
const strangers = companies.filter((_, at) => isHeldBack(at))
const known = companies.filter((_, at) => !isHeldBack(at))

const told = ({ first, amongThree }: typeof REACHED) =>
  `${first.toFixed(3)} find their entry first, ${amongThree.toFixed(3)} among three`

function learnWords(): void {
  const learning = startLearning(known, smallTalk, talks)
  const tried = strangers.map((company) => learning.exampleOf(company, talks.get(company.name)))
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now()
    const loss = learning.round(1 - round / ROUNDS)
    const seconds = Math.round((performance.now() - start) / 1000)
    console.log(`Round ${round + 1} of ${ROUNDS}, ${seconds} s: loss ${loss.toFixed(3)}`)
    if (isTry) console.log(`  ${told(foundBy(learning.model, tried))}`)
  }
  for (let round = 0; round < TALK_ROUNDS; round++) learning.talkRound(1 - round / TALK_ROUNDS)
  if (isTry) {
    console.log(`With talks:\n  ${told(foundBy(learning.model, tried))}`)
    console.log(`  What was heard in these, by mark: ${JSON.stringify(heardIn(learning.model, tried))}`)
    console.log(`Reached before:\n  ${told(REACHED)}`)
  } else writeFileSync(join(MEANING, 'learnt.bin'), fileOf(learning.model, learning.signs))
}

/** By what words mean in the file, as the service reads it. */
function learnPrices(): void {
  const prices = new Prices(known, talks)
  if (isTry) {
    const { wanted, others } = prices.heardBy(strangers)
    console.log(`Of who wants a price ${wanted.toFixed(3)} are heard so, of others ${others.toFixed(3)}`)
  } else writeFileSync(join(MEANING, 'prices.bin'), prices.file())
}

if (!process.argv.includes('--prices')) learnWords()
learnPrices()
