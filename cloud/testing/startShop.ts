/*
 * Starts a desk with an AI employee for tests of its answers. The robot, its knowledge base and
 * the questions are written straight into the database, and two settings then tie the base to the
 * robot and let it receive visitors. `said` reads back what the robot told a visitor.
 */
import { msgType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk, type Plan } from './startDesk'
import { openWindows } from './visitors'

const text = (content: string) => ({ contenttype: '0', content })

const shop = {
  'How long does delivery take?': text('Three days.'),
  'How do I return an item?': text('Within two weeks.'),
  'How do I return a gift?': text('With the card.'),
}

interface ShopOptions {
  /**
   * Answers given here replace those of the shop as a whole; they are not added to them.
   */
  agents?: Plan['agents']
  /** What the AI employee answers, by question. */
  answers?: Record<string, { contenttype: string; content: string }>
}

/** An AI employee who knows the shop's answers and takes everybody before the agents do. */
export async function startShop({ agents = ['mia', 'leo'], answers = shop }: ShopOptions = {}) {
  const desk = await startDesk({ agents })
  await openWindows(desk)
  const { store, chat } = desk.office
  const { query } = store
  const robotid = store.run(query.insertInto('robots').values({ name: 'Sunny' })).id
  const now = { updateby: 0, updatetime: '' }
  const rbid = store.run(query.insertInto('knowledge_bases').values({ name: 'Shop', btype: 0, ...now })).id
  for (const [question, told] of Object.entries(answers)) {
    // An answer is stored as a list, here with a single entry.
    const answer = JSON.stringify([told])
    const learnt = { rbid, status: 1 as const, learntime: '', createtime: '', updatetime: '' }
    store.run(query.insertInto('faqs').values({ question, similars: '[]', answer, ...learnt }))
  }
  // The base is named by its id as a string. Both settings are saved under `robotid`, so they
  // belong to this robot and not to the company at large.
  const prepared = { kbset: {}, kbs: [{ id: String(rbid), btype: '0' }], fid: 0 }
  saveSetting(store, 'dialog_prepare', prepared, robotid)
  saveSetting(
    store,
    'reception_basic',
    {
      target: { kind: 0 },
      worktime: { type: 0 },
      reception: { mode: 1, sub: 0 },
      humanlike: { enabled: 0, rhythm: 0, typing: 1 },
    },
    robotid,
  )
  // Gives the robot's messages from oldest to newest and leaves out those of visitors and agents.
  // A plain answer is a string such as "Three days."; a message with a list becomes an array of
  // its entries' texts, without the sentence above them.
  const said = (visitorid: string) =>
    store
      .all(query.selectFrom('messages').selectAll().where('visitorid', '=', visitorid).orderBy('id'))
      .filter(({ msgtype }) => msgtype === msgType.robotmsg)
      .map(({ content }) => {
        const { content: text, list } = JSON.parse(content) as MessageContents['txtlist']
        return list ? list.map((one) => one.text) : text
      })
  return { desk, store, chat, robotid, said }
}
