import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { boundAccounts } from './accounts'
import { channelMigrations } from './schema'

/** Whoever sets up what depends on an account may choose among them, without the right to bind any. */
const chosenFrom = ({ store }: Desk, { kind }: { kind: number }) => ({ list: boundAccounts(store, kind) })

export const channels: Area = {
  migrations: channelMigrations,
  answers: [
    answers('hostRobotFlow', { 'get automation:third/list': chosenFrom }),
    answers('hostAutomation', { 'get third/list': chosenFrom }),
  ],
}
