import type { Store } from '@/cloud/ground/store/store'
import { connectedApp, openApp } from '@/cloud/channels/apps/apps'
import { askAt, type Said } from '@/cloud/language/models/asking'
import type { Office } from '../../../office'
import { postJson, RefusedPost } from '@/cloud/ground/postJson'
import { readSetting } from '@/cloud/ground/settings/records'

/** An agent of another company that answers for an AI employee. */
export interface Outside {
  appid: string
  /** 0 its own address, 1 Coze, 2 FastGPT, 3 Dify. */
  kind: number
}

/** The company's own agent is told of it where its address is typed. */
const AGENT_SUCCEEDED = 1000

const LONGEST = 20_000
/** What comes in small pieces is long on its way. */
const MOST_READ = 1024 * 1024

/** The connected agent, and whether it goes first; nothing while it is switched off or its app is gone. */
export function outsideOf(store: Store, robotid: number): { agent: Outside; isFirst: boolean } | undefined {
  const { kind, triggertype, enabled = 1 } = readSetting(store, 'advanced_third', robotid)
  const appid = connectedApp(store, robotid)
  if (kind === undefined || !enabled || !appid) return undefined
  const isThere = store.statement('SELECT 1 FROM installed_apps WHERE appid = ?').get(appid)
  return isThere ? { agent: { appid, kind }, isFirst: triggertype === 1 } : undefined
}

/** What the platform tells when a message is whole, among the events of its stream. */
function wholeMessage(stream: string): string {
  for (const event of stream.split(/\r?\n\r?\n/)) {
    if (!/^event: ?conversation\.message\.completed/m.test(event)) continue
    const data = /^data: ?(.+)$/m.exec(event)?.[1]
    const { type, content = '' } = JSON.parse(data ?? '{}') as { type?: string; content?: string }
    if (type === 'answer') return content
  }
  return ''
}

export interface OutsideAnswer {
  text: string
  /** What the agent calls the conversation, where it remembers what was said there. */
  thread?: string
}

/** Asks the agent; its keys are looked up now. */
export async function askOutside(
  office: Office,
  { appid, kind }: Outside,
  said: Said[],
  signal: AbortSignal,
  thread?: string,
): Promise<OutsideAnswer> {
  const app = openApp(office, appid)
  if (!app) throw new Error('the app is gone')
  const post = (address: string, key: string, body: object) =>
    postJson(address, JSON.stringify(body), {
      headers: key ? { authorization: `Bearer ${key}` } : {},
      longest: LONGEST,
      most: MOST_READ,
      signal,
    })
  const query = said.at(-1)!.content
  if (kind === 0) {
    const answer = await post(app.apiurl ?? '', app.token ?? '', { text: query, messages: said })
    const { code, text = '' } = JSON.parse(answer) as { code?: number | string; text?: string }
    if (Number(code) !== AGENT_SUCCEEDED) throw new Error(`the company's own agent answered ${code}`)
    return { text }
  }
  if (kind === 1) {
    const messages = said.map((one) => ({ ...one, content_type: 'text' }))
    const body = { bot_id: app.bot_id, user_id: 'visitor', stream: true, additional_messages: messages }
    return { text: wholeMessage(await post('https://api.coze.cn/v3/chat', app.access_token ?? '', body)) }
  }
  if (kind === 3) {
    const ask = (conversation_id?: string) =>
      post('https://api.dify.ai/v1/chat-messages', app.apikey ?? '', {
        inputs: {},
        query,
        response_mode: 'blocking',
        user: 'visitor',
        conversation_id,
      })
    const answer = await ask(thread).catch((error: unknown) => {
      const isForgotten = thread !== undefined && error instanceof RefusedPost && error.status === 404
      if (isForgotten) return ask()
      throw error
    })
    const { answer: text = '', conversation_id } = JSON.parse(answer) as {
      answer?: string
      conversation_id?: string
    }
    return { text, thread: conversation_id }
  }
  const place = { url: 'https://api.fastgpt.in/api/v1/', key: app.apikey ?? '', model: 'agent' }
  return { text: await askAt(place, said, signal) }
}
