import { once } from 'node:events'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { WebSocket } from 'ws'
import { accessway, msgType } from '@/contract/enums'
import { permissionCodes } from '@/contract/permissions'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { addMessage } from '@/cloud/conversations/chat/messages/messages'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { foundCompany } from '@/cloud/sample/company'
import { openService, type Service } from '@/cloud/service'
import { addVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { startProgram, type RunningProgram } from '@/test/support/program'

const lines = [
  '你好，这款沙发有现货吗？',
  'How long does delivery take?',
  '好的，谢谢',
  '请问可以开发票吗？我的订单昨天已经付款了',
]

const text = (content: string) => ({ contenttype: 0, content: JSON.stringify({ content }) })

/** A service on a data folder, filled with what a measurement needs before the program starts on it. */
export const openAt = (folder: string): Service => openService({ folder, address: 'http://127.0.0.1:1/' })

/** A company with one agent, who takes everybody. */
export async function foundWithOne({ office }: Service): Promise<void> {
  await foundCompany(office, {
    accountid: 1,
    name: 'bench',
    groups: ['one'],
    roles: [{ rolename: 'all', isadmin: 1, permissions: permissionCodes.join(',') }],
    staff: [{ name: 'mia', role: 0, groups: [0] }],
  })
  office.store.statement('UPDATE agents SET status = 1, maxreception = 1000').run()
}

const COLLEAGUES = `
  INSERT INTO agents (operatorname, password, roleid, groupid, groupids, createtime, status, maxreception)
  SELECT 'agent' || value, '', roleid, groupid, groupids, createtime, 1, 1000
  FROM agents, json_each('[1, 2, 3, 4, 5, 6, 7, 8, 9]')`

/** Begins a conversation of a new web visitor, with whoever has the fewest. The token lets a visitor's page go on with it. */
export function beginChat({ office }: Service, nickname: string): { session: LiveSession; token: string } {
  const { visitorid, token } = addVisitor(office, { accessway: accessway.web, nickname })
  visitorWrites(office, visitorid, { ...text(lines[0]!), clientmsgid: 'first000' })
  return { session: office.chat.live.get(visitorid)!, token }
}

/** Lets visitor and agent write in turn: `Ann 1.`, `Ann 2.` and so on, so that each text stands in one place only. */
export function talk({ office }: Service, session: LiveSession, count: number): void {
  for (let index = 0; index < count; index++) {
    const isVisitor = index % 2 === 0
    addMessage(office, session, {
      ...text(`${session.nickname} ${index + 1}. ${lines[index % lines.length]}`),
      msgtype: isVisitor ? msgType.visitormsg : msgType.operatormsg,
      sender: isVisitor ? 0 : session.currentoperatorid,
      clientmsgid: `said-${index}`,
    })
  }
}

/** The program with so many live conversations of ten agents, and the tokens of their visitors. */
export async function startLive(
  count: number,
  more?: (service: Service) => void,
): Promise<{ program: RunningProgram; tokens: string[] }> {
  const program = await startProgram('--empty')
  await program.end()
  const service = openAt(join(program.folder, 'service'))
  const { store } = service.office
  const tokens = store.write(() => {
    store.statement(COLLEAGUES).run()
    store.statement('UPDATE agents SET status = 1').run()
    more?.(service)
    const begun = Array.from({ length: count }, (_, index) => {
      const { session, token } = beginChat(service, `Visitor ${index + 1}`)
      talk(service, session, 6)
      return token
    })
    store.statement('UPDATE agents SET status = 0').run()
    return begun
  })
  service.close()
  await program.start('--proxy')
  return { program, tokens }
}

/** Opens a visitor's page, from an address of its own; with a token that of somebody who was there before. */
async function openPage(chat: string, index: number, token?: string) {
  const page = { url: 'https://shop.example/sofa', title: 'Sofa', referrer: '' }
  const socket = new WebSocket(chat.replace('http', 'ws').replace('chat', 'visitors'), {
    headers: { 'X-Forwarded-For': `198.51.${index >> 8}.${index & 255}` },
  })
  const send = (frame: FromVisitorPage) => socket.send(JSON.stringify(frame))
  await once(socket, 'open')
  send({ kind: 'visit', token, lng: 'zh-CN', page, again: !!token })
  await once(socket, 'message')
  return { socket, send }
}

/** Lets the visitors write in turn, so many messages a second in all; each begins with its number. */
export async function letWrite(
  address: string,
  tokens: readonly string[],
  perSecond: number,
  onSent: (number: number) => void = () => undefined,
): Promise<() => void> {
  const pages = await Promise.all(tokens.map((token, index) => openPage(address, index, token)))
  let written = 0
  const run = Date.now()
  const started = performance.now()
  const timer = setInterval(() => {
    while (written < ((performance.now() - started) / 1000) * perSecond) {
      const { send } = pages[written % pages.length]!
      const text = `${written} ${lines[written % lines.length]}`
      onSent(written)
      send({ kind: 'send', clientmsgid: `written-${run}-${written++}`, body: { form: 'txt', text } })
    }
  }, 5)
  return () => {
    clearInterval(timer)
    for (const { socket } of pages) socket.terminate()
  }
}

/** Lets new visitors come, begin a conversation and end it, so many of these changes a second in all. */
export function letCome(address: string, perSecond: number): () => void {
  const opened: WebSocket[] = []
  let come = 0
  const visit = async () => {
    const index = come++
    const { socket, send } = await openPage(address, index)
    opened.push(socket)
    await pause(1_000)
    send({ kind: 'send', clientmsgid: `asked-${index}-0000`, body: { form: 'txt', text: lines[0]! } })
    await pause(1_000)
    send({ kind: 'end' })
  }
  const timer = setInterval(() => void visit(), 3_000 / perSecond)
  return () => {
    clearInterval(timer)
    for (const socket of opened) socket.terminate()
  }
}
