/*
 * Runs the article requests as an agent's page would send them, against a desk with two bound
 * official accounts, oak and elm. openArticles wraps those requests in short helpers that work on
 * oak unless told otherwise. The tests follow drafts through saving, publishing and deleting, keep
 * accounts apart, copy from WeChat, filter for single articles and fetch a preview over HTTP.
 */
import { describe, expect, it } from 'vitest'
import { articleState, type Article } from '@/contract/articles'
import { accessway } from '@/contract/enums'
import { bindAccount, unbindAccount } from '../accounts/accounts'
import { heldArticles, removeArticles, writeDraft } from '../platformStandIn/wechatArticles'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const { draft, published } = articleState

/**
 * The body repeats the title, and fields override any default.
 */
const article = (title: string, fields: Partial<Article> = {}): Article => ({
  title,
  author: '',
  content: `<p>${title}</p>`,
  content_source_url: '',
  cover_url: 'http://127.0.0.1:1/files/a.png',
  digest: '',
  thumb_media_id: 'm-1',
  seq: 0,
  need_open_comment: 0,
  only_fans_can_comment: 0,
  ...fields,
})

/** Articles travel as JSON text. */
const asText = (...articles: Article[]) => JSON.stringify(articles) as unknown as Article[]

/** Two official accounts, and what a page of the first would do. */
async function openArticles() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  for (const appid of ['oak', 'elm'])
    bindAccount(desk.office, 0, { kind: accessway.mp, appid, appname: appid })
  const { call } = desk.as('mia')
  const appid = 'oak'
  return {
    ...desk,
    call,
    // Gives only the rows of the first page, at most 20, without the count.
    find: async (media_type: 0 | 1, title = '', of = appid) =>
      (await call('hostWxMp', 'wechatDrafts', { appid: of, title, media_type, page: 1, size: 20 })).Item2,
    add: (...content: Article[]) =>
      call('hostWxMp', 'wechatAddDraft', { appid, title: '', content: asText(...content) }),
    save: (id: number, ...content: Article[]) =>
      call('hostWxMp', 'wechatUpdateDraft', { appid, title: '', content: asText(...content), id }),
    // Waits until the jobs have settled, so a test can look at the result straight away.
    copy: async (name: 'MPDraftSync' | 'MPFreepublishSync') => {
      await call('hostWxMp', 'wechatAddJobs', { name, appid })
      await desk.office.jobs.settle()
    },
  }
}

it('keeps drafts of several articles, publishes them as one, and never rewrites what is published', async () => {
  const { call, find, add, save, as } = await openArticles()
  await add(article('Sofa, 100% oak'), article('Table', { seq: 7 }))
  await add(article('Lamp'))
  // Matches "Sofa, 100% oak" only if case is ignored and "%" is taken literally.
  const [found] = await find(draft, '0% OAK')
  expect(found).toMatchObject({ title: 'Sofa, 100% oak,Table', media_type: draft, article_id: '' })
  // The seq of 7 that Table came with has given way to its place, 1.
  expect(JSON.parse(found!.content)).toMatchObject([{ seq: 0 }, { title: 'Table', seq: 1 }])
  expect(found!.url.split(',')).toHaveLength(2)
  // Mia made the change; leo's window has to hear of it too.
  expect(as('leo').last('JSChannels.materialsChanged')).toEqual(['oak'])

  await save(found!.id, article('Chair'))
  const { id, media_id } = (await find(draft, 'chair'))[0]!
  // Saving a draft rewrites it in place, so both ids stay.
  expect([id, media_id]).toEqual([found!.id, found!.media_id])
  await call('hostWxMp', 'wechatAddFreepublish', { appid: 'oak', id, media_id })
  // The row still exists after the first publishing, so this has to be refused although its id is
  // known.
  const again = call('hostWxMp', 'wechatAddFreepublish', { appid: 'oak', id, media_id })
  await expect(again).rejects.toThrow('data_error')
  expect((await find(draft)).map(({ title }) => title)).toEqual(['Lamp'])

  // The id now belongs to a published set: Chair stays as it is, and the new text turns up as a
  // draft ahead of Lamp, being newer.
  await save(id, article('Chair, new'))
  const titles = async () =>
    [await find(published), await find(draft)].map((list) => list.map((one) => one.title))
  expect(await titles()).toEqual([['Chair'], ['Chair, new', 'Lamp']])
  expect((await find(published))[0]!.article_id).not.toBe('')
})

it('touches no article of another account, and shows none of one that is not bound', async () => {
  const { call, find, add, office } = await openArticles()
  await add(article('Sofa'))
  const { id, media_id } = (await find(draft))[0]!
  // Names elm as the account but carries the ids of oak's draft.
  const elm = {
    appid: 'elm',
    title: '',
    content: asText(article('Mine')),
    ids: [{ id }],
    mediaid_list: [media_id],
  }
  await expect(call('hostWxMp', 'wechatUpdateDraft', { ...elm, id })).rejects.toThrow('data_error')
  await expect(call('hostWxMp', 'wechatAddFreepublish', { ...elm, id, media_id })).rejects.toThrow(
    'data_error',
  )
  // Deleting looks the row up without its account and then compares, hence a different error from
  // the two above.
  await expect(call('hostWxMp', 'wechatDelDraft', elm)).rejects.toThrow('param_error')

  // Unbinding only hides the articles: the rows stay, and binding the account again brings the
  // draft back.
  unbindAccount(office, 0, accessway.mp, 'oak')
  await expect(find(draft)).rejects.toThrow('appid_error')
  bindAccount(office, 0, { kind: accessway.mp, appid: 'oak', appname: 'oak' })
  expect(await find(draft)).toHaveLength(1)
  // Runs twice. The second round finds the set already deleted and must pass without an error.
  for (const _ of 'ab') await call('hostWxMp', 'wechatDelDraft', { ...elm, appid: 'oak' })
  expect(await find(draft)).toEqual([])
})

it('copies what WeChat has: what is new or changed there comes, what is gone goes', async () => {
  const { find, add, copy, office } = await openArticles()
  await add(article('Sofa'))
  await add(article('Table'))
  // The newest comes first, so Table is ahead of Sofa.
  const [table, sofa] = await find(draft)
  // Changes only WeChat's side; the rows in article_sets know nothing of it until the copy.
  office.store.write(() => {
    removeArticles(office, 'oak', table!.media_id)
    writeDraft(office, 'oak', [article('Sofa, changed')], sofa!.media_id)
  })
  // A copy rewrites a known set only if its time differs, and the edit above may fall in the same
  // millisecond as the draft it changes.
  office.store.statement('UPDATE wechat_articles SET updatetime = updatetime + 1').run()
  await copy('MPDraftSync')
  const there = (await heldArticles(office, 'oak')).filter(({ article_id }) => !article_id)
  // Of the two drafts added here only Sofa is left, so more than one means that WeChat holds
  // others which the copy has to bring.
  expect(there.length).toBeGreaterThan(1)
  const drafts = await find(draft)
  expect(new Set(drafts.map(({ media_id }) => media_id))).toEqual(
    new Set(there.map(({ media_id }) => media_id)),
  )
  // Found by its old id: the row was changed, not replaced.
  expect(drafts.find(({ id }) => id === sofa!.id)).toMatchObject({ title: 'Sofa, changed' })
  expect(await find(published)).toEqual([])
  await copy('MPFreepublishSync')
  expect((await find(published)).length).toBeGreaterThan(0)
  // Copying what is published leaves the drafts exactly as they were.
  expect(await find(draft)).toEqual(drafts)
})

it('offers replies only what was published by itself', async () => {
  const { call, find, add } = await openArticles()
  await add(article('Sofa'), article('Table'))
  await add(article('Lamp'))
  for (const { id, media_id } of await find(draft))
    await call('hostWxMp', 'wechatAddFreepublish', { appid: 'oak', id, media_id })
  // With single, the set of Sofa and Table drops out of both the rows and the count.
  const query = { appid: 'oak', title: '', media_type: published, single: true, page: 1, size: 20 }
  const { Item1, Item2 } = await call('hostWxMp', 'wechatDrafts', query)
  expect([Item1, Item2.map(({ title }) => title)]).toEqual([1, ['Lamp']])
})

describe('the preview', () => {
  it('shows a body to read, without anything that acts', async () => {
    const desk = await openArticles()
    const address = await listen(desk)
    // Each piece pairs something to drop with something to keep: scripts, handlers, frames,
    // comments and a tag that never closes go, while text, colour, web links and pictures stay.
    const hostile = [
      '<script>alert(1)</script><p onclick="alert(2)" style="color: red">Read &amp; me</p>',
      '<a href="javascript:alert(3)">no</a><a href="https://shop.example/?a=1&amp;b=2">yes</a>',
      '<img src="x" onerror=alert(4)><img data-src="https://shop.example/a.png" alt="a&quot; onerror=&quot;alert(5)">',
      '<iframe src="https://evil.example"><p>frame</p></iframe><svg><script>alert(6)</script></svg>1 < 2',
      '<a data-miniprogram-appid="wx1" data-miniprogram-path="pages/a" href="">Mini</a><!-- <p>hidden -->',
      '<p title="a>b" align=center>end</p><img src="https://shop.example/b.png" alt="never closed',
    ].join('')
    await desk.add(article('<b>T</b>', { content: hostile, content_source_url: 'javascript:alert(7)' }))
    const [set] = await desk.find(draft)
    // The set's link starts with the office's address, not the one listened on here, so only its
    // path is used.
    const answer = await fetch(address + new URL(set!.url).pathname.slice(1))
    const page = await answer.text()
    expect(answer.headers.get('content-security-policy')).toMatch(/default-src 'none'.*sandbox/)
    expect(page).toContain('<h1>&lt;b&gt;T&lt;/b&gt;</h1>')
    // The picture's data-src has become its src, the javascript: link has lost its href but kept
    // its text, and the escaped quotes in alt stay escaped, so onerror remains part of the text.
    expect(/<article>(.*)<\/article>/s.exec(page)![1]).toBe(
      '<p style="color: red">Read &amp; me</p>' +
        '<a>no</a><a href="https://shop.example/?a=1&amp;b=2" target="_blank" rel="noopener">yes</a>' +
        '<img loading="lazy"><img alt="a&quot; onerror=&quot;alert(5)" src="https://shop.example/a.png" loading="lazy">' +
        '1 &lt; 2<a class="mini" title="pages/a">Mini</a><p align="center">end</p>',
    )
    // The article's source is no web address, so the page has no footer link.
    expect(page).not.toContain('alert(7)')
    expect((await fetch(`${address}articles/none/1`)).status).toBe(404)
  })
})
