import { JSConfig } from './config'

/** Whether the signed-in agent's role holds a permission code. It hides what the service would refuse. */
export const checkPermissions = (code: string): boolean =>
  `,${JSConfig.RolePermissions ?? ''},`.includes(`,${code},`)
