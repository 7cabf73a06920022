/*
 * Follows visitors on the company's pages as agents see them. The first test fills the office
 * through its helpers and reads the list of visitors as three agents with different rights. The
 * second talks to a listening office as a visitor's chat does, and checks when the page shown for
 * a visitor changes and when it stands still.
 */
import { expect, it } from 'vitest'
import { operatorStatus, visitorStatus } from '@/contract/enums'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, synced, write } from '@/cloud/testing/visitors'
import { visitorLeaves } from '../chat/visitorActions'
import { beginVisit } from '../chat/visitors/visits'

it('lists who is on the company’s pages, whoever came first, and tells when somebody leaves', async () => {
  const desk = await startDesk({
    agents: { mia: {}, omar: { rights: ['k40', 'k41'] }, nora: { rights: [] } },
  })
  // Agents come in the order in which they were set up. Here omar is an agent and lena a visitor.
  const [mia, omar, nora] = desk.agents
  await openWindows(desk)
  await omar!.call('hostMain', 'changeStatus', operatorStatus.leave, 1)
  for (const visitor of ['lena', 'tom', 'ann']) {
    addVisitor(desk, visitor)
    beginVisit(desk.office, visitor)
    await desk.pass(1)
  }
  write(desk, 'lena', 'hello')
  // A conversation between colleagues is no visitor on a page, and must not turn up in the list
  // below.
  await mia!.call('hostChat', 'openColleagueChat', { oid: omar!.id })
  const listed = async (agent = mia!) => {
    const sessions = await agent.call('hostInteraction', 'getSeesionList')
    return sessions.map(({ visitorid, status }) => `${visitorid} ${status}`).join(', ')
  }
  const { visit, chat, leave } = visitorStatus
  expect(await listed()).toBe(`lena ${chat}, tom ${visit}, ann ${visit}`)
  // Who may not see the conversations of others.
  expect(await listed(omar)).toBe('')
  // Without any rights the list itself is refused, while omar may open it and finds it empty.
  await expect(listed(nora)).rejects.toMatchObject({ code: 1013 })

  visitorLeaves(desk.office, 'tom')
  expect((await synced(mia!)).Sessions).toMatchObject([{ visitorid: 'tom', status: leave }])
  // Whoever leaves stays listed with the new status.
  expect(await listed()).toContain(`tom ${leave}`)
})

it('shows on which page of a site somebody is, until they talk', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const address = await listen(desk)
  const { chat, welcome } = await openChat(address)
  // The request for earlier messages follows the page because its answer can be waited for, and by
  // then the page has been taken in.
  const turn = async (url: string) => {
    chat.send({ kind: 'page', page: { url, title: '', referrer: '' } })
    chat.send({ kind: 'earlier', before: 1 })
    await chat.next('earlier')
    return (await synced(desk.agents[0]!)).Sessions
  }
  const shelf = 'https://shop.test/shelf'
  expect(await turn(shelf)).toMatchObject([{ chatpage: shelf }])
  chat.send(written('hello'))
  const { message: first } = await chat.next('message')
  await turn('https://shop.test/cart')
  const page = () => desk.office.chat.live.all()[0]!.chatpage
  // The visitor has moved to the cart during the conversation, and the page from its beginning
  // stays.
  expect(page()).toBe(shelf)

  // What is over stays there, and the next conversation begins where the visitor is by then.
  chat.send({ kind: 'end' })
  // The token brings back the same visitor on a second connection, while `chat` remains the first
  // one.
  await openChat(address, welcome.token)
  await turn('https://shop.test/careers')
  expect(page()).toBe(shelf)
  chat.send(written('hello again'))
  // Passes over older messages and those from the service, until the visitor's own new one has
  // arrived.
  await chat.next('message', ({ message }) => message.side === 'visitor' && message.id > first.id)
  expect(page()).toBe('https://shop.test/careers')
})
