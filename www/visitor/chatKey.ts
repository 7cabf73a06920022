/*
 * Hands one chat down Vue's component tree; `useChat` needs an ancestor that provides it.
 */
import { inject, type InjectionKey } from 'vue'
import type { VisitorChat } from './visitorChat'

export const chatKey: InjectionKey<VisitorChat> = Symbol('chat')

export const useChat = (): VisitorChat => inject(chatKey)!
