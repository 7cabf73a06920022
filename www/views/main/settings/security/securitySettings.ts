import type { SecuritySettings } from '@/contract/hosts/hostSecurity'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

/** The settings of a page about security; what the host answers goes to `arrive`, published under `entryPoint`. */
export function securitySettings(entryPoint: `JS${string}.${string}`) {
  const loaded = answersInTurn<SecuritySettings | undefined>()
  return {
    arrive: (code: number, data: SecuritySettings | null): void =>
      loaded.arrive(code === 0 ? (data ?? undefined) : undefined),

    /** `takeRoles` gets the company's roles with each answer. */
    use: (takeRoles: (roles: SecuritySettings['roles']) => void = () => {}) =>
      useNamedSettings({
        async read(wanted) {
          const answer = await loaded.after(() =>
            api.send('hostSecurity', 'securityReady', wanted, entryPoint),
          )
          if (answer) takeRoles(answer.roles)
          return answer?.params
        },
        save: async (record) =>
          (await api.invoke('hostSecurity', 'saveSettingWith', record as never)).code === 0,
      }),
  }
}
