import { accessway } from '@/contract/enums'
import { agent, robot } from '@/cloud/conversations/chat/acts/by'
import { assignRobot } from '@/cloud/conversations/chat/acts/assign'
import { endChat } from '@/cloud/conversations/chat/acts/end'
import { say } from '@/cloud/conversations/chat/acts/say'
import { inviteScore } from '@/cloud/conversations/chat/acts/score'
import { transfer } from '@/cloud/conversations/chat/acts/transfer'
import { contentText } from '@/cloud/conversations/chat/messages/messages'
import { visitorLeaves, visitorRates } from '@/cloud/conversations/chat/visitorActions'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { changeCustomer } from '@/cloud/crm/customers/records'
import { catchUp } from '@/cloud/insights/history/enter'
import { startDesk, type Plan } from './startDesk'
import { addTrack } from '@/cloud/visitor/arrival'
import { addVisitor, openWindows, write } from './visitors'

export const at = (text: string) => new Date(text).getTime()
export const day = { begin: at('2026-03-02T00:00:00'), end: at('2026-03-03T00:00:00') }
export const shop = 'https://shop.example/'

/** A day of two agents, an AI employee and four visitors that can be counted by hand. */
export async function playDay(agents: Plan['agents'] = ['mia', 'leo']) {
  const desk = await startDesk({ agents })
  const { office, clock } = desk
  const [mia, leo] = [desk.as('mia').id, desk.as('leo').id]
  await openWindows(desk)
  // Who is busy gets only what somebody hands over.
  await desk.as('leo').call('hostMain', 'changeStatus', 3, 0)
  const live = (visitorid: string) => office.chat.live.get(visitorid)!
  const answer = (visitorid: string, by = agent(mia)) =>
    say(office, live(visitorid), by, { contenttype: 0, content: contentText('txt', { content: 'hello' }) })
  const ask = (visitorid: string) => write(desk, visitorid, 'hi')
  const seconds = (count: number) => clock.pass(count / 60)
  const look = (visitorid: string, page: string) =>
    addTrack(office, live(visitorid), { url: shop + page, title: page, referrer: shop })
  const end = (visitorid: string) => endChat(office, live(visitorid), 'visitorendchat', {}, { isGone: true })

  // Omar comes from a search on his phone and is answered after 20 and 40 seconds, rates that and comes again.
  addVisitor(desk, 'omar', {
    country: '中国',
    province: '广东省',
    city: '深圳市',
    useragent: 'iPhone Mobile',
  })
  beginVisit(office, 'omar', {
    pageurl: `${shop}sofa`,
    pagerefer: 'https://www.bing.com/search?q=sofa',
    chatpage: `${shop}prices`,
  })
  look('omar', 'sofa')
  look('omar', 'prices')
  ask('omar')
  seconds(20)
  answer('omar')
  ask('omar')
  seconds(40)
  answer('omar')
  inviteScore(office, live('omar'), agent(mia))
  visitorRates(office, 'omar', { score: 1, tags: ['Quick'], remark: '' }, 'r1')
  endChat(office, live('omar'), 'visitorendchat', {}, { isGone: false })
  ask('omar')
  seconds(120)
  // Mia hands it on in silence; Leo answers and learns how to reach Omar.
  transfer(office, live('omar'), agent(mia), agent(leo))
  seconds(70)
  answer('omar', agent(leo))
  changeCustomer(office, agent(leo), { visitorid: 'omar', fields: { phone: '13800000000' } })
  end('omar')

  // Anna comes by a link and waits in vain, an hour later.
  clock.pass(60)
  addVisitor(desk, 'anna', { country: '日本' })
  beginVisit(office, 'anna', { pageurl: `${shop}sofa`, pagerefer: 'https://blog.example/post' })
  look('anna', 'sofa')
  ask('anna')
  end('anna')
  // Bo only looks around. An AI employee is enough for Cleo, who writes on another channel.
  addVisitor(desk, 'bo', { country: '中国' })
  beginVisit(office, 'bo', { pageurl: `${shop}lamp`, pagerefer: `${shop}sofa`, chatpage: `${shop}lamp` })
  look('bo', 'lamp')
  visitorLeaves(office, 'bo')
  addVisitor(desk, 'cleo', { accessway: accessway.line, appid: 'line-1', appname: 'Shop' })
  const cleo = beginVisit(office, 'cleo')
  assignRobot(office, cleo, 7)
  write(desk, 'cleo', 'open today?')
  answer('cleo', robot(7))
  end('cleo')
  // What colleagues write to each other is no conversation of the company's.
  await desk.as('mia').call('hostChat', 'openColleagueChat', { oid: leo })
  while (catchUp(office));
  return { desk, store: office.store, mia, leo }
}
