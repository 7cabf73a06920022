/*
 * Tests the `hostWxMp` requests on two bound official accounts, "oak" and "elm". They cover
 * sorting and searching, changing a picture, deleting, unbinding, and copying what the account has
 * on WeChat. Each test opens a desk of its own, and within a test the steps depend on the ones
 * before. Expected rejections are compared by their numeric code.
 */
import { Readable } from 'node:stream'
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { bindAccount, unbindAccount } from '../accounts/accounts'
import { startDesk } from '@/cloud/testing/startDesk'

const { mp } = accessway
const host = 'hostWxMp'

/**
 * Both accounts are bound from the start, so a refusal for "elm" comes from the material or group
 * and not from a missing binding. The helpers act as Mia and use "oak" unless told otherwise.
 */
async function open() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { office } = desk
  for (const appid of ['oak', 'elm']) bindAccount(office, 0, { kind: mp, appid, appname: appid })
  const mia = desk.as('mia')
  // Gives the name under which the file was stored, which is what pages send as the `content` of a
  // picture.
  const file = async (name: string) =>
    (await office.files.add(Readable.from([Buffer.from(name)]), name, 100)).name
  const list = async (more: object = {}) => {
    const query = { appid: 'oak', title: '', groupid: -1, mediatype: 1 as const, page: 1, size: 20, ...more }
    return mia.call(host, 'wechatGetMedia', query)
  }
  const titles = async (more?: object) => (await list(more)).Item2.map(({ title }) => title)
  const picture = (title: string, content: string, more: object = {}) =>
    mia.call(host, 'wechatAddMedia', { appid: 'oak', media_type: 1, groupid: 0, title, content, ...more })
  const groups = async (appid = 'oak', kind: 200 | 204 = 200) =>
    (await mia.call(host, 'wechatGetGroups', { appid, kind })).groups
  return { ...desk, mia, file, list, titles, picture, groups }
}

it('sorts the materials of an account into groups of their type, and finds them by any part of their name', async () => {
  const { mia, file, list, titles, picture, groups, as } = await open()
  for (const [appid, kind] of [
    ['oak', 200],
    ['oak', 204],
    ['elm', 200],
  ] as const)
    await mia.call(host, 'wechatAddGroups', { appid, kind, name: `${appid} ${kind}` })
  const [own] = await groups()
  // Two groups that a picture of "oak" must not enter: one has the right account but the kind of
  // cards, the other the right kind but another account.
  const [[cards], [foreign]] = [await groups('oak', 204), await groups('elm')]

  const name = await file('a.png')
  await picture('100% oak', name, { groupid: own!.id })
  // The group was deleted while the form was open.
  await picture('Oak 1000', name, { groupid: 99 })
  await picture('elsewhere', name, { appid: 'elm' })
  expect(as('leo').last('JSChannels.materialsChanged')).toEqual(['elm'])
  const { Item1, Item2 } = await list()
  // Two, since "elsewhere" belongs to "elm"; the group 99 doesn't exist and has become 0.
  expect([Item1, Item2.map(({ title, groupid }) => [title, groupid])]).toEqual([
    2,
    [
      ['Oak 1000', 0],
      ['100% oak', own!.id],
    ],
  ])
  // Case is ignored, the % is an ordinary character, and page 2 of size 1 skips the newest.
  expect([
    await titles({ title: 'OAK' }),
    await titles({ title: '0%' }),
    await titles({ size: 1, page: 2 }),
  ]).toEqual([['Oak 1000', '100% oak'], ['100% oak'], ['100% oak']])

  const [newest, oldest] = [Item2[0]!, Item2[1]!]
  const move = (id: number, groupid: number) =>
    mia.call(host, 'wechatUpdByGroupid', { ids: [{ id, groupid }] })
  for (const { id } of [cards!, foreign!])
    await expect(move(newest.id, id)).rejects.toMatchObject({ code: 1017 })
  // The two pictures trade places: one enters the group and the other leaves it with 0.
  await move(newest.id, own!.id)
  await move(oldest.id, 0)
  expect(await titles({ groupid: own!.id })).toEqual(['Oak 1000'])
  await mia.call(host, 'wechatDelGroups', { id: own!.id })
  // Deleting the group has put its picture back among those in no group; here 0 asks for just
  // these, unlike -1.
  expect(await titles({ groupid: 0 })).toEqual(['Oak 1000', '100% oak'])
})

it('keeps a picture that a change does not replace, and takes no file of another making', async () => {
  const { mia, file, list, picture } = await open()
  await picture('sofa', await file('a.png'))
  const { Item2 } = await list()
  const before = Item2[0]!
  const change = { appid: 'oak', media_type: 1, groupid: 0, title: 'bed', id: before.id } as const
  // With empty `content`, neither `url` nor `content` is among the changed fields, so both stay.
  await mia.call(host, 'wechatUpdMedia', { ...change, content: '' })
  // `updatetime` is compared as well, so the desk's clock must give the same time for both calls.
  expect((await list()).Item2).toEqual([{ ...before, title: 'bed' }])
  expect(before.url).toMatch(new RegExp(`/files/${before.content}$`))

  // Adding needs a file, and "a.png" is the name it was uploaded under, not the one it is stored
  // by.
  for (const content of ['', '../service.db', 'a.png'])
    await expect(picture('lamp', content)).rejects.toMatchObject({ code: 1001 })
  // Audio is sent as an object with a `name`; the plain text here breaks that, hence the cast past
  // the type check.
  const audio = { ...change, media_type: 3, content: 'a.mp3' } as const
  await expect(mia.call(host, 'wechatUpdMedia', audio as never)).rejects.toMatchObject({ code: 1001 })
})

it('deletes nothing of another account, and no picture with the card that shows it', async () => {
  const { office, mia, file, list, titles, picture } = await open()
  await picture('sofa', await file('a.png'))
  const [sofa] = (await list()).Item2
  const content = JSON.stringify({ appid: 'wx1', title: 'Shop', headimg: '', pagepath: 'pages/index' })
  // The card borrows the media id and address of the picture, so both rows have the same
  // `media_id`.
  const cover = { media_id: sofa!.media_id, url: sofa!.url }
  const card = { appid: 'oak', media_type: 7, groupid: 0, title: 'card', content, ...cover } as const
  await mia.call(host, 'wechatAddMedia', card as never)
  const { id } = (await list({ mediatype: 7 })).Item2[0]!
  // Rows are chosen by `ids`; `mediaid_list` names the sofa, which must survive all the same.
  const remove = (more: object) =>
    mia.call(host, 'wechatDelMedia', {
      appid: 'oak',
      ids: [{ id }],
      mediaid_list: [sofa!.media_id],
      media_type: 7,
      ...more,
    })
  // With either override the card's row lies outside the library named, which refuses the request.
  for (const more of [{ appid: 'elm' }, { media_type: 1 }])
    await expect(remove(more)).rejects.toMatchObject({ code: 1017 })
  await remove({})
  expect([await titles({ mediatype: 7 }), await titles()]).toEqual([[], ['sofa']])

  unbindAccount(office, 0, mp, 'oak')
  // Unbinding hides the materials without deleting them, so they show again after the account is
  // bound anew.
  await expect(list()).rejects.toMatchObject({ code: 1027 })
  bindAccount(office, 0, { kind: mp, appid: 'oak', appname: 'oak' })
  expect(await titles()).toEqual(['sofa'])
})

it('takes over once what the account has on WeChat, and nothing that was deleted here', async () => {
  const { office, mia, list, titles } = await open()
  const copy = async () => {
    for (const name of ['MPMediaImgSync', 'MPMediaVideoSync'] as const)
      await mia.call(host, 'wechatAddJobs', { name, appid: 'oak' })
    // The request just adds a job, so its work has to be done before the lists are read.
    await office.jobs.settle()
  }
  await copy()
  const held = (await list()).Item2
  expect([held.length, await titles({ mediatype: 4 })]).toEqual([3, ['桌腿拧紧方法']])
  const { id, media_id } = held[0]!
  await mia.call(host, 'wechatDelMedia', {
    appid: 'oak',
    ids: [{ id }],
    mediaid_list: [media_id],
    media_type: 1,
  })
  await copy()
  // The second copy neither brings back the deleted picture nor doubles the others, which keep
  // their ids.
  expect((await list()).Item2).toEqual(held.slice(1))
})
