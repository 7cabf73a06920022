import type { AccountEvents } from '@/cloud/company/agents/events'
import type { AnsweringEvents } from '@/cloud/robots/answering/events'
import type { CampaignEvents } from '@/cloud/conversations/campaigns/events'
import type { ChannelEvents } from '@/cloud/channels/accounts/events'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { CompanyEvents } from '@/cloud/company/profile/events'
import type { CustomerEvents } from '@/cloud/crm/customers/events'
import type { Log, Office } from './office'
import type { OfficialMenuEvents } from '@/cloud/platforms/officialMenus/events'
import type { RobotEvents } from '@/cloud/robots/aiEmployees/events'
import type { SettingEvents } from '@/cloud/ground/settings/events'
import type { Store } from '@/cloud/ground/store/store'
import type { TagEvents } from '@/cloud/conversations/tags/events'
import type { WidgetEvents } from '@/cloud/conversations/widgets/events'

/** Everything that subjects tell each other of; each declares its own. */
export interface EventTypes
  extends
    AccountEvents,
    AnsweringEvents,
    CampaignEvents,
    ChannelEvents,
    ChatEvents,
    CompanyEvents,
    CustomerEvents,
    OfficialMenuEvents,
    RobotEvents,
    SettingEvents,
    TagEvents,
    WidgetEvents {}

type Hearing<Name extends keyof EventTypes> = (event: EventTypes[Name]) => void

/** Functions by the event that they want to hear of. */
export type Listeners = {
  [Name in keyof EventTypes]?: (office: Office, event: EventTypes[Name]) => void
}

/**
 * Brings events from the subject where something happens to those that want to know. Listeners hear of it once it is
 * stored, one event after the other; recorders write down what it leads to while it is being stored. A failure of
 * either is logged and concerns nobody else.
 */
export class Events {
  private readonly listeners = new Map<string, Hearing<never>[]>()
  private readonly recorders = new Map<string, Hearing<never>[]>()
  private readonly happened: (() => void)[] = []
  private isOpen = true

  constructor(
    private readonly store: Store,
    private readonly log: Log,
  ) {}

  on<Name extends keyof EventTypes>(name: Name, listener: Hearing<Name>): void {
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener])
  }

  /** Adds what an area listens to and records. */
  join(office: Office, hears: Listeners = {}, records: Listeners = {}): void {
    for (const [given, hearings] of [
      [hears, this.listeners],
      [records, this.recorders],
    ] as const) {
      for (const [name, act] of Object.entries(given) as [string, (office: Office, event: never) => void][]) {
        hearings.set(name, [...(hearings.get(name) ?? []), (event) => act(office, event)])
      }
    }
  }

  /** Call it within the change that makes it happen. */
  tell<Name extends keyof EventTypes>(name: Name, event: EventTypes[Name]): void {
    if (!this.isOpen) return
    for (const record of this.recorders.get(name) ?? []) {
      const error = this.store.attempt(() => record(event as never))
      if (error) this.log.error(`recording "${name}"`, error)
    }
    if (!this.listeners.has(name)) return
    this.store.afterCommit(() => {
      // Whoever made it happen has the answer before anything else follows from it.
      if (this.happened.push(() => this.spread(name, event)) === 1) queueMicrotask(() => this.flush())
    })
  }

  /** What happens as the service stops, such as agents going offline, has no consequences. */
  close(): void {
    this.isOpen = false
  }

  private flush(): void {
    for (const next of this.happened) if (this.isOpen) next()
    this.happened.length = 0
  }

  private spread(name: string, event: unknown): void {
    for (const listener of this.listeners.get(name) ?? []) {
      try {
        listener(event as never)
      } catch (error) {
        this.log.error(`hearing of "${name}"`, error)
      }
    }
  }
}
