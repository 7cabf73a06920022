/*
 * Changes the groups and tags of conversations through an agent's requests and reads them back
 * after each stage. A second agent is there to show that changes reach windows that didn't ask for
 * them.
 */
import { expect, it } from 'vitest'
import type { SessionTagChange } from '@/contract/hosts/hostDialogueLables'
import type { SessionTags } from '@/contract/sessionTags'
import { addDirectory } from '@/cloud/sample/directory'
import { wordsIn } from '@/cloud/ground/sampleCompany/words'
import { startDesk } from '@/cloud/testing/startDesk'

async function startTags() {
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  addDirectory(desk.office, wordsIn('cn'), true)
  const mia = desk.as('mia')
  const read = async (): Promise<SessionTags> => (await mia.call('hostDialogueLables', 'sesstionTagsGetApi'))!
  return {
    desk,
    read,
    change: (change: SessionTagChange) => mia.call('hostDialogueLables', 'sesstionTagsSetApi', change),
    // Gives one list for each group, its name first and then its tags, so that a single comparison
    // covers order and membership.
    names: async () => {
      const { group, tags } = await read()
      return group.map(({ id, name }) => [
        name,
        ...tags.filter(({ pid }) => pid === id).map((tag) => tag.name),
      ])
    },
  }
}

it('keeps labels in their groups and order, and shows them in every window at once', async () => {
  const { desk, read, change, names } = await startTags()
  // An id of 0 makes a new group. The blanks around the name are gone when it is read back.
  await change({ method: 'group/save', param: { id: 0, name: ' 渠道 ', seq: 300_000 } })
  const { group, tags } = await read()
  const [sales, service, channels] = group.map(({ id }) => id) as [number, number, number]
  await change({ method: 'tags/save', param: { id: 0, pid: channels, name: '抖音', op: '#f9c64f', seq: 1 } })
  await change({ method: 'tags/save', param: { id: tags[0]!.id, pid: sales, name: '询价', op: '#9e9e9e' } })
  // Another label of the group came while the page was open, and isn't named.
  const [quote, , trade] = tags.filter(({ pid }) => pid === sales).map(({ id }) => id)
  // One group and one tag are left out of the lists. Both keep a place behind those that are
  // named.
  await change({ method: 'seq', param: { gids: `${channels},${sales}`, ids: `${trade},${quote}` } })
  const arranged = [
    ['渠道', '抖音'],
    ['售前', '外贸', '询价', '加盟'],
    ['售后', '物流咨询', '售后', '发票'],
  ]
  expect(await names()).toEqual(arranged)
  // Lena changed nothing herself, yet her window gets the groups in their new order.
  expect(desk.as('lena').last('JSMain.updateJSConfig')).toMatchObject([
    { SessionTagGroupList: arranged.map(([name]) => ({ name })) },
  ])

  // Deleting the group takes its tags with it.
  await change({ method: 'group/delete', param: { id: service } })
  await change({ method: 'tags/delete', param: { id: quote! } })
  expect(await names()).toEqual([
    ['渠道', '抖音'],
    ['售前', '外贸', '加盟'],
  ])
  // A page that is still open may name a group that is gone. The tag is refused rather than saved
  // without a group.
  const gone = { id: 0, pid: service, name: 'late', op: '#9e9e9e' }
  await expect(change({ method: 'tags/save', param: gone })).rejects.toMatchObject({ code: 1017 })
})
