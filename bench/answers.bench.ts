/*
 * Measures how long answering takes against a knowledge base filled with 10,000 made-up furniture
 * questions. The questions are combined from word lists, stored in a service on a temporary folder
 * and tied to one robot by a setting. Two series are then timed on that same store: answers that
 * each follow a change to the knowledge, and answers with the knowledge left alone.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { answer } from '@/cloud/robots/answering/answer'
import { newMemory } from '@/cloud/robots/answering/memory'
import { addFaq } from '@/cloud/robots/knowledge/faqs'
import { saveSetting } from '@/cloud/ground/settings/records'
import { contentType } from '@/contract/enums'
import { openAt } from './liveCompany'
import { percentile, timed, type Measurement } from './measure'

const places = ['客厅', '卧室', '书房', '阳台', '餐厅', '儿童房', '玄关', '厨房', '办公室', '酒店']
const things =
  '沙发 餐桌 床垫 衣柜 茶几 书架 椅子 台灯 地毯 窗帘 鞋柜 屏风 躺椅 斗柜 床头柜 吧台 花架 镜子 挂画 凳子'
const asks = [
  '怎么清洗',
  '多久能送到',
  '可以定制尺寸吗',
  '坏了怎么修',
  '有哪些颜色',
  '是什么材质',
  '需要自己安装吗',
  '可以退货吗',
  '保修多长时间',
  '能承重多少',
]
const makes = ['北欧', '新中式', '美式', '日式', '工业风']

/**
 * 5 makes × 10 places × 20 things × 10 asks give the 10,000 questions; the name of the result
 * states that number, so changing a list means changing it too.
 */
const questions = makes.flatMap((make) =>
  places.flatMap((place) =>
    things.split(' ').flatMap((thing) => asks.map((ask) => `${make}${place}${thing}${ask}？`)),
  ),
)

const ROUNDS = 200

/** What a visitor waits for the answer of an AI employee that knows 10,000 questions, each in two wordings. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'answers-'))
  const service = openAt(folder)
  const { office } = service
  const { store } = office
  const base = { name: 'known', btype: 0 as const, updateby: 1, updatetime: '' }
  const { id } = store.run(store.query.insertInto('knowledge_bases').values(base))
  const { id: robotid } = store.run(
    store.query.insertInto('robots').values({ name: 'Robot', state: 0, updatetime: '' }),
  )
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: String(id), btype: '0' }], fid: 0 }, robotid)
  store.write(() => {
    for (const question of questions) {
      // The slice drops the closing ？, so the second wording wraps the bare question: 请问…呢.
      const similars = [`请问${question.slice(0, -1)}呢`]
      addFaq(office, id, { question, similars, answer: [{ contenttype: '0', content: question }] })
    }
  })

  const nobody = { now: new Date(), visitor: {}, fields: {} }
  // Each call gets a new memory, so no round carries over what an earlier one put there.
  const ask = (text: string) =>
    answer(store, robotid, { text, contenttype: contentType.txt }, newMemory(), nobody)
  // Not timed, so the cost of the very first answer stays out of both series.
  ask('沙发怎么洗')
  const changing: number[] = []
  for (let round = 0; round < 10; round++) {
    store.write(() => addFaq(office, id, { question: `新的问题${round}`, similars: [], answer: [] }))
    store.statement('UPDATE knowledge_bases SET revision = revision + 1').run()
    // Asked just once per change, so every figure is a first answer after one.
    changing.push(await timed(() => ask('沙发怎么洗')))
  }
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    // 7919 shares no factor with 10,000, so the 200 rounds pick different questions spread over
    // the list: 0, 7919, 5838 and so on.
    const question = questions[(round * 7919) % questions.length]!
    // As visitors write: with something left out.
    times.push(await timed(() => ask(question.slice(2).replace('怎么', ''))))
  }
  service.close()
  rmSync(folder, { recursive: true, force: true })
  return [
    { name: 'An answer from 10,000 questions', value: percentile(times, 0.95), unit: 'ms', atMost: 50 },
    { name: '  the first one after one of them changed', value: percentile(changing), unit: 'ms' },
  ]
}
