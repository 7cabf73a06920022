import type { SettingList } from '@/contract/pushes'
import type { SettingName } from '@/contract/settings'
import type { Desk } from '../office'

type Page = 'JSSettings' | 'JSChannels' | 'JSAIRobot' | 'JSAutoMation' | 'JSInteraction'

const telling =
  (page: Page) =>
  ({ hub, agent }: Desk, list: SettingList): void =>
    hub.toAgents((id) => id !== agent.id, `${page}.listChanged`, list)

/** Lets the others who have the list open see what the agent changed. */
export const tellChanged = telling('JSSettings')
/** The same for a list on the pages of a channel's account. */
export const tellChannelChanged = telling('JSChannels')
/** The same for a list of the AI area. */
export const tellRobotsChanged = telling('JSAIRobot')
export const tellAutomationsChanged = telling('JSAutoMation')
export const tellInteractionChanged = telling('JSInteraction')

/** Lets the others who have settings open see what the agent saved; their page decides where they stand. */
export const tellSaved = (
  { hub, agent }: Desk,
  page: 'JSSettings' | 'JSChannels' | 'JSAIRobot',
  names: SettingName[],
): void => hub.toAgents((id) => id !== agent.id, `${page}.settingsSaved`, names)
