import { z } from 'zod'
import { numeric, text } from './schemas'

export type BotKind = 1 | 2 | 3

/** A robot of a group chat to which the service pushes notices. */
export interface GroupBot {
  id: number
  /** 1 DingTalk, 2 WeCom, 3 Feishu. */
  channeltype: BotKind
  name: string
  /** The address of its webhook, with a mask in place of its token. */
  url: string
  /** Signs what is pushed, masked; empty for WeCom. */
  secret: string
  extra: string
}

export const newGroupBot = z.object({
  name: text(50, 1),
  url: text(200, 1),
  secret: text(200),
  channeltype: numeric.pipe(z.literal([1, 2, 3])),
})

interface Provider {
  key: 'dingding' | 'qiwei' | 'feishu'
  /** Stands between the provider's own address and the token. */
  path: string
  /** None where nothing is signed. */
  secret?: RegExp
}

export const providers: Record<BotKind, Provider> = {
  1: { key: 'dingding', path: '/robot/send?access_token=', secret: /^SEC[A-Za-z0-9]+$/ },
  2: { key: 'qiwei', path: '/cgi-bin/webhook/send?key=' },
  3: { key: 'feishu', path: '/open-apis/bot/v2/hook/', secret: /^[\w-]+$/ },
}

/** Where the providers take what is pushed, by their keys. */
export type WebhookAddresses = Record<Provider['key'], string>

/** What stands before the token in the address of such a webhook. */
export const webhookStart = (kind: BotKind, addresses: WebhookAddresses): string =>
  addresses[providers[kind].key] + providers[kind].path

export const isToken = (text: string): boolean => /^[\w-]+$/.test(text)

/** Whether the text is the whole address of a webhook. */
export function isWebhook(url: string, kind: BotKind, addresses: WebhookAddresses): boolean {
  const start = webhookStart(kind, addresses)
  return url.startsWith(start) && isToken(url.slice(start.length))
}

export const isSigningSecret = (text: string, kind: BotKind): boolean =>
  providers[kind].secret?.test(text) ?? text === ''
