/*
 * Creates one knowledge base for the sample company and fills it with questions, their similar
 * wordings and answers. The questions come from taught, plus one that is answered with a picture.
 * The id of the base is returned so that the caller can give it to the robot.
 */
import type { FaqAnswer } from '@/contract/knowledge'
import { timeText } from '@/contract/text/timeText'
import { addFaq } from '@/cloud/robots/knowledge/faqs'
import type { Office } from '../office'
import type { StoredFile } from './sampleFiles'
import { taught } from './taught'
import type { Words } from '@/cloud/ground/sampleCompany/words'

interface Question {
  question: string
  similars: string[]
  answer: string | FaqAnswer
}

const questions = (t: Words, sofa: StoredFile): Question[] => [
  ...Object.values(taught(t)),
  {
    question: t('双人沙发长什么样？', 'What does the loveseat look like?'),
    similars: [t('有没有实拍图', 'Do you have real photos?')],
    answer: { contenttype: '2', url: sofa.url, thumburl: sofa.url },
  },
]

/** What the sample company's AI employee answers from: gives the base. */
export function addKnowledge(office: Office, t: Words, files: Map<string, StoredFile>): number {
  const { store, clock } = office
  // Needs at least one agent in the store; without one the destructuring throws.
  const { id: updateby } = store.first(store.query.selectFrom('agents').select('id'))!
  const base = {
    name: t('常见问题', 'Common questions'),
    btype: 0 as const,
    updateby,
    updatetime: timeText(clock.now()),
  }
  const { id } = store.run(store.query.insertInto('knowledge_bases').values(base))
  for (const { answer, ...asked } of questions(t, files.get('sofa')!)) {
    // A plain string is short for a text answer, type '0'; an object, like the sofa picture with
    // type '2', goes in as it is. addFaq takes a list, so the single answer is wrapped in one.
    const given = typeof answer === 'string' ? { contenttype: '0' as const, content: answer } : answer
    addFaq(office, id, { ...asked, answer: [given] })
  }
  return id
}
