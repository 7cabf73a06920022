/*
 * Checks automatic replies from end to end: rules and switches are saved through the host calls, a
 * customer then writes or acts, and what they get is compared. Each test starts from startAccount,
 * which gives it a desk of its own with one bound account, the agent mia and the customer omar.
 * Within a test the steps build on each other, since rules, switches, the conversation and the
 * clock carry over from one expectation to the next. Moving a step can therefore change which rule
 * answers later.
 */
import { describe, expect, it } from 'vitest'
import { articleState } from '@/contract/articles'
import { triggerType } from '@/contract/flows/automations'
import { accessway, operatorStatus } from '@/contract/enums'
import { introductionLink, keywordLink } from '@/contract/replyLinks'
import { insertArticleSet } from '@/cloud/channels/articles/articleSets'
import { actAsCustomer } from '../incoming/acts'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { messagesOf } from '@/cloud/conversations/chat/messages/messages'
import { saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '@/cloud/testing/automate'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { welcomeCustomer } from './welcoming'

const { mp, wxkefu } = accessway
const appid = 'shop'
const text = (cont: string) => ({ contenttype: 0, cont })
/**
 * Every day is marked and the one period spans the day, so a rule with these two doesn't depend on
 * the clock of a test.
 */
const [all, always] = ['1,2,3,4,5,6,7', JSON.stringify([{ starttime: '00:00', endtime: '23:59' }])]

/** The usual reply of every hour. */
const close = (mia: ReturnType<Awaited<ReturnType<typeof startDesk>>['as']>) =>
  mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
    appid,
    kind: 3,
    content: JSON.stringify(text('closed')),
    weektime: all,
    replytime: always,
  } as never)

/**
 * The clock starts on Monday at 10:00, which the test of hours relies on.
 */
async function startAccount(kind: number) {
  const desk = await startDesk({ agents: { mia: {}, nobody: { rights: [] } }, now: '2026-03-02T10:00:00' })
  bindAccount(desk.office, desk.as('mia').id, { kind, appid, appname: 'Shop' })
  addVisitor(desk, 'omar', { accessway: kind, appid })
  // Looks the session up anew at each call, as there is none until the customer has done
  // something. Texts come back as their words; contents without a "content" field, such as
  // pictures and articles, come back as raw JSON text, so tests look for a part of them.
  const said = () => {
    const session = desk.office.chat.live.get('omar')
    const own = session ? messagesOf(desk.office, session.sessionid) : []
    return own
      .filter(({ msgtype }) => msgtype === 17 || msgtype === 19)
      .map(({ content }) => (JSON.parse(content) as { content?: string; url?: string }).content ?? content)
  }
  /** What the customer gets for what they write. */
  const answersTo = (words: string) => {
    // Only what was added after this count is returned, so earlier replies never show up in a
    // later expectation. It sees just the replies that are there as soon as write returns.
    const before = said().length
    write(desk, 'omar', words)
    return said().slice(before)
  }
  let acts = 0
  // The counter gives each act an id of its own: v-act-0, v-act-1 and so on.
  const act = (given: Parameters<typeof actAsCustomer>[2]) =>
    actAsCustomer(desk.office, 'omar', given, `v-act-${acts++}`)
  return { desk, mia: desk.as('mia'), said, answersTo, act }
}

describe('an official account', () => {
  it('answers followers, places and messages, a keyword before everything else', async () => {
    const { mia, said, answersTo, act } = await startAccount(mp)
    const add = (kind: number, content: object, more: object = {}) =>
      mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
        appid,
        kind: kind as 1,
        content: JSON.stringify(content),
        ...more,
      } as never)
    for (const place of [1, 2]) await add(1, text(`welcome ${place}`))
    // The caption in brackets is what pages show. withMarks keeps it as #introduction:…#, and
    // withIntroduction makes that a link for this appid, as expected below.
    await add(1, text('[用户信息授权]'))
    // Three rules for followers stand already, so a fourth is refused.
    await expect(add(1, text('one too many'))).rejects.toMatchObject({ code: 1016 })
    await add(3, text('we are closed'), { weektime: all, replytime: always })
    await add(2, [text('contains')], { keyword: 'price,cost', mode: 1 })
    // This rule is newer than the one above and shares the keyword "price" with it. Its last
    // content is '""', a box in which nothing was chosen, which must send nothing.
    await add(
      2,
      [
        text('first'),
        { contenttype: '1', cont: '{"url":"https://x.test/a.png"}' },
        { contenttype: '1', cont: '""' },
      ],
      { keyword: 'Price', mode: 0 },
    )
    await add(4, text('we deliver there'))

    act({ name: 'follow', on: true })
    expect(said()).toEqual(['welcome 1', 'welcome 2', introductionLink('用户信息授权', appid)])
    // No keyword occurs in "hello", so the usual reply is left to answer.
    expect(answersTo('hello')).toEqual(['we are closed'])
    // Lower-cased, the sentence contains "cost", which is enough for a rule of mode 1. The rule of
    // mode 0 would need the whole message to be its keyword.
    expect(answersTo('what is the COST?')).toEqual(['contains'])
    // Trimmed, the message is a keyword of both rules, and the newer one wins. Two messages come
    // from its three contents.
    expect(answersTo(' price ')).toEqual(['first', expect.stringContaining('a.png')])

    // The rule for places exists, but its switch hasn't been turned on, so nothing is sent until
    // the setting below is saved for this account.
    act({ name: 'locate', place: 'Hanoi' })
    expect(said()).not.toContain('we deliver there')
    await mia.call('hostWxMp', 'wechatUpdateParam', {
      paramname: 'wechatlocationreply',
      op: appid,
      paramvalue: '1',
      lng: 'none',
    })
    act({ name: 'locate', place: 'Hanoi' })
    expect(said().at(-1)).toBe('we deliver there')
  })

  it('sends no article that was deleted, and passes over a rule that has nothing else', async () => {
    const { desk, mia, answersTo } = await startAccount(mp)
    const { store, address } = desk.office
    const held = { media_type: articleState.published, media_id: 'm', updatetime: 0 }
    const id = insertArticleSet(store, appid, [], held)
    const linkkey = store.statement('SELECT linkkey FROM article_sets WHERE id = ?').pluck().get(id) as string
    // There is no linkurl here, so the reader falls back on url, and that address decides later
    // whether the article is gone.
    const cont = JSON.stringify({ title: 'Sofas', url: `${address}articles/${linkkey}/1` })
    const add = (kind: 2 | 3, content: object, more: object) =>
      mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
        appid,
        kind,
        content: JSON.stringify(content),
        ...more,
      } as never)
    // Two rules hold the same article, one alone and one beside a text, to tell a rule that falls
    // away from one that only loses a part.
    await add(2, [{ contenttype: 5, cont }], { keyword: 'sofa' })
    await add(2, [{ contenttype: 5, cont }, text('Ask us')], { keyword: 'table' })
    await add(3, text('closed'), { weektime: all, replytime: always })
    expect(answersTo('sofa')).toEqual([expect.stringContaining(linkkey)])
    store.statement('DELETE FROM article_sets').run()
    // "sofa" has nothing left to send, so its rule is passed over and the usual reply steps in.
    // "table" still has its text and keeps its turn.
    expect([answersTo('sofa'), answersTo('table')]).toEqual([['closed'], ['Ask us']])
    // An empty text can be saved but yields no message, so this rule too counts as having nothing
    // to say.
    await add(2, [text('')], { keyword: 'lamp' })
    expect(answersTo('lamp')).toEqual(['closed'])
  })

  it('leaves a pressed button to the automation that asked', async () => {
    const { desk, mia, answersTo } = await startAccount(mp)
    await close(mia)
    const onFirst = { type: triggerType.message, limit: 0, rule: 0, target: 'ask' } as const
    await automate(desk, [onFirst], [['ask', 'message', null, saying('What about?', { Sofas: 'ask' })]])
    expect(answersTo('Hello')).toEqual(['closed'])
    // The automation gets its turn to ask before a button is pressed, without the clock moving on.
    await desk.pass(0)
    // "Sofas" is a button of the question, so the usual reply keeps silent. "Tables" is none and
    // is answered as before.
    expect([answersTo('Sofas'), answersTo('Tables')]).toEqual([[], ['closed']])
  })

  it('obeys switches, states, hours and the binding at once', async () => {
    const { desk, mia, answersTo } = await startAccount(mp)
    // The first period has no start and must not count as running from midnight, or the message at
    // 10:00 would be answered. The second runs past midnight.
    const night = JSON.stringify([
      { starttime: null, endtime: '18:00' },
      { starttime: '22:00', endtime: '02:00' },
    ])
    const rule = {
      appid,
      kind: 3 as const,
      content: JSON.stringify(text('good night')),
      weektime: '1',
      replytime: night,
    }
    await mia.call('hostWxMp', 'wechatAddAutoReplyRule', rule as never)
    // Changes need the id of the rule, which is taken from the list.
    const { list } = await mia.call('hostWxMp', 'wechatLoadAutoReplyRule', {
      appid,
      kind: 3,
      page: 1,
      size: 20,
    })
    const change = (changes: object) =>
      mia.call('hostWxMp', 'wechatUpAutoReplyRule', { id: list[0]!.id, appid, ...changes })
    const setSwitch = (paramvalue: string) =>
      mia.call('hostWxMp', 'wechatUpdateParam', {
        paramname: 'wechatmessage',
        op: appid,
        paramvalue,
        lng: 'none',
      })

    expect(answersTo('ten')).toEqual([])
    // The clock counts minutes: 15 hours after Monday 10:00 it is Tuesday 01:00. Only Monday is
    // marked, yet its period from 22:00 to 02:00 still holds.
    desk.clock.pass(15 * 60)
    expect(answersTo('one at night, on Tuesday')).toEqual(['good night'])
    await change({ isopen: 0 })
    expect(answersTo('off')).toEqual([])
    await change({ isopen: 1 })
    // This switch silences all usual replies of the account, while the rule itself stays open.
    await setSwitch('0')
    expect(answersTo('all off')).toEqual([])
    await setSwitch('1')
    expect(answersTo('on')).toEqual(['good night'])
    // rulesFor looks for the account at each message, so a conversation that goes on gets no more
    // replies once the account is unbound.
    unbindAccount(desk.office, mia.id, mp, appid)
    expect(answersTo('unbound')).toEqual([])
  })

  it('says nothing usual beside an agent who is talking with the customer, or tells them why not', async () => {
    const { desk, mia, answersTo } = await startAccount(mp)
    await openWindows(desk)
    await close(mia)
    expect(answersTo('Is anybody there?')).toEqual(['closed'])
    // A note isn't an answer to the customer, so the usual reply goes on after it.
    await mia.call('hostChat', 'sendText', outgoing('omar', 'Not yet', 'note', { replytype: 1 }))
    expect(answersTo('Hello?')).toEqual(['closed'])
    await mia.call('hostChat', 'sendText', outgoing('omar', 'We work late today'))
    expect(answersTo('Lovely')).toEqual([])
    // An hour and a minute after the agent's last words, the usual reply is back.
    desk.clock.pass(61)
    expect(answersTo('One more thing')).toEqual(['closed'])

    saveSetting(
      desk.office.store,
      'oleavereply',
      { meeting: '', dining: 'At lunch', rest: '', other: '' },
      mia.id,
    )
    await mia.call('hostMain', 'changeStatus', operatorStatus.leave, 2)
    // The agent's text for this absence takes the place of the usual reply and goes out once; the
    // second message gets neither.
    expect([answersTo('Hello?'), answersTo('Please')], 'their own reply goes first').toEqual([
      ['At lunch'],
      [],
    ])
  })

  it('keeps rules to their account and refuses what it could never send', async () => {
    const { desk, mia } = await startAccount(mp)
    // The second account is bound as well, so the refusals below come from the rule belonging
    // elsewhere, not from an unknown account.
    bindAccount(desk.office, mia.id, { kind: mp, appid: 'other', appname: 'Other' })
    const rule = { appid, kind: 2 as const, content: JSON.stringify([text('hi')]), keyword: 'a' }
    await mia.call('hostWxMp', 'wechatAddAutoReplyRule', rule as never)
    const page = { kind: 2 as const, page: 1, size: 20 }
    const { list } = await mia.call('hostWxMp', 'wechatLoadAutoReplyRule', { ...page, appid })
    const { id } = list[0]!
    const foreign = { id, appid: 'other' }
    await expect(mia.call('hostWxMp', 'wechatDelAutoReplyRule', foreign)).rejects.toMatchObject({
      code: 1017,
    })
    await expect(
      mia.call('hostWxMp', 'wechatUpAutoReplyRule', { ...foreign, isopen: 0 }),
    ).rejects.toMatchObject({ code: 1017 })
    // "[" can't be parsed as JSON, so the content is refused before it could fail at a customer's
    // message.
    await expect(
      mia.call('hostWxMp', 'wechatUpAutoReplyRule', { id, appid, content: '[' }),
    ).rejects.toMatchObject({ code: 1018 })
    // The refused calls changed nothing: the rule is still there and open.
    expect(await mia.call('hostWxMp', 'wechatLoadAutoReplyRule', { ...page, appid })).toMatchObject({
      count: 1,
      list: [{ isopen: 1 }],
    })
  })
})

it('welcomes who enters the chat of customer service once in two days, with a menu that can be pressed', async () => {
  const { desk, mia, said, answersTo } = await startAccount(wxkefu)
  // The second item still holds the click part of an earlier type; its type decides that the view
  // part is used. The empty tail must leave no <br> behind.
  const menu = {
    head_content: 'What do you need?',
    list: [
      { id: 1, type: 'click', click: { id: 1, content: 'Sizes' } },
      {
        id: 2,
        type: 'view',
        click: { id: 1, content: 'Old' },
        view: { url: 'https://x.test', content: 'Shop' },
      },
    ],
    tail_content: '',
  }
  const welcome = { appid, kind: 1 as const, content: JSON.stringify({ contenttype: 2, cont: menu }) }
  await mia.call('hostWxKeFu', 'wxKeFuAddAutoReplyRule', welcome as never)
  const enter = () => {
    const before = said().length
    welcomeCustomer(desk.office, 'omar')
    return said().slice(before)
  }
  // The switch is still off. An entry without a welcome doesn't use up the two days, as the next
  // one is greeted.
  expect(enter()).toEqual([])
  const on = { paramname: 'wxkfwelcomeopen', op: appid, paramvalue: '1', lng: 'none' } as const
  await mia.call('hostWxKeFu', 'wxKeFuUpdateParam', on)
  expect(enter()).toEqual([
    `What do you need?<br>${keywordLink('Sizes', 'Sizes')}<br><a href="https://x.test">Shop</a>`,
  ])
  expect(enter()).toEqual([])
  // 49 hours, just over the two days.
  desk.clock.pass(49 * 60)
  const again = { ...welcome, content: JSON.stringify({ contenttype: 1, cont: 'Welcome back' }) }
  await mia.call('hostWxKeFu', 'wxKeFuAddAutoReplyRule', again as never)
  expect(enter()).toEqual(['Welcome back'])
  // The menu's link sends its words as a message, and no rule for keywords or usual replies exists
  // here to answer them.
  expect(answersTo('Sizes')).toEqual([])
})

it.each([
  [accessway.line, 'hostLine', 'post addauto', 'post updateauto', 'linekeywordswitch'],
  [
    accessway.telegram,
    'hostTelegram',
    'post autoreply/add',
    'post autoreply/update',
    'telegramkeywordswitch',
  ],
] as const)(
  'answers keywords on channel %i as its page writes them',
  async (kind, host, add, update, name) => {
    const { mia, answersTo } = await startAccount(kind)
    const content = JSON.stringify([
      { contenttype: 0, content: '9 to 5 <daily>' },
      { contenttype: 4, content: { url: 'https://x.test/a.mp3', len: 3, name: 'a.mp3' } },
    ])
    // State 0 means in force and 1 switched off, the reverse of isopen in the other channels'
    // rules.
    const rule = { appid, title: 'Hours', keywords: 'open,hours', match: 1, content, replytype: 0, state: 0 }
    await mia.call(host as 'hostLine', add as 'post addauto', { ...rule, id: 0 } as never)
    // These texts are plain, so "<" is escaped on the way to markup. The record of the sound is
    // given as an object and not as JSON text.
    expect(answersTo('When are you open?')).toEqual(['9 to 5 &lt;daily>', expect.stringContaining('a.mp3')])

    const page = { appid, size: 10 }
    const { list } =
      kind === accessway.line
        ? await mia.call('hostLine', 'post getautolist', { ...page, page: 1 })
        : await mia.call('hostTelegram', 'post autoreply/page', { ...page, curr: 1 })
    // The state is written under one name and listed as status, so it is compared apart from the
    // rest.
    const { state: _, ...listed } = rule
    expect(list).toMatchObject([{ ...listed, status: 0 }])
    const setState = (state: 0 | 1) =>
      mia.call(host as 'hostLine', update as 'post updateauto', { id: list[0]!.id, state })
    await setState(1)
    expect(answersTo('open')).toEqual([])
    await setState(0)
    expect(answersTo('open')).toHaveLength(2)
    await mia.call(host as 'hostLine', 'saveSystemSettings', [
      { paramname: name, op: appid, paramvalue: '0', lng: 'none' },
    ])
    expect(answersTo('open')).toEqual([])
  },
)

/**
 * JSON text within JSON text, as the card is stored; it is turned into text once more when a rule
 * takes it.
 */
const card = {
  kind: '1',
  cont: '{"id":"c","card_type":1,"title":"Oak table","content":"{\\"title\\":\\"Oak table\\"}"}',
}

it.each([
  [accessway.douyin, 2],
  [accessway.kuaishou, 3],
  [accessway.xiaohongshu, 2],
] as const)('welcomes and answers customers of short-video channel %i', async (channel, cardCode) => {
  const { desk, mia, said, answersTo, act } = await startAccount(channel)
  const add = (kind: number, contents: object[], more: object = {}) => {
    const rule = { appid, kind, content: JSON.stringify(contents), ...more }
    return mia.call('hostChannels', 'addReplyRule', channel, rule as never)
  }
  // Takes seconds, while the desk counts minutes, and returns everything said so far, not just
  // what is new.
  const after = async (seconds: number) => {
    await desk.pass(seconds / 60)
    return said()
  }
  await add(1, [text('welcome'), { contenttype: cardCode, cont: JSON.stringify(card) }], { delay: 20 })
  await add(2, [text('open <b>daily</b>')], { keyword: 'hours,open', mode: 1 })
  // A delay of 31 seconds is over the limit.
  await expect(add(1, [text('late')], { delay: 31 })).rejects.toThrow()

  // Entering twice before the delay of 20 seconds is over must still give one welcome: nothing
  // after 15 seconds, both messages after 21.
  welcomeCustomer(desk.office, 'omar')
  welcomeCustomer(desk.office, 'omar')
  expect(await after(15)).toEqual([])
  expect(await after(6)).toEqual(['welcome', expect.stringContaining('Oak table')])
  welcomeCustomer(desk.office, 'omar')
  expect(await after(30), 'once in a conversation').toHaveLength(2)
  // Texts are markup on these channels and keep their tags, unlike those of LINE and Telegram.
  expect(answersTo('Are you open?')).toEqual(['open <b>daily</b>'])
  expect(answersTo('Hello')).toEqual([])
  if (channel !== accessway.xiaohongshu) return

  await add(3, [text('Hi #nickname#')])
  await add(5, [text('thank you'), text('thank you')], { keyword: 'nice', mode: 1 })
  expect(answersTo('Are you open?'), 'a keyword goes first').toEqual(['open <b>daily</b>'])
  expect(answersTo('Hello')).toEqual(['Hi omar'])
  act({ name: 'comment', text: 'Nice table' })
  // Comments are held only against the rules for comments, so "open", a keyword for messages, gets
  // no answer here.
  act({ name: 'comment', text: 'When are you open?' })
  expect(said().slice(-2), 'one text, for one of the comments').toEqual(['Hi omar', 'thank you'])
  const hourly = { paramname: 'videomessageeach', op: appid, paramvalue: '0', lng: 'none' } as const
  await mia.call('hostMain', 'saveSettingWith', hourly)
  // With this setting at 0 the usual reply isn't repeated for each message: it was sent shortly
  // before, so it waits until an hour has passed, and then comes once.
  expect(answersTo('Anybody?')).toEqual([])
  desk.clock.pass(60)
  expect([answersTo('Still there?'), answersTo('Hello?')]).toEqual([['Hi omar'], []])
})
