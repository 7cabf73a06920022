/*
 * Starts a whole service with the sample company in a temporary folder and checks what a founder
 * would find there. Each test gets its own service through `startSample`, so none sees another's
 * data. Some look at the lists and replies through the operations that a signed-in desk calls;
 * others search the stored text itself for a foreign language or an outdated address, or compare
 * the scripts with the robot's knowledge.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { _areaList } from '@/contract/places/countryNames'
import { lastLeft } from '@/cloud/company/agents/outage'
import { listRoles } from '@/cloud/company/agents/rights'
import { deskOf, signIn } from '@/cloud/company/agents/signIn'
import { waitingOnes } from '@/cloud/conversations/chat/queue'
import { followAddress } from '@/cloud/ground/files/movedFiles'
import { openService } from '../service'
import type { Store } from '@/cloud/ground/store/store'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { listWidgets, readSettings } from '@/cloud/conversations/widgets/widgets'
import { openSample } from '.'
import { sampleAccounts } from './accounts'
import { pastScenes } from './pastScenes'
import { webScenes } from './webScenes'
import { wordsIn, type SampleLanguage } from '@/cloud/ground/sampleCompany/words'

/**
 * With `samples` false, the company starts without the sample conversations but still has its
 * roles and an admin.
 */
async function startSample(language: SampleLanguage = 'cn', samples = true) {
  const folder = mkdtempSync(join(tmpdir(), 'sample-'))
  const service = openService({ folder, address: 'http://127.0.0.1:1/' })
  // Registered before the samples are opened, so that a failure there cleans up too. The service
  // closes first, because its files lie in the folder that is then removed.
  onTestFinished(() => {
    service.close()
    rmSync(folder, { recursive: true, force: true })
  })
  // Voices are read by another program, which takes its time.
  service.office.engines.speaker = undefined
  const [admin] = await openSample(service.office, { samples, language })
  return { service, admin: admin! }
}

/**
 * Lists the text columns from the schema itself, so that a new table is covered without a change
 * here. Virtual tables are left out, and so are columns of any type but TEXT.
 */
const textColumns = (store: Store) =>
  store
    .statement(
      `SELECT t.name AS "table", c.name AS "column" FROM sqlite_master t JOIN pragma_table_info(t.name) c
        WHERE t.type = 'table' AND t.sql NOT LIKE 'CREATE VIRTUAL%' AND c.type = 'TEXT'`,
    )
    .all() as { table: string; column: string }[]

it('has a role for the first colleagues of a company that starts with nothing', async () => {
  const { office } = (await startSample('cn', false)).service
  expect(listRoles(office).map(({ rolename, isadmin }) => [rolename, isadmin])).toEqual([
    ['超级管理员', 1],
    ['客服', 0],
  ])
})

it('starts with conversations of every kind in the lists, each with one before it, and cards to send', async () => {
  const { service, admin } = await startSample()
  // An `endtime` of 0 is passed over, as such a session hasn't ended. The others must not end
  // before they began, which could happen if steps were played with the wrong clock.
  const overBeforeBegun = 'SELECT visitorid FROM sessions WHERE endtime > 0 AND endtime < createtime'
  expect(service.office.store.statement(overBeforeBegun).all()).toEqual([])
  const [waiting] = waitingOnes(service.office)
  // Whoever waits must have asked after the time that `lastLeft` gives.
  expect(waiting!.requesttime).toBeGreaterThan(lastLeft(service.office))
  const { sid } = await signIn(service.office, admin)
  const call = (operation: string, ...args: unknown[]) =>
    service.operations.call(deskOf(service.office, sid), 'hostChat', operation, args)
  await service.operations.call(deskOf(service.office, sid), 'hostMain', 'ready', [{}])

  const counts = (await call('statisticUnreadData')) as { sessionCount: number }[]
  // The AI employee has nobody to answer.
  expect(counts.flatMap(({ sessionCount }, tab) => (sessionCount ? [] : tab))).toEqual([2])
  // A `lastsid` shows that the visitor had an earlier conversation.
  expect(service.office.chat.live.all().every(({ lastsid }) => lastsid)).toBe(true)

  const { appid } = sampleAccounts.xiaohongshu
  const request = { api: 'getnotes', route: 'XiaoHongShuSettings' }
  // With one note to a page, the second page holds one of two, while `count` still gives the
  // total.
  const page = { appid, page: 2, size: 1, title: '' }
  expect(await call('post_withauth', { ...request, data: page })).toMatchObject({
    count: 2,
    page: 2,
    list: [{}],
  })
})

it('speaks English to a founder who does, apart from what the platforms say and visitors may choose', async () => {
  const { office } = (await startSample('en')).service
  const { store } = office
  const chinese = /\p{Script=Han}/u
  // Takes out the names that a text gives for Chinese language codes before it looks for Chinese
  // characters. The `\\*` also matches quotes that are escaped because the JSON lies within other
  // JSON.
  const isForeign = (text: string) =>
    chinese.test(text.replaceAll(/"(zh-CN|zh-TW|cn|big5)\\*":\\*"[^"]*"/g, ''))
  const found = textColumns(store)
    .filter(({ table }) => table !== 'channel_accounts')
    .flatMap(({ table, column }) => store.statement(`SELECT "${column}" FROM "${table}"`).pluck().all())
    // Countries are kept by their Chinese names.
    .filter((text) => isForeign(String(text)) && !_areaList.includes(String(text)))
  // Pages name the fields that every company has.
  expect(found).toEqual([expect.stringContaining('"field":"phone"')])
  // The past scenes are checked in their script, so this doesn't depend on their having been
  // played.
  expect(JSON.stringify(pastScenes(wordsIn('en')))).not.toMatch(chinese)
  const presets = listWidgets(store).map(({ appid }) => readSettings(office, appid).settings)
  expect(presets.filter(isForeign)).toEqual([])
})

it('teaches its AI employee what that says in the conversations', async () => {
  const { store } = (await startSample()).service.office
  const known = store.statement('SELECT question, similars, answer FROM faqs').all() as Record<
    string,
    string
  >[]
  // Question, similar wordings and answer are joined, so a sentence may come from any of the
  // three.
  const texts = known.map((faq) => Object.values(faq).join())
  const t = wordsIn('cn')
  const talks = [...webScenes(t), ...pastScenes(t)].flatMap((scene) => scene.talks)
  // Takes all lines of a talk that the robot leads, the visitor's too, so the questions asked
  // there also have to be in the knowledge.
  const said = talks.filter(({ by }) => by === 'robot').flatMap(({ lines }) => lines.map((line) => line[2]))
  const words = said.flatMap((one) =>
    typeof one === 'string' ? one : 'questions' in one ? one.questions : [],
  )
  // Keeps the next check from passing merely because no words were found.
  expect(words.length).toBeGreaterThan(9)
  expect(words.filter((one) => !texts.some((text) => text.includes(one)))).toEqual([])
})

it('lets its AI employee answer until somebody signs in', async () => {
  const { service, admin } = await startSample()
  const { office } = service
  // Lets a new visitor write and tells who got them: 1 for the robot, 0 for an agent.
  const servedBy = (visitorid: string) => {
    addVisitor(service, visitorid)
    write(service, visitorid, '几天能送到')
    return office.chat.live.get(visitorid)!.currentoperatortype
  }
  expect(servedBy('ann')).toBe(1)
  // The robot answers in a job, so its text is there only once the jobs have settled.
  await office.jobs.settle()
  expect(office.chat.live.get('ann')!.lastmsg).toContain('现货 3 天内发出')
  const { sid } = await signIn(office, admin)
  // The visitor after this goes to an agent, so the desk has to be signed in and ready first.
  await service.operations.call(deskOf(office, sid), 'hostMain', 'ready', [{}])
  expect(servedBy('ben')).toBe(0)
})

it('finds every file that it names after a start at another address', async () => {
  const { office } = (await startSample()).service
  const { store, address } = office
  followAddress({ ...office, address: 'http://127.0.0.1:2/' })
  // `address` is still the old one, taken before the move, so each column found here holds a link
  // that wasn't changed.
  const lost = textColumns(store).filter(({ table, column }) =>
    store.statement(`SELECT 1 FROM "${table}" WHERE "${column}" LIKE ? LIMIT 1`).get(`%${address}files/%`),
  )
  expect(lost).toEqual([])
})
