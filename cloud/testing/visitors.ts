import { accessway, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { SyncPayload } from '@/contract/session'
import type { VisitorTable } from '@/cloud/conversations/chat/schema'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { forgetRules } from '@/cloud/conversations/sensitiveWords/filter'
import { saveSetting } from '@/cloud/ground/settings/records'
import type { startDesk, TestAgent } from './startDesk'

type TestDesk = Awaited<ReturnType<typeof startDesk>>

let number = 0

/** A visitor, of the web channel unless told otherwise, known but not yet there. */
export function addVisitor(
  { office: { store } }: Pick<TestDesk, 'office'>,
  visitorid: string,
  facts: Partial<VisitorTable> = {},
) {
  const row = { visitorid, accessway: accessway.web, nickname: visitorid, ...facts }
  store.run(store.query.insertInto('visitors').values(row as VisitorTable))
}

export const write = (
  { office }: Pick<TestDesk, 'office'>,
  visitorid: string,
  text: string,
  clientmsgid = `c${++number}`,
): Message =>
  visitorWrites(office, visitorid, {
    contenttype: 0,
    content: JSON.stringify({ content: text }),
    clientmsgid,
  })

/** A text as an agent's window hands it over. */
export const outgoing = (
  visitorid: string,
  text: string,
  clientmsgid = `a${++number}`,
  extra: object = {},
) => ({
  msgid: clientmsgid,
  clientmsgid,
  msgtype: msgType.operatormsg,
  contenttype: 0 as const,
  content: JSON.stringify({ content: text, extra: JSON.stringify(extra) }),
  createtime: 0,
  visitorid,
})

/** Makes a word one that agents may not write to visitors. */
export function forbid({ office: { store } }: TestDesk, word: string): void {
  const rule = { kind: 1, ruletype: 0, word: JSON.stringify([word]), accessway: '[]', updatetime: 0 }
  store.run(store.query.insertInto('sensitive_rules').values(rule))
  forgetRules(store)
  saveSetting(store, 'sensoenable', 1)
}

/** Opens the main window of every agent, so that it follows the conversations. */
export async function openWindows({ agents }: TestDesk): Promise<void> {
  for (const agent of agents) await agent.call('hostMain', 'ready', {})
}

/** The newest changes that a window was told of. */
export async function synced(agent: TestAgent): Promise<SyncPayload> {
  await Promise.resolve()
  return agent.last('JSChat.syncData')?.[0] as SyncPayload
}
