/*
 * Connects the robot with a knowledge base and a flow, first in its settings for dialogs and then
 * in its own row. It takes the first robot that the table returns, so one has to exist, and the
 * FAQs should be stored before, since the opening suggests some of them.
 */
import type { Office } from '../office'
import { speakIn } from '@/cloud/robots/aiEmployees/phrases'
import { handOverWishes } from '@/cloud/robots/aiEmployees/skills'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/** The sample company's AI employee begins to work, with what it knows: it answers whenever no agent can. */
export function employRobot({ store }: Office, t: Words, rbid: number, fid: number): void {
  const { query } = store
  const { id } = store.first(query.selectFrom('robots').select('id'))!
  speakIn(store, t('cn', 'en'), id)
  // `kbset` is read first and saved again unchanged, next to the new knowledge base and flow.
  const { kbset } = readSetting(store, 'dialog_prepare', id)
  saveSetting(store, 'dialog_prepare', { kbset, kbs: [{ id: String(rbid), btype: '0' }], fid }, id)
  handOverWishes(store, id)
  // At most three questions; with fewer in the knowledge base the list is shorter.
  const often = store.all(
    query.selectFrom('faqs').select(['id', 'question']).where('rbid', '=', rbid).limit(3),
  )
  const start = {
    prologue: t(
      '您好，我是智能助手。送货、退换、保养，都可以直接问我。',
      'Hello, I am the virtual assistant. Ask me about delivery, returns and care.',
    ),
    showhot: 1,
    hottype: 0,
    hottip: t('大家常问', 'People often ask'),
    hotlist: often.map((faq) => ({ id: String(faq.id), rbid: String(rbid), question: faq.question })),
  } as const
  saveSetting(store, 'dialog_start', start, id)
  const known = { baserefs: String(rbid), flowrefs: String(fid), state: 0 } as const
  store.run(query.updateTable('robots').set(known).where('id', '=', id))
}
