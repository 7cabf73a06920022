/*
 * Joins the conversation code to the service as one `Area`: its migrations, the steps it adds to
 * routing, and the work that runs at the start, in rounds, on messages or when an agent leaves.
 * `replacingAgent` stands here twice, as the job listed in `jobs` and as what `agentLeft` adds for
 * the agent who left.
 */
import type { Area } from '../../area'
import { followAddress } from '@/cloud/ground/files/movedFiles'
import { replacingAgent } from './acts/transfer'
import { toThoseMeant } from './routing/handovers'
import { learnLanguage } from './visitors/hearLanguage'
import { indexMessages } from './messages/messageSearch'
import { dropOutdated } from './outdated'
import { remindOverdue } from './turn/overdue'
import { queueSteps, servingQueue } from './queue'
import { chatMigrations } from './schema'

/** What happens in conversations, whoever does it. Visitors of all channels come in by `visitorActions`. */
export const chat: Area = {
  migrations: chatMigrations,
  // The lists are read from the database as they were stored, so visitors whose day ran out
  // meanwhile can be among them.
  start(office) {
    followAddress(office)
    dropOutdated(office)
  },
  routing: { ...queueSteps, handedOver: toThoseMeant },
  rounds: [
    { name: 'overdue answers', every: 2_000, run: remindOverdue },
    { name: 'queue', every: 2_000, run: servingQueue },
    { name: 'message search', every: 1_000, run: ({ store }) => indexMessages(store) },
    { name: 'outdated visitors', every: 60_000, run: dropOutdated },
  ],
  hears: { message: learnLanguage },
  records: { agentLeft: ({ jobs }, { agentid }) => jobs.add(replacingAgent, agentid) },
  jobs: [replacingAgent],
}
