/** How many colours there are for agents without a picture; `AgentAvatar.vue` has them. */
export const AGENT_TINTS = 8

/** The colour of an agent, by the login name, so that it is the same wherever other names are shown. */
export function agentTint(name: string): number {
  const sum = [...name].reduce((total, letter) => total * 31 + letter.codePointAt(0)!, 7)
  return Math.abs(sum) % AGENT_TINTS
}
