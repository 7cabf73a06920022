import type { SettingList } from '@/contract/pushes'
import type { SettingName } from '@/contract/settings'
import type { Desk } from '../office'

type Page = 'JSSettings' | 'JSChannels' | 'JSAIRobot' | 'JSAutoMation' | 'JSInteraction'

const telling =
  (page: Page) =>
  (desk: Desk, list: SettingList): void => {
    const { hub, agent, changes } = desk
    changes.note(desk, list)
    hub.toAgents((id) => id !== agent.id, `${page}.listChanged`, list)
  }

/**
 * Lets the others who have the list open see what the agent changed. Called within the change: it is refused where a colleague
 * was faster, and the page joins both.
 */
export const tellChanged = telling('JSSettings')
/** The same for a list on the pages of a channel's account. */
export const tellChannelChanged = telling('JSChannels')
/** The same for a list of the AI area. */
export const tellRobotsChanged = telling('JSAIRobot')
export const tellAutomationsChanged = telling('JSAutoMation')
export const tellInteractionChanged = telling('JSInteraction')

/** Lets the others who have settings open see what the agent saved; their page decides where they stand. */
export function tellSaved(
  desk: Desk,
  page: 'JSSettings' | 'JSChannels' | 'JSAIRobot',
  names: SettingName[],
): void {
  const { hub, agent, changes } = desk
  for (const name of names) changes.note(desk, name)
  hub.toAgents((id) => id !== agent.id, `${page}.settingsSaved`, names)
}
