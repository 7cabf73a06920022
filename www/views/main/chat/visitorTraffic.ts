import type { Session } from '@/contract/session'

interface VisitorList {
  syncSession(sessions: readonly Session[]): void
  dropSessions(visitorids: readonly string[]): void
}

/** The list of who is on the company's pages: once its screen was opened in this window, it follows the workbench. */
export const visitorTraffic = (): VisitorList | undefined =>
  (globalThis as { JSVisitorTraffic?: VisitorList }).JSVisitorTraffic
