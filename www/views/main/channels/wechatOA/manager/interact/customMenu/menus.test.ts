/*
 * Drives customMenus against a fake transport, so that loading, joining, checking and publishing
 * run for real while a test decides what the service answers. Changing that answer between two
 * calls plays the colleague, and the setMenu calls show what was let through. Publishing waits for
 * an answer to its question and then for several promises, so expectations come after confirm.
 */
import { beforeAll, expect, it } from 'vitest'
import type { MenuModel } from '@/contract/officialMenus'
import { Main_MultiLang } from '@/www/i18n/main'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { useTransport } from '@/www/common/requests/api'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { newItem } from './items'
import { customMenus } from './menus'

beforeAll(() => Promise.all([WechatOA_MultiLang.load('en'), Main_MultiLang.load('en')]))

const page = (name: string): MenuModel => ({
  appid: 'a',
  menutype: 0,
  level: 1,
  name,
  m_type: '1',
  m_event: 2,
  content: `https://x.test/${name}`,
  pid: 0,
})

/** The menus of an account whose service answers with the items of these names. */
function open(...names: string[]) {
  // The names are read at each call, so assigning new ones changes the next answer. A setMenu is
  // only counted: what was sent doesn't become what is stored.
  const stored = { names, sent: 0 }
  useTransport({
    invoke: async (_host, operation) => {
      if (operation === 'setMenu') stored.sent++
      return { code: 1, data: { list: stored.names.map(page), tags: [] } }
    },
    send: () => {},
  })
  return { stored, menus: customMenus('a') }
}
const namesOf = ({ menus: [first] }: ReturnType<typeof customMenus>) => first!.tops.map(({ name }) => name)
const confirm = async () => {
  answerQuestion(true)
  // Lets the promise callbacks behind the answer run first; without it the expectations would be
  // checked before anything was sent.
  await new Promise(setImmediate)
}

it('keeps the open form when a colleague publishes, with what is stored by now', async () => {
  const { stored, menus } = open('shop', 'help')
  await menus.load()
  menus.open(menus.menus[0]!.tops[1]!)
  const { item } = menus
  stored.names = ['new', 'shop', 'help']
  await menus.load()
  expect(menus.item).toBe(item)
  expect([namesOf(menus), menus.isChanged()]).toEqual([['new', 'shop', 'help'], false])
})

it('publishes what a colleague has added too, and asks before it replaces the same or what has no room', async () => {
  const { stored, menus } = open('shop', 'help')
  await menus.load()
  const tops = () => menus.menus[0]!.tops
  tops()[0]!.name = 'sofas'
  menus.open(tops()[0]!)
  const { item } = menus
  stored.names = ['shop', 'help', 'news']
  menus.publish()
  await confirm()
  // One side renames shop and the other only adds news, so nothing clashes and three entries still
  // fit: no second question comes.
  expect([stored.sent, namesOf(menus)]).toEqual([1, ['sofas', 'help', 'news']])
  expect(menus.item).toBe(item)

  const [sofas] = tops()
  // In the first pair both have renamed sofas, which would leave two entries for one. In the
  // second, joining gives sofas, lamps, beds and news: four where three fit.
  for (const [mine, theirs] of [
    [['chairs'], ['tables']],
    [
      ['sofas', 'lamps'],
      ['sofas', 'beds', 'news'],
    ],
  ]) {
    stored.names = ['sofas']
    await menus.load()
    menus.menus[0]!.tops = mine!.map((name) => ({ ...sofas!, name }))
    stored.names = theirs!
    // A no leaves the edit as typed and sends nothing, so publishing again brings the same
    // question, this time answered with yes.
    for (const mayReplace of [false, true]) {
      const { sent } = stored
      menus.publish()
      await confirm()
      answerQuestion(mayReplace)
      await new Promise(setImmediate)
      expect(stored.sent - sent).toBe(Number(mayReplace))
    }
  }
})

it('takes over a menu with no more entries than there can be', async () => {
  const { stored, menus } = open()
  await menus.load()
  menus.menus[0]!.tops.push({ ...newItem(1), name: 'one' }, { ...newItem(1), name: 'two' })
  stored.names = ['shop', 'help']
  menus.sync()
  await confirm()
  // Two stored entries leave room for one of the two typed, so the first stays in front and the
  // second is dropped.
  expect(namesOf(menus)).toEqual(['one', 'shop', 'help'])
})

it('shows the menus for some followers, and takes away the one whose tab was removed', async () => {
  let stored: MenuModel[] = [
    page('all'),
    ...['2', '3'].map((client_platform_type, place) => ({
      ...page(`system ${client_platform_type}`),
      menutype: place + 1,
      menucontent: JSON.stringify({ tag_id: '', client_platform_type }),
    })),
  ]
  /** What another administrator has published, for followers who have none here. */
  const others: MenuModel[] = []
  const sent: { button: object[]; matchrule?: object }[][] = []
  useTransport({
    invoke: async (_host, operation, given) => {
      if (operation === 'setMenu') {
        const { interface: definitions, models } = given as { interface: string; models: string }
        sent.push(JSON.parse(definitions) as never)
        stored = JSON.parse(models) as MenuModel[]
      }
      return { code: 1, data: { list: [...stored, ...others], tags: [] } }
    },
    send: () => {},
  })
  const menus = customMenus('a')
  await menus.load()
  expect(menus.menus.map(({ tops }) => tops[0]!.name)).toEqual(['all', 'system 2', 'system 3'])
  menus.show(2)
  // Showing place 2 made page.rule the very rule of that menu, so this changes the menu itself.
  // Removing place 1 then moves the shown place down to 1.
  menus.rule.client_platform_type = '1'
  menus.remove(1)
  for (const _ of [1, 2]) {
    menus.publish()
    await confirm()
  }
  const rule = (client_platform_type: string) => ({ tag_id: '', client_platform_type })
  const buttons = sent.map((menu) => menu.map(({ button, matchrule }) => [button.length, matchrule]))
  const left = [
    [1, undefined],
    [1, rule('1')],
  ]
  // The first publication empties the menus for 2 and 3, which the page has known and no longer
  // holds. The second knows only the rule for 1, so it has nothing to take away.
  expect(buttons).toEqual([[...left, [0, rule('2')], [0, rule('3')]], left])

  const menucontent = JSON.stringify({ tag_id: '7', client_platform_type: '' })
  // The page never had this rule, so joining leaves the menu out and nothing empties it. It
  // appears after sending, once the page holds no unpublished change.
  others.push({ ...page('members'), menutype: 2, menucontent })
  menus.publish()
  await confirm()
  answerQuestion(true)
  await new Promise(setImmediate)
  expect(menus.menus.map(({ tops }) => tops[0]!.name)).toEqual(['all', 'system 3', 'members'])
  expect(menus.isChanged()).toBe(false)
})

it('completes addresses, and names the item whose address leads nowhere', async () => {
  const { stored, menus } = open('shop')
  await menus.load()
  const [top] = menus.menus[0]!.tops
  for (const [typed, address] of [
    ['mailto:shop@a.test', undefined],
    ['shop.test/a', 'https://shop.test/a'],
  ]) {
    Object.assign(top!, { address: typed })
    menus.publish()
    await confirm()
    if (address) expect([top!.address, stored.sent]).toEqual([address, 1])
    else expect([prompts.toast?.text, stored.sent]).toEqual(['shop: Invalid parameter', 0])
  }
})

it('publishes no two menus for the same followers', async () => {
  const { stored, menus } = open('shop')
  await menus.load()
  const { tops } = menus.menus[0]!
  // With the default menu these make three menus but two different rules, so publishing stops.
  // Each pass builds its own rule object, so the later change touches the last menu alone.
  for (const client_platform_type of ['1', '1'] as const)
    menus.menus.push({ tops, rule: { tag_id: '', client_platform_type } })
  menus.publish()
  await confirm()
  expect(stored.sent).toBe(0)
  menus.menus[2]!.rule!.client_platform_type = '2'
  menus.publish()
  await confirm()
  expect(stored.sent).toBe(1)
})
