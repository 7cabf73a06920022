import type { SettingList } from '@/contract/pushes'
import type { SettingName } from '@/contract/settings'
import type { Desk } from '../../office'

/**
 * Lets the others who have the list open see what the agent changed. Called within the change: it is refused where a colleague
 * was faster, and the page joins both.
 */
export function tellChanged(desk: Desk, list: SettingList): void {
  const { hub, agent, changes } = desk
  changes.note(desk, list)
  hub.toAgents((id) => id !== agent.id, 'JSMain.listChanged', list)
}

/** The same for settings. */
export function tellSaved(desk: Desk, names: SettingName[]): void {
  const { hub, agent, changes } = desk
  for (const name of names) changes.note(desk, name)
  hub.toAgents((id) => id !== agent.id, 'JSMain.settingsSaved', names)
}
