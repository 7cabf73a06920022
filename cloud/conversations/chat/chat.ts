import type { Clock } from '@/cloud/ground/clock'
import type { Hub } from '@/cloud/ground/hub'
import type { Store } from '@/cloud/ground/store/store'
import { LiveSessions } from './liveSessions'
import type { RoutingSteps } from './routing/step'
import { Sync } from './sync'

/** What the parts of the service that deal with live conversations share. */
export class Chat {
  readonly live: LiveSessions
  readonly sync: Sync

  constructor(
    store: Store,
    hub: Hub,
    clock: Clock,
    /** What each subject says of who serves whom. */
    readonly routing: readonly RoutingSteps[],
  ) {
    this.live = new LiveSessions(store, clock)
    this.sync = new Sync(store, hub, this.live)
    hub.closeListeners.push((agentid) => this.sync.unwatch(agentid))
  }
}
