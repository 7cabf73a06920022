import type { FaqAnswer } from '@/contract/knowledge'
import { timeText } from '../clock'
import { addFaq } from '../knowledge/faqs'
import type { Office } from '../office'
import { saveSetting } from '../settings/records'
import type { StoredFile } from './sampleFiles'

type Question = [question: string, similars: string[], ...answers: (string | FaqAnswer)[]]

const questions = (sofa: StoredFile): Question[] => [
  ['怎么退货？', ['退货流程', '不想要了怎么办'], '签收后 7 天内可以无理由退货，请保留好包装，我们上门取件。'],
  ['运费谁承担？', ['退货要运费吗'], '质量问题由我们承担运费，其他原因的退货运费为 120 元。'],
  ['多久能送到？', ['什么时候发货', '几天到货'], '现货 3 天内发出，市区次日送达，其他地区 5 到 7 天。'],
  ['送货上楼吗？', ['包安装吗', '没有电梯能送吗'], '免费送货上楼并安装，没有电梯的楼层请提前告诉我们。'],
  ['沙发可以拆洗吗？', ['沙发套能洗吗'], '布艺沙发的外套都可以拆下来机洗，水温不要超过 30 度。'],
  ['双人沙发长什么样？', ['有没有实拍图'], { contenttype: '2', url: sofa.url, thumburl: sofa.url }],
  ['质保多长时间？', ['保修几年'], '全部家具质保三年，框架质保十年。'],
  ['可以开发票吗？', ['怎么开票'], '可以。下单时填写抬头和税号，电子发票在签收后 3 天内发到您的邮箱。'],
  ['实体店在哪里？', ['有线下门店吗', '营业时间'], '晴川家居体验馆每天 10:00 到 21:00 开放，欢迎来试坐。'],
]

/** What the sample company's AI employee answers from. */
export function addKnowledge(office: Office, files: Map<string, StoredFile>): void {
  const { store, clock } = office
  const { id: updateby } = store.first(store.query.selectFrom('agents').select('id'))!
  const base = { name: '常见问题', btype: 0 as const, updateby, updatetime: timeText(clock.now()) }
  const { id } = store.run(store.query.insertInto('knowledge_bases').values(base))
  for (const [question, similars, ...answers] of questions(files.get('sofa')!)) {
    const answer = answers.map((given) =>
      typeof given === 'string' ? { contenttype: '0' as const, content: given } : given,
    )
    addFaq(office, id, { question, similars, answer })
  }
  const { id: robotid } = store.first(store.query.selectFrom('robots').select('id'))!
  store.statement('UPDATE robots SET baserefs = ? WHERE id = ?').run(String(id), robotid)
  const prepared = { kbset: {}, kbs: [{ id: String(id), btype: '0' }], fid: 0 }
  saveSetting(store, 'dialog_prepare', prepared, robotid)
  const often = store.all(
    store.query.selectFrom('faqs').select(['id', 'question']).where('rbid', '=', id).limit(3),
  )
  saveSetting(
    store,
    'dialog_start',
    {
      prologue: '您好，我是小Q。送货、退换、保养，都可以直接问我。',
      showhot: 1,
      hottype: 0,
      hottip: '大家常问',
      hotlist: often.map((faq) => ({ id: String(faq.id), rbid: String(id), question: faq.question })),
    },
    robotid,
  )
}
