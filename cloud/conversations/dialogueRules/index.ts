import type { Area } from '../../area'
import { expectReturn, leaveConversations } from './absence'
import { endSilent } from './silence'

/** What becomes of running conversations by itself. */
export const dialogueRules: Area = {
  rounds: [{ name: 'silent conversations', every: 5_000, run: endSilent }],
  records: { statusChanged: expectReturn },
  jobs: [leaveConversations],
}
