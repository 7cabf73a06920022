/*
 * Plays both sides of an official account's menus: mia publishes and reads them through
 * `hostWxMp`, while omar, a follower, sees a menu and presses its buttons. `startAccount` binds
 * the account and hands out the helpers for both sides, and `menuOf` builds a definition together
 * with the model that belongs to it. The cases compare what is stored with what omar sees, because
 * the two are kept in different places and have to agree after each publishing.
 */
import { expect, it } from 'vitest'
import { articleState, type Article } from '@/contract/articles'
import { accessway, msgType } from '@/contract/enums'
import type { MatchRule, MenuModel, WechatButton } from '@/contract/officialMenus'
import { findArticleSets, insertArticleSet, removeArticleSets } from '@/cloud/channels/articles/articleSets'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { messagesOf } from '@/cloud/conversations/chat/messages/messages'
import { actAsCustomer } from '../incoming/acts'
import { followerOf } from '@/cloud/channels/platformStandIn/wechatMenus'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor } from '@/cloud/testing/visitors'

const appid = 'shop'

async function startAccount() {
  const desk = await startDesk({ agents: ['mia'] })
  const { office } = desk
  const { call, id } = desk.as('mia')
  bindAccount(office, id, { kind: accessway.mp, appid, appname: 'Shop' })
  addVisitor(desk, 'omar', { accessway: accessway.mp, appid })

  // The call takes both lists as JSON text and not as arrays, hence the conversion and the cast.
  const setMenu = (definitions: object[], models: object[]) =>
    call('hostWxMp', 'setMenu', {
      interface: definitions.length ? JSON.stringify(definitions) : '',
      models: models.length ? JSON.stringify(models) : '',
      appid,
    } as never)
  // `menutype` is the place of the menu among the stored ones, which `menuItems` counts anew at
  // each read, so it can differ from the number that was sent.
  const stored = async () =>
    (await call('hostWxMp', 'wechatMenuInit', { appid })).list.map(({ name, menutype }) => [name, menutype])
  const seen = () => followerOf(office.store, 'omar')!.menu.map(({ name }) => name)
  // Returns every automatic reply in the live session so far, not just the one to this press, so
  // callers compare the whole list or its length. Omar needs a live session by then.
  const press = (entry: string) => {
    actAsCustomer(office, 'omar', { name: 'menu', entry }, `v-${entry}`)
    return messagesOf(office, office.chat.live.get('omar')!.sessionid)
      .filter(({ msgtype }) => msgtype === msgType.autoreply)
      .map(({ content }) => (JSON.parse(content) as { content: string }).content)
  }
  return {
    desk,
    call,
    setMenu,
    stored,
    seen,
    press,
    unbind: () => unbindAccount(office, id, accessway.mp, appid),
  }
}

/** A menu of one button that sends its own name, as a page publishes it. */
function menuOf(name: string, menutype = 0, matchrule?: MatchRule) {
  const button: WechatButton[] = [{ type: 'click', name, key: `key-${name}` }]
  // `menucontent` has to be the same text that `JSON.stringify` gives for the definition's rule:
  // `keep` stores it as the key of the row, and `publish` deletes by the text of the definition.
  const model: MenuModel = {
    appid,
    menutype,
    level: 1,
    name,
    m_type: '1',
    m_event: 1,
    content: JSON.stringify([{ contenttype: '0', cont: name }]),
    replytype: '0',
    pid: 0,
    menucontent: matchrule ? JSON.stringify(matchrule) : '',
    keystr: `key-${name}`,
  }
  return { definition: { button, matchrule }, model }
}

it('answers a follower with what the pressed button holds, in the menu that is theirs', async () => {
  const { desk, setMenu, stored, seen, press, unbind } = await startAccount()
  const all = menuOf('all')
  const android = menuOf('android', 1, { tag_id: '', client_platform_type: '2' })
  await setMenu([all.definition, android.definition], [all.model, android.model])
  expect([seen(), press('key-all')]).toEqual([['all'], ['all']])
  // System `2` fits the rule of the second menu, so omar's menu changes from `all` to `android`.
  // The reply from before stays in the session, which makes two.
  actAsCustomer(desk.office, 'omar', { name: 'become', tagid: '', system: '2' }, 'v-1')
  expect([seen(), press('key-android')]).toEqual([['android'], ['all', 'android']])

  // Pages show the default menu alone: publishing it again must not take away the others.
  const next = menuOf('next')
  // No definition here carries the rule for android, so that row stays and is still counted as
  // menu 1 after the default one.
  await setMenu([next.definition], [next.model])
  expect([await stored(), seen()]).toEqual([
    [
      ['next', 0],
      ['android', 1],
    ],
    ['android'],
  ])
  // The list still holds just `all` and `android` from before: this press adds no third reply.
  expect(press('key-all')).toHaveLength(2)

  unbind()
  expect(press('key-android')).toHaveLength(2)
  // `setMenu` refuses an account that is not bound, so it has to be bound again before its menus
  // can be cleared.
  bindAccount(desk.office, 0, { kind: accessway.mp, appid, appname: 'Shop' })
  // Two empty lists take the deleting branch of `publish`, which removes the menu for android
  // along with the default one.
  await setMenu([], [])
  expect([await stored(), seen()]).toEqual([[], []])
})

it('marks a button whose article was deleted, and takes a press for its name', async () => {
  const { desk, call, setMenu, press } = await startAccount()
  const { office } = desk
  const held = { media_type: articleState.published, media_id: 'm-1', updatetime: 0 }
  const id = insertArticleSet(office.store, appid, [{ title: 'New sofas' } as Article], held)
  const all = { appid, title: '', media_type: held.media_type, page: 1, size: 1 }
  // Read back from the stored set, since `gone` reports exactly this address.
  const { url } = findArticleSets(office, all).Item2[0]!
  const { definition, model } = menuOf('news')
  const cont = JSON.stringify({ title: 'New sofas', url })
  // `cont` is JSON text within the JSON text of `content`, so the address lies two layers deep.
  await setMenu([definition], [{ ...model, content: JSON.stringify([{ contenttype: '5', cont }]) }])
  const gone = async () => (await call('hostWxMp', 'wechatMenuInit', { appid })).gone
  expect(await gone()).toEqual([])
  press('key-news')
  expect(office.chat.live.get('omar')?.vcount).toBe(0)

  removeArticleSets(office, appid, [id])
  expect(await gone()).toEqual([url])
  // Sent directly, because `press` would use the id `v-key-news` a second time.
  actAsCustomer(office, 'omar', { name: 'menu', entry: 'key-news' }, 'v-again')
  // With its article gone the button has nothing to send, so the press counts as a message of the
  // customer that consists of the button's name: `vcount` goes from 0 to 1.
  expect(office.chat.live.get('omar')).toMatchObject({ lastmsg: 'news', vcount: 1 })
})

it('takes a menu away from some followers alone', async () => {
  const { desk, setMenu, stored, seen } = await startAccount()
  const all = menuOf('all')
  // The default menu takes number 0, so the places 0 and 1 become the menus 1 and 2.
  const [android, others] = (['2', '3'] as const).map((client_platform_type, place) =>
    menuOf(client_platform_type, place + 1, { tag_id: '', client_platform_type }),
  )
  await setMenu(
    [all, android!, others!].map(({ definition }) => definition),
    [all, android!, others!].map(({ model }) => model),
  )
  // A definition without buttons deletes the row of its rule and needs no model: two definitions
  // with one model pass, as neither list is empty. The menu for `3` is not mentioned and stays.
  await setMenu([all.definition, { ...android!.definition, button: [] }], [all.model])
  // Published as menu 2, `3` now reads as 1, because the remaining rows are numbered by their
  // place.
  expect(await stored()).toEqual([
    ['all', 0],
    ['3', 1],
  ])
  actAsCustomer(desk.office, 'omar', { name: 'become', tagid: '', system: '2' }, 'v-1')
  // Omar fits the rule whose menu was taken away, and falls back to the default one.
  expect(seen()).toEqual(['all'])
  // The default menu cannot be emptied in this way; clearing takes two empty lists.
  await expect(setMenu([{ button: [] }], [all.model])).rejects.toThrow('param_error')
})

it('takes over the menu that was set on WeChat itself', async () => {
  const { call, stored, seen } = await startAccount()
  expect(await stored()).toEqual([])
  // Until now the menu existed on WeChat's side alone, which is why nothing was stored above.
  await call('hostWxMp', 'syncMenu', { appid })
  const { list } = await call('hostWxMp', 'wechatMenuInit', { appid })
  expect(list.filter(({ level }) => level === 1).map(({ name }) => name)).toEqual(seen())
  expect(list.find(({ level }) => level === 2)).toMatchObject({ pid: 0, m_event: 2 })
})

it('refuses what WeChat would', async () => {
  const { setMenu, stored } = await startAccount()
  const { definition, model } = menuOf('all')
  const [button] = definition.button
  // Each entry breaks one limit: four buttons at the top where three fit, a submenu without
  // entries, one with six where five fit, a name of 18 bytes in UTF-8 where 16 fit, an address
  // that is no web page, and a rule that picks nobody out.
  const refused = [
    { button: Array(4).fill(button) },
    { button: [{ name: 'empty', sub_button: [] }] },
    { button: [{ name: 'six', sub_button: Array(6).fill(button) }] },
    { button: [{ ...button, name: '六个汉字太长' }] },
    { button: [{ type: 'view', name: 'page', url: 'javascript:alert(1)' }] },
    { button: [button], matchrule: { tag_id: '', client_platform_type: '' } },
  ]
  for (const one of refused) await expect(setMenu([one], [model])).rejects.toThrow('param_error')
  // A refusal must come before anything is kept, so after six of them there is still no row.
  expect(await stored()).toEqual([])
})
