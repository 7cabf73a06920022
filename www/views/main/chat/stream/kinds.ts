/*
 * Decides which kind of entry a message becomes, if any, and whether it offers actions.
 */
import { msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { sideOf } from '@/www/shared/messages/side'
import type { OpenSession } from '../openChat'
import type { MessageEntry } from './stream'

const { visitormsg, collectmsg, operatormsg, autoreply, robotmsg, keywordmsg } = msgType

export const kindOf = (session: OpenSession, message: Message): MessageEntry['kind'] | undefined =>
  message.msgtype === msgType.visitorinputting ? 'typing' : sideOf(session, message)

/**
 * Typed as plain numbers so that `includes` takes any `msgtype`, also one outside this list.
 */
const withActions: readonly number[] = [visitormsg, operatormsg, collectmsg, autoreply, robotmsg, keywordmsg]

export const offersActions = ({ msgtype }: Message): boolean => withActions.includes(msgtype)
