export interface AccountEvents {
  /** An agent is there, away or gone: `status` is one of `operatorStatus`. */
  statusChanged: { agentid: number; before: number; status: number }
  /** The agent may do or see something else than before: by the role, its rights, or the group. */
  rightsChanged: { agentid: number }
  /** Visitors see another name or picture of an agent, or of an AI employee. */
  staffChanged: { id: number; isRobot: boolean }
  /** The agent was deleted. */
  agentLeft: { agentid: number }
}
