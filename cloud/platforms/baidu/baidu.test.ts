/*
 * Drives the consultation plans through the calls that agents' windows make, each test on a desk
 * of its own. The first takes one plan through adding, changing, the limit and deletion, and its
 * steps build on each other, since the counts at the end depend on all plans added before. The
 * second plays customers who come by a plan and looks at which agent their conversation goes to.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { playCustomer } from '../playPage/player'
import { startDesk } from '@/cloud/testing/startDesk'
import { write } from '@/cloud/testing/visitors'

it('keeps up to 50 plans, each for groups whose names it follows', async () => {
  const { office, as } = await startDesk({ groups: ['sales', 'support'] })
  const { call } = as('mia')
  const [sales, support] = office.store.statement('SELECT id FROM agent_groups ORDER BY id').all() as {
    id: number
  }[]
  const plan = (url: string, grplist: object[]) => ({ url, grplist: JSON.stringify(grplist) }) as never
  const add = (url: string, grplist: object[] = [{ name: 'sales', groupid: String(sales!.id) }]) =>
    call('hostBaiduBcp', 'addbcpinfo', { ...(plan(url, grplist) as object), siteid: '' } as never)

  const { site } = await add(' Spring ')
  expect(site.url).toBe('Spring')
  // The group is renamed behind the plan's back, and the change below still sends the old name.
  // The answer says 'help' because names are read from `agent_groups`, not from the request.
  office.store.statement(`UPDATE agent_groups SET name = 'help' WHERE id = ?`).run(support!.id)
  const change = {
    ...(plan('Summer', [{ id: support!.id, name: 'support' }]) as object),
    siteid: site.siteid,
    id: site.siteid,
  }
  expect(await call('hostBaiduBcp', 'editbcpinfo', change as never)).toMatchObject({
    site: { url: 'Summer' },
    groups: [{ gname: 'help' }],
  })
  // The refusal comes after the plan's row was inserted, so this also shows that the write is
  // undone. Were 'Nobody' kept, it would count toward the limit and the last plan of the loop
  // would be refused.
  await expect(add('Nobody', [{ groupid: 999 }])).rejects.toThrow('param_error')

  // 'Summer' and these 49 make 50, so the next one is too many.
  for (let number = 1; number < 50; number++) await add(`Plan ${number}`)
  await expect(add('One more')).rejects.toThrow('limit_error')
  await call('hostBaiduBcp', 'deletebcpinfo', { siteid: site.siteid })
  const { sites, groups } = await call('hostBaiduBcp', 'baidubcpInit')
  // Each remaining plan has one group. A link left over from the deleted plan would make the
  // second count 50.
  expect([sites.length, groups.length]).toEqual([49, 49])
})

it('brings whoever comes by a plan to its groups', async () => {
  const agents = { mia: { groups: [0] }, lena: { groups: [1] } }
  const desk = await startDesk({ agents, groups: ['sales', 'support'] })
  const { store, chat } = desk.office
  const groupid = store.statement(`SELECT id FROM agent_groups WHERE name = 'support'`).pluck().get()
  const plan = { siteid: '', url: 'Spring', grplist: JSON.stringify([{ groupid }]) }
  await desk.as('mia').call('hostBaiduBcp', 'addbcpinfo', plan as never)
  // Two customers in a row: a distribution that ignored the plan could not pass by reaching Lena
  // just once.
  for (const nickname of ['Omar', 'Anna']) {
    const play = { kind: 'play', channel: accessway.bdbcp, nickname, lng: 'en' } as const
    const { visitorid } = playCustomer(desk.office, play as never)
    write(desk, visitorid, 'hello')
    expect(chat.live.get(visitorid)).toMatchObject({
      currentoperatorid: desk.as('lena').id,
      appname: 'Spring',
    })
  }
})
