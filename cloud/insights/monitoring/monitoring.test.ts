/*
 * Plays a counted day and asks the monitoring calls about it as two agents with different rights.
 * The first test compares the overview of Mia, who sees all, with that of Leo, whose only right is
 * k7 and who is therefore counted by his own part. The second goes through filters, pages and the
 * forced sign-out, whose steps build on each other.
 */
import { expect, it } from 'vitest'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { inviteScore } from '@/cloud/conversations/chat/acts/score'
import { transfer } from '@/cloud/conversations/chat/acts/transfer'
import { playDay } from '@/cloud/testing/countedDay'
import { addVisitor, write } from '@/cloud/testing/visitors'

const everybody = { status: '-1', oprids: '' } as const

it('tells what goes on and what came of today, to each agent as far as they may see it', async () => {
  const { desk, mia, leo } = await playDay({ mia: {}, leo: { rights: ['k7'] } })
  const { office } = desk
  // Dan is Leo's just now, and Ed Mia's.
  for (const name of ['dan', 'ed']) {
    addVisitor(desk, name)
    write(desk, name, 'hi')
  }
  // The invitation has to come before the transfer: Dan's conversation then ends up with Leo but
  // holds an act of Mia's, which must not count for him.
  inviteScore(office, office.chat.live.get('dan')!, agent(mia))
  transfer(office, office.chat.live.get('dan')!, agent(mia), agent(leo))

  const overview = (name: string) => desk.as(name).call('hostStatistic', 'monitorOverView', {})
  // Dan and Ed are the two conversations in chatnum, and they bring the day's four to the six in
  // allnum.
  expect((await overview('mia')).data).toMatchObject({
    dtime: desk.clock.time.getTime(),
    opnum: 2,
    chatnum: 2,
    waitnum: 0,
    visitornum: 6,
    allnum: 6,
    validnum: 3,
    scorenum: 1,
    goodnum: 1,
  })
  // Of those with Leo only Omar's second and Dan's, without what Mia did in them.
  expect((await overview('leo')).data).toMatchObject({
    opnum: 2,
    chatnum: 1,
    allnum: 2,
    validnum: 1,
    invitenum: 0,
    scorenum: 0,
    avgrestime: 70,
  })

  const { list } = await desk.as('mia').call('hostStatistic', 'monitorTrend', {})
  // Hours without visitors have a point too, so the trend starts at midnight and ends with the
  // hour that has begun.
  expect(list.at(0)).toEqual({ time: '00:00', visitornum: 0, chatnum: 0 })
  expect(list.at(-1)?.time).toBe('11:00')
  expect(list.reduce((sum, { chatnum }) => sum + chatnum, 0)).toBe(6)
})

it('shows the agents page by page, and signs one out for those who may', async () => {
  const { desk, mia, leo } = await playDay({ mia: {}, leo: { rights: ['k7'] } })
  const work = (search: object, page = 1, size = 10) =>
    desk.as('mia').call('hostStatistic', 'monitorWorkStatus', {
      search: { ...everybody, ...search },
      page,
      size,
    })
  // Mia has one rating and it is a good one, so 1 of 1 gives 100.00%. Leo has none, which gives
  // dashes instead of a division by zero.
  expect(await work({})).toMatchObject({
    count: 2,
    oplist: [
      { operatorid: mia, status: 1, incount: 0, invitescore: 1, goodpercent: '100.00%' },
      { operatorid: leo, status: 3, endcount: 1, onlinespan: 0, goodpercent: '--' },
    ],
  })
  // A page that is gone gives the last one.
  expect(await work({}, 9, 1)).toMatchObject({ page: 2, count: 2, oplist: [{ operatorid: leo }] })
  // Both filters must hold at once: Mia is named, but her status is 1.
  expect(await work({ oprids: String(mia), status: '3' })).toMatchObject({ count: 0, oplist: [] })

  const signOut = (name: string, id: number) => desk.as(name).call('hostStatistic', 'oprsForceLogout', { id })
  // Leo lacks k50. His failed try must leave Mia signed in, as she makes the next call.
  await expect(signOut('leo', mia)).rejects.toThrow()
  await signOut('mia', leo)
  expect(desk.as('leo').last('JSMain.errorConfirm')).toEqual([{ code: 1009 }])
  // The sign-out also shows in the stored status, by which the filter now finds Leo.
  expect(await work({ status: '0' })).toMatchObject({ oplist: [{ operatorid: leo, status: 0 }] })
})
