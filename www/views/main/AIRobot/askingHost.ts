import type { Hosts } from '@/contract/hosts'
import type { PageAnswer } from '@/contract/operation'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'

type HostRobot = Hosts['hostRobot']
type Request<Operation> = Operation extends { types?: { args: [infer Taken] } } ? Taken : never

/**
 * Notifications of `hostRobot` whose answers come to the members of the page's object that are named after them:
 * `const ask = askingHost('JSFAQ', ['addFAQ'], { exportSuccess })`, then `const { code } = await ask.addFAQ(entry)`.
 */
export function askingHost<const Name extends keyof HostRobot & string>(
  page: `JS${string}`,
  names: readonly Name[],
  members: object = {},
): {
  [Operation in Name]: (request: Request<HostRobot[Operation]>) => Promise<PageAnswer<HostRobot[Operation]>>
} {
  const asked = names.map((name) => {
    const answers = answersInTurn<unknown>()
    const send = api.send as (object: string, operation: string, ...args: unknown[]) => void
    const ask = (request: unknown) =>
      answers.after(() => send('hostRobot', name, request, `${page}.${name}Callback`))
    return { name, ask, arrive: answers.arrive }
  })
  publish(page, {
    ...Object.fromEntries(asked.map(({ name, arrive }) => [`${name}Callback`, arrive])),
    ...members,
  })
  return Object.fromEntries(asked.map(({ name, ask }) => [name, ask])) as never
}
