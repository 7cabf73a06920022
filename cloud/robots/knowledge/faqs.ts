/*
 * Keeps the questions and answers of knowledge bases: reading goes through the shared `list`,
 * while adding and changing write the whole content and mark it as learnt at once. Changed or
 * deleted questions also renew the hot questions, which hold copies of their wording.
 */
import { learnStatus, type Faq, type FaqContent } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import { answers } from '../../area'
import type { Desk, Office } from '../../office'
import { changing, demandBase } from './bases'
import { entryList } from './entryLists'
import { renewHotQuestions } from './hotQuestions'
import { otherWordings } from './rewording'

const list = entryList<Faq>({
  table: 'faqs',
  columns: ['question', 'similars', 'answer', 'createtime', 'updatetime'],
  named: 'question',
})

/**
 * Both lists are stored as JSON text, so whoever reads these columns has to parse them.
 */
const asStored = ({ question, similars, answer }: FaqContent) => ({
  question,
  similars: JSON.stringify(similars),
  answer: JSON.stringify(answer),
})

/** Within a change of its base. */
export function addFaq(
  { store, clock }: Pick<Office, 'store' | 'clock'>,
  rbid: number,
  content: FaqContent,
): void {
  const now = timeText(clock.now())
  const times = { createtime: now, updatetime: now, learntime: now }
  store.run(
    store.query
      .insertInto('faqs')
      .values({ rbid, status: learnStatus.learnt, ...times, ...asStored(content) }),
  )
}

/**
 * Like `addFaq`, it doesn't call `changing` itself, so callers must. `createtime` stays as it was.
 */
export function changeFaq({ store, clock }: Desk, id: number, content: FaqContent): void {
  const now = timeText(clock.now())
  const changed = { status: learnStatus.learnt, updatetime: now, learntime: now, ...asStored(content) }
  const { changes } = store.run(store.query.updateTable('faqs').set(changed).where('id', '=', id))
  // No row was changed, so there is no entry with this id.
  if (!changes) throw new ServiceError('data_error')
}

export const questionChoice = answers('hostRobotFlow', {
  'post faq/lite'(desk, { question, ...request }) {
    // A state of -1 lets entries of any state through.
    const found = list.page(desk, { ...request, state: -1 }, question)
    return { count: found.count, list: found.list.map(({ id, rbid, question }) => ({ id, rbid, question })) }
  },
})

export const faqOperations = answers('hostRobot', {
  /** With an id, that entry alone. */
  getFAQList: (desk, { question, ...request }) => list.page(desk, request, question),

  addFAQ(desk, { rbid, ...content }) {
    demandBase(desk, rbid, 0)
    changing(desk, [rbid], () => addFaq(desk, rbid, content))
  },

  updateFAQ(desk, { rbid, id, ...content }) {
    demandBase(desk, rbid, 0)
    // The renewal reads the wording from the table, so it has to come after the change.
    changing(desk, [rbid], () => {
      changeFaq(desk, id, content)
      renewHotQuestions(desk.store)
    })
  },

  updateBaseByState: list.setStates,
  relearnFAQ: list.relearn,
  // The outer write puts the deletion and the renewal together; the renewal must come second to
  // find the entries gone.
  deleteFAQ: (desk, request) =>
    desk.store.write(() => {
      list.remove(desk, request)
      renewHotQuestions(desk.store)
    }),

  async largeModelGeneration(desk, { content, num }) {
    const texts = await otherWordings(desk, content, num)
    if (!texts.length) throw new ServiceError('data_error')
    return JSON.stringify(texts)
  },
})
