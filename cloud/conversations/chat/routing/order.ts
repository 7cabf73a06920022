/**
 * The way of every new conversation. Its places are asked from the top down until one has an answer; subjects put their
 * steps at them with `routing` of their area. Several steps at one place are asked in the order of `cloud/areas.ts`.
 *
 * Whether a visitor who hasn't written yet gets a conversation at all is decided before, where the page is opened.
 */
export const routingOrder = {
  /** Who may not write: blocked visitors, addresses, regions, browsers and links. */
  blocked: 'entry',
  /** Where and when nobody may begin: foreign domains, widgets that only answer. */
  closed: 'entry',
  /** An AI employee who takes everybody first. */
  robotFirst: 'entry',
  /** For whom an AI employee has meant a visitor whom it handed over. */
  handedOver: 'agents',
  /** Whom the visitor came for: by a link, a campaign, or the answer given before the chat. */
  wanted: 'agents',
  /** The company's own rules. */
  rules: 'agents',
  /** The agent whom the customer belongs to. */
  owner: 'agents',
  /** Who served the visitor last. */
  lastAgent: 'agents',
  /** Whoever is free. */
  everybody: 'agents',
  /** An AI employee for when no agent is free. */
  robotInstead: 'robots',
  queue: 'rest',
  leaveMessage: 'rest',
} as const

export type Place = keyof typeof routingOrder

/**
 * When a place is asked: `entry` only as a conversation begins or goes on after a break, not when it is handed over; `robots`
 * not when an AI employee hands it over; `agents` also for those who wait, again and again.
 */
export type PlaceKind = (typeof routingOrder)[Place]
