import { watch } from 'vue'
import { JSConfig } from './config'

/** Whether the signed-in agent's role holds a permission code. It hides what the service would refuse. */
export const checkPermissions = (code: string): boolean =>
  `,${JSConfig.RolePermissions ?? ''},`.includes(`,${code},`)

/** Reads again what a screen shows when the agent's rights change: the service gives each what they may see. */
export const useChangedRights = (renew: () => void): void => void watch(() => JSConfig.RolePermissions, renew)
