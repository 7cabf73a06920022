import type { SettingList } from '@/contract/pushes'
import type { Desk } from '../office'

/** Lets the others who have the list open see what the agent changed. */
export const tellChanged = ({ hub, agent }: Desk, list: SettingList): void =>
  hub.toAgents((id) => id !== agent.id, 'JSSettings.listChanged', list)

/** The same for a list on the pages of a channel's account. */
export const tellChannelChanged = ({ hub, agent }: Desk, list: SettingList): void =>
  hub.toAgents((id) => id !== agent.id, 'JSChannels.listChanged', list)

/** The same for a list of the AI area. */
export const tellRobotsChanged = ({ hub, agent }: Desk, list: SettingList): void =>
  hub.toAgents((id) => id !== agent.id, 'JSAIRobot.listChanged', list)
