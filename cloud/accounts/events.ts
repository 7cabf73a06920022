export interface AccountEvents {
  /** An agent is there, away or gone: `status` is one of `operatorStatus`. */
  statusChanged: { agentid: number; before: number; status: number }
}
