import type { FaqAnswer } from '@/contract/knowledge'
import { timeText } from '@/contract/text/timeText'
import { addFaq } from '../knowledge/faqs'
import type { Office } from '../office'
import { saveSetting } from '../settings/records'
import { prepareRobot } from './robots'
import type { StoredFile } from './sampleFiles'
import type { Words } from './words'

type Question = [question: string, similars: string[], ...answers: (string | FaqAnswer)[]]

const questions = (t: Words, sofa: StoredFile): Question[] => [
  [
    t('怎么退货？', 'How do I return something?'),
    [
      t('退货流程', 'What do I do to send it back?'),
      t('不想要了怎么办', "What if I don't want it any more?"),
    ],
    t(
      '签收后 7 天内可以无理由退货，请保留好包装，我们上门取件。',
      'You have 7 days after delivery to return it, no questions asked. Keep the packaging, we pick it up at your door.',
    ),
  ],
  [
    t('运费谁承担？', 'Who pays for return shipping?'),
    [t('退货要运费吗', 'Is returning free?')],
    t(
      '质量问题由我们承担运费，其他原因的退货运费为 120 元。',
      'We do if something is wrong with it. Otherwise it costs $20.',
    ),
  ],
  [
    t('多久能送到？', 'How long does delivery take?'),
    [t('什么时候发货', 'When do you ship?'), t('几天到货', 'When will it arrive?')],
    t(
      '现货 3 天内发出，市区次日送达，其他地区 5 到 7 天。',
      'What is in stock leaves within 3 days. It arrives the next day in town, elsewhere within 5 to 7 days.',
    ),
  ],
  [
    t('送货上楼吗？', 'Do you carry it upstairs?'),
    [t('包安装吗', 'Is assembly included?'), t('没有电梯能送吗', 'Do you deliver without an elevator?')],
    t(
      '免费送货上楼并安装，没有电梯的楼层请提前告诉我们。',
      'Yes, we carry it up and assemble it for free. Please tell us beforehand if there is no lift.',
    ),
  ],
  [
    t('沙发可以拆洗吗？', 'Are the sofa covers washable?'),
    [t('沙发套能洗吗', 'How do I wash the sofa?')],
    t(
      '布艺沙发的外套都可以拆下来机洗，水温不要超过 30 度。',
      'All fabric covers come off and go into the washing machine, cold wash only.',
    ),
  ],
  [
    t('双人沙发长什么样？', 'What does the loveseat look like?'),
    [t('有没有实拍图', 'Do you have real photos?')],
    { contenttype: '2', url: sofa.url, thumburl: sofa.url },
  ],
  [
    t('质保多长时间？', 'How long is the warranty?'),
    [t('保修几年', 'How many years of guarantee?')],
    t('全部家具质保三年，框架质保十年。', 'Three years on all furniture, ten on frames.'),
  ],
  [
    t('可以开发票吗？', 'Can I get an invoice?'),
    [t('怎么开票', 'How do I get a receipt?')],
    t(
      '可以。下单时填写抬头和税号，电子发票在签收后 3 天内发到您的邮箱。',
      'Yes. Enter your company and tax number at the checkout. We email the invoice within 3 days after delivery.',
    ),
  ],
  [
    t('实体店在哪里？', 'Where is your store?'),
    [t('有线下门店吗', 'Do you have a showroom?'), t('营业时间', 'Opening hours')],
    t(
      '晴川家居体验馆每天 10:00 到 21:00 开放，欢迎来试坐。',
      'Our showroom at 18 Brook Street is open daily from 10:00 to 21:00. Come and take a seat!',
    ),
  ],
]

/** What the sample company's AI employee answers from. */
export function addKnowledge(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store, clock } = office
  const { id: updateby } = store.first(store.query.selectFrom('agents').select('id'))!
  const base = {
    name: t('常见问题', 'Common questions'),
    btype: 0 as const,
    updateby,
    updatetime: timeText(clock.now()),
  }
  const { id } = store.run(store.query.insertInto('knowledge_bases').values(base))
  for (const [question, similars, ...answers] of questions(t, files.get('sofa')!)) {
    const answer = answers.map((given) =>
      typeof given === 'string' ? { contenttype: '0' as const, content: given } : given,
    )
    addFaq(office, id, { question, similars, answer })
  }
  const { id: robotid } = store.first(store.query.selectFrom('robots').select('id'))!
  store.statement('UPDATE robots SET baserefs = ? WHERE id = ?').run(String(id), robotid)
  prepareRobot(office, t, robotid, String(id))
  const often = store.all(
    store.query.selectFrom('faqs').select(['id', 'question']).where('rbid', '=', id).limit(3),
  )
  saveSetting(
    store,
    'dialog_start',
    {
      prologue: t(
        '您好，我是小Q。送货、退换、保养，都可以直接问我。',
        'Hello, I am Q. Ask me about delivery, returns and care.',
      ),
      showhot: 1,
      hottype: 0,
      hottip: t('大家常问', 'People often ask'),
      hotlist: often.map((faq) => ({ id: String(faq.id), rbid: String(id), question: faq.question })),
    },
    robotid,
  )
}
