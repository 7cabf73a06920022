/*
 * Drives sign-in, presence and the operations on an agent's own account against a desk that each
 * case starts anew. Cases act as a window would, through `call` and `open`, or go straight to
 * `signIn`, the hub and the presence functions. They then read error codes, the last push a window
 * got, or stored figures. Time moves when a case passes minutes on the desk's clock, so half-hour
 * locks need no waiting. Within a case the order of steps counts, as wrong passwords, locks and
 * presence build on what came before.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { agentTimes } from '@/cloud/conversations/figures/presence'
import { startDesk } from '@/cloud/testing/startDesk'
import { awaitAgents, connectionBack, followPresence } from './presence'
import { operatorInfo } from './records'
import { deskOf, heldSignIn, signIn } from './signIn'

describe('signing in', () => {
  it('counts wrong passwords, locks at the seventh and opens again after half an hour', async () => {
    const desk = await startDesk()
    // Six wrong passwords each get 1007 with the running count; the loop variable is the count
    // expected.
    for (let count = 1; count <= 6; count++) {
      await expect(desk.open('mia', 'wrong')).rejects.toMatchObject({ code: 1007, details: { count } })
    }
    // The seventh gets the lock's own code instead of a count, and from then on the right password
    // is refused in the same way.
    await expect(desk.open('mia', 'wrong')).rejects.toMatchObject({ code: 1041 })
    await expect(desk.open('mia')).rejects.toMatchObject({ code: 1041 })
    // `pass` takes minutes, so 31 is just beyond the half hour.
    desk.clock.pass(31)
    // The count starts at 1 again instead of going on at 8, and one wrong password does not keep
    // the right one out.
    await expect(desk.open('mia', 'wrong')).rejects.toMatchObject({ code: 1007, details: { count: 1 } })
    await expect(desk.open('mia')).resolves.toBeDefined()
  })

  it('ends a lock after half an hour, also when the clock was set back', async () => {
    const desk = await startDesk()
    for (let count = 1; count <= 7; count++) await desk.open('mia', 'wrong').catch(() => undefined)
    // Ten minutes back, in milliseconds. After the 29 and 2 minutes that follow, 31 have gone by,
    // but the time of day stands only 21 after the lock. A lock measured by the time of day would
    // still hold at the last attempt.
    desk.clock.time = new Date(desk.clock.time.getTime() - 600_000)
    desk.clock.pass(29)
    await expect(desk.open('mia')).rejects.toMatchObject({ code: 1041 })
    desk.clock.pass(2)
    await expect(desk.open('mia')).resolves.toBeDefined()
  })

  // Locks work on two levels: seven wrong passwords close one place, and a large total over other
  // places closes those where the agent has not signed in before. Places that are known stay open
  // in both cases, so a stranger's guesses cannot keep the agent from working.
  it('locks nobody out where they signed in before, whoever guesses elsewhere, and ends guessing from many places', async () => {
    const { office, passwordOf, clock } = await startDesk()
    // Turns the outcome into a number, 0 for a sign-in and otherwise the error code, so that
    // several attempts can be compared in one list.
    const from = (ip: string, password = passwordOf('mia')) =>
      signIn(office, { accountid: 100001, name: 'mia', password }, ip).then(
        () => 0,
        ({ code }: { code: number }) => code,
      )
    const [desk, home, hotel] = ['8.8.8.8', '2001:db8:1:2:3::4', '9.9.9.9']
    // These two sign-ins make desk and home known places. The hotel is left out, to be tried as a
    // new one later.
    expect([await from(desk), await from(home)]).toEqual([0, 0])
    const guesses: number[] = []
    // Awaited one by one, so the seventh is certain to be the one that locks.
    for (let count = 0; count < 7; count++) guesses.push(await from('1.2.3.4', 'wrong'))
    expect(guesses).toEqual([...Array<number>(6).fill(1007), 1041])
    expect(await from('1.2.3.4')).toBe(1041)
    // The lock covers only the guesser's place: a place never seen before still gets in, and is
    // known from now on.
    expect(await from(hotel)).toBe(0)

    // Sets the total directly, which saves a hundred guesses from as many places. After one more
    // wrong password even the right one is refused at a new place.
    office.store.statement(`UPDATE wrong_passwords SET count = 100 WHERE place = 'elsewhere'`).run()
    await from('1.2.3.5', 'wrong')
    expect(await from('7.7.7.7')).toBe(1041)
    // Machines change their long address every day.
    expect([await from(desk), await from('2001:db8:1:2:9:8:7:6'), await from(hotel)]).toEqual([0, 0, 0])
    // A known place has a count of its own: seven wrong passwords at the desk lock the desk, while
    // home stays open.
    for (let count = 0; count < 7; count++) await from(desk, 'wrong')
    expect([await from(desk), await from(home)]).toEqual([1041, 0])
    // Both kinds of lock, that of the desk and that of unknown places, end after the half hour.
    clock.pass(31)
    expect([await from(desk), await from('7.7.7.7')]).toEqual([0, 0])
  })

  it('lets only the host take a line up again, not whoever knows the id that pages have', async () => {
    const { office, as, passwordOf } = await startDesk()
    const { secret, sid } = await signIn(office, {
      accountid: 100001,
      name: 'mia',
      password: passwordOf('mia'),
    })
    // The `sid` names the line and the `secret` proves the right to it, so looking up by `sid`
    // finds nothing although the sign-in exists.
    expect(heldSignIn(office, sid)).toBeUndefined()
    expect(heldSignIn(office, secret)).toMatchObject({ sid, agentid: as('mia').id })
  })

  it('lets an agent in by a remembered sign-in, renamed or with a new account of the same name', async () => {
    const { office, as, passwordOf } = await startDesk({ agents: ['mia', 'lena'] })
    const [mia, lena] = [as('mia').id, as('lena').id]
    // Signs in with mia's password throughout; only the name and the remembered id differ. The
    // result is the agent whom the new secret belongs to.
    const enter = async (name: string, operatorid: number) => {
      const request = { accountid: 100001, name, password: passwordOf('mia'), operatorid }
      return heldSignIn(office, (await signIn(office, request)).secret)?.agentid
    }
    // The remembered id wins over the name, even when the name is now a colleague's or nobody's.
    // In the third attempt the id lies beyond both agents, so the name decides.
    expect([await enter('lena', mia), await enter('former', mia), await enter('mia', lena + 1)]).toEqual([
      mia,
      mia,
      mia,
    ])
  })

  it('counts attempts that arrive at the same moment one by one', async () => {
    const desk = await startDesk()
    // All eight start before one has finished. If an attempt read the count before the others had
    // added theirs, more than six would get 1007.
    const attempts = await Promise.allSettled(Array.from({ length: 8 }, () => desk.open('mia', 'wrong')))
    // `allSettled` keeps the order of the calls, so the codes can be compared place by place.
    const codes = attempts.map((attempt) => (attempt as PromiseRejectedResult).reason.code as number)
    expect(codes).toEqual([1007, 1007, 1007, 1007, 1007, 1007, 1041, 1041])
  })

  it('tells the older window, which can do nothing more', async () => {
    const desk = await startDesk()
    // This window is signed in since the desk started; opening another for the same agent is what
    // replaces it.
    const older = desk.as('mia')
    const newer = await desk.open('mia')
    expect(older.last('JSMain.errorConfirm')).toEqual([{ code: 1010 }])
    await expect(older.call('hostMain', 'getSettings')).rejects.toMatchObject({ code: 1010 })
    await expect(newer.call('hostMain', 'getSettings')).resolves.toBeDefined()
  })
})

it('takes everybody offline when the service ends, and tells each window that returns its chosen status', async () => {
  const { office, as } = await startDesk()
  const mia = as('mia')
  await mia.call('hostMain', 'changeStatus', 2, 2)
  const endService = followPresence(office)
  // Ending the service changes the shown status to 0, but the status chosen before, 2 with reason
  // 2, has to outlast it.
  endService()
  expect(operatorInfo(office, mia.id)).toMatchObject({ status: 0, leavestatus: 0 })
  // After a short break there is nothing to restore, but the window has shown itself offline.
  for (const _break of ['long', 'short']) {
    // Emptied in each round, or the push of the first round would satisfy the check in the second.
    mia.pushes.length = 0
    connectionBack(office, mia.id)
    expect(mia.last('JSMain.setLoginStatus')).toEqual([{ status: 2, leavestatus: 2 }])
  }
})

it('takes an agent offline whose windows all lost their connection, unless one is back in time', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const { office, clock } = desk
  const mia = desk.as('mia')
  const deliver = () => {}
  const status = () => operatorInfo(office, mia.id).status
  office.hub.connect(mia.sid, mia.id, deliver)
  // The loss is dated by `elapsed`, which setting back the time of day does not change.
  office.hub.disconnect(mia.sid, deliver, clock.elapsed())
  await desk.pass(0)
  expect(status()).toBe(1)
  // Back before the minute is over, which calls off going offline. The second loss below has no
  // such return, and the same minute then ends with status 0.
  office.hub.resume(mia.sid, mia.id, deliver, 0)
  await desk.pass(1)
  expect(status()).toBe(1)
  office.hub.disconnect(mia.sid, deliver, clock.elapsed())
  await desk.pass(1)
  expect(status()).toBe(0)
})

// Both ways of ending have to leave behind who was present, since the next start waits for just
// those agents.
it.each([true, false])('awaits agents after a start who were there before (it died: %s)', async (died) => {
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  await desk.restart({ died })
  // Gives a question to ask again later, not an answer: it stays true until the last of the two
  // has found her line.
  const areMissing = awaitAgents(desk.office)
  desk.as('mia').findLine()
  expect(areMissing()).toBe(true)
  desk.as('lena').findLine()
  expect(areMissing()).toBe(false)
  await desk.restart({ died })
  const areStillMissing = awaitAgents(desk.office)
  // Nobody returns this time. The wait has an end of its own, or one agent who stays away would
  // keep it going for good.
  desk.clock.pass(3)
  expect(areStillMissing()).toBe(false)
})

it('counts agents as present until their service died, and again from its next start if they return', async () => {
  // Only the timers are faked, so the case decides when presence is noted; the hours themselves
  // come from the desk's clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const { office, clock, as } = await startDesk({ agents: ['mia', 'lena'] })
  const begin = clock.now().getTime()
  const hoursOf = (name: string) => {
    const now = clock.now().getTime()
    // `online` is in seconds, so 7200 reads as 2 hours.
    return agentTimes(office.store, { begin, end: now }, now).get(as(name).id)!.online / 3600
  }
  clock.pass(60)
  // Lets the timers run once at the end of the first hour, up to which both agents count as
  // present.
  vi.advanceTimersByTime(30_000)
  // Ten hours in which no timer runs, as when the service is dead. They count for nobody, although
  // nothing recorded an end.
  clock.pass(600)
  // Lena does not return after the break, so she keeps her first hour alone. Mia adds the last 60
  // minutes and comes to 1 + 1 = 2.
  office.hub.closeAgent(as('lena').id)
  // The first start dies at once.
  onTestFinished(followPresence(office))
  onTestFinished(followPresence(office))
  vi.advanceTimersByTime(30_000)
  clock.pass(60)
  expect([hoursOf('mia'), hoursOf('lena')]).toEqual([2, 1])
})

describe('the own account', () => {
  it('reports each status back, with a reason only while away', async () => {
    const mia = (await startDesk()).as('mia')
    await mia.call('hostMain', 'changeStatus', 2, 2)
    expect(mia.last('JSMain.setLoginStatus')).toEqual([{ status: 2, leavestatus: 2 }])
    // The reason 2 is sent along with status 1 on purpose: it comes back as 0, since a reason
    // belongs to being away.
    await mia.call('hostMain', 'changeStatus', 1, 2)
    expect(mia.last('JSMain.setLoginStatus')).toEqual([{ status: 1, leavestatus: 0 }])
  })

  it('changes the login name for everybody, unless it is taken or holds special characters', async () => {
    const desk = await startDesk({ agents: ['mia', 'omar'] })
    const mia = desk.as('mia')
    await expect(mia.call('hostMain', 'changeName', 'omar')).rejects.toMatchObject({ code: 1022 })
    await expect(mia.call('hostMain', 'changeName', 'a b')).rejects.toMatchObject({ code: 1044 })
    await mia.call('hostMain', 'changeName', 'mia2')
    // Read from omar's window, as the new name has to reach colleagues and not just the agent who
    // changed it.
    const [config] = desk.as('omar').last('JSMain.updateJSConfig') as [
      { OperatorList: { operatorname: string }[] },
    ]
    expect(config.OperatorList.map(({ operatorname }) => operatorname)).toEqual(['mia2', 'omar'])
  })

  it('shows a new picture to colleagues at once, and under the address of each later start', async () => {
    const desk = await startDesk({ agents: ['mia', 'omar'] })
    const mia = desk.as('mia')
    const picture = `${desk.office.address}files/mia.png`
    await desk.operations.call(deskOf(desk.office, mia.sid), 'hostSelf', 'setAvatar', [picture])
    expect(desk.as('omar').last('JSMain.updateJSConfig')).toMatchObject([
      { OperatorList: [{ avatar: picture }, { avatar: '' }] },
    ])
    // The same store under another address, as after a later start. The file's path stays and the
    // address before it changes, so a picture stored with its full old address would fail here.
    const moved = { ...desk.office, address: 'http://127.0.0.1:2/' }
    expect(operatorInfo(moved, mia.id).avatar).toBe('http://127.0.0.1:2/files/mia.png')
  })

  it('stores only own replies that a conversation can read', async () => {
    const mia = (await startDesk()).as('mia')
    const save = (paramname: 'oautoreply' | 'oleavereply', paramvalue: string) =>
      mia.call('hostMain', 'updatePersonalAutoReply', [{ paramname, paramvalue, lng: 'none' }])
    const welcome = '{"enable":1,"content":"hello"}'
    await save('oautoreply', welcome)
    // The first does not parse. The other two do, but hold a value that the form does not take: 2
    // for `enable`, an object for `customs`.
    for (const broken of ['{', '{"enable":2,"content":""}', '{"enable":1,"content":"","customs":{}}']) {
      await expect(save('oautoreply', broken)).rejects.toMatchObject({ code: 1001 })
    }
    // The text that was fine as `oautoreply` is refused here, so each of the two names has a form
    // of its own.
    await expect(save('oleavereply', welcome)).rejects.toMatchObject({ code: 1001 })
    // The refused texts left no trace: the first welcome still stands, and the other reply is
    // empty.
    await expect(mia.call('hostMain', 'loadPersonalAutoReply')).resolves.toEqual({
      oautoreply: welcome,
      oleavereply: '',
    })
  })

  it('takes a new password only with the old one and by the rule', async () => {
    const desk = await startDesk()
    const mia = desk.as('mia')
    const old = desk.passwordOf('mia')
    await expect(mia.call('hostMain', 'changePassword', 'wrong', 'abcd-1234')).rejects.toMatchObject({
      code: 1007,
    })
    // The old password is right here, so 1001 is about the new one, which differs from the
    // accepted one only by the missing dash.
    await expect(mia.call('hostMain', 'changePassword', old, 'abcd1234')).rejects.toMatchObject({
      code: 1001,
    })
    await mia.call('hostMain', 'changePassword', old, 'abcd-1234')
    // Both are tried, as a change that merely added the new password would leave the old one
    // working.
    await expect(desk.open('mia', old)).rejects.toMatchObject({ code: 1007 })
    await expect(desk.open('mia', 'abcd-1234')).resolves.toBeDefined()
  })

  it('pushes quick-reply and typing habits as numbers', async () => {
    const mia = (await startDesk()).as('mia')
    await mia.call('hostMain', 'saveSettings', { fastReplyDbClickSend: '1' })
    expect(mia.last('JSMain.updateUserSetting')?.[0]).toMatchObject({ fastReplyDbClickSend: 1 })
    // The stored setting stays text; only the push turns '1' into 1.
    await expect(mia.call('hostMain', 'getSettings')).resolves.toMatchObject({ fastReplyDbClickSend: '1' })
  })
})
