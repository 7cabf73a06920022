/*
 * Keeps values as JSON in localStorage under keys that begin with the agent's identity. That
 * prefix is worked out anew at each call, so reading, listing and clearing follow the identity of
 * that moment.
 */
import { identity } from './identity'

/**
 * The closing underscore matters to `startsWith`: `m_a_7_1_` doesn't match the keys of operator
 * 12, which begin with `m_a_7_12_`.
 */
const prefix = () =>
  `m_${[identity.service, identity.accountid, identity.operatorid].filter(Boolean).join('_')}_`

const agentKeys = () => Object.keys(localStorage).filter((key) => key.startsWith(prefix()))

/** The agent's own choices on this machine; two agents who share it never see each other's. */
export const storage = {
  set(name: string, value: unknown): boolean {
    try {
      localStorage.setItem(prefix() + name, JSON.stringify(value))
      return true
    } catch (error) {
      console.error('Storage set failed for key', name, error)
      return false
    }
  },

  get<T = unknown>(name: string): T | null {
    try {
      return JSON.parse(localStorage.getItem(prefix() + name) ?? 'null') as T | null
    } catch (error) {
      console.error('Storage get failed for key', name, error)
      return null
    }
  },

  remove: (name: string) => localStorage.removeItem(prefix() + name),
  has: (name: string) => localStorage.getItem(prefix() + name) !== null,
  keys: () => agentKeys().map((key) => key.slice(prefix().length)),
  clear: () => agentKeys().forEach((key) => localStorage.removeItem(key)),
}
