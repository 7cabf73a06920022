import { join } from 'node:path'
import { ServiceClient } from '@/app/service/serviceClient'
import { hashPassword } from '@/cloud/company/agents/passwords'
import { startProgram, type RunningProgram } from '@/test/support/program'
import { beginChat, openAt } from './liveCompany'

const CHATS_OF_AGENT = 50
const PASSWORD = 'Bench-2027'

const STAFF = `
  INSERT INTO agents (operatorname, password, roleid, groupid, groupids, createtime, status, maxreception)
  SELECT 'agent' || value, ?, roleid, groupid, groupids, createtime, 1, ${CHATS_OF_AGENT}
  FROM (SELECT * FROM agents LIMIT 1), json_each(?)`

interface Team {
  program: RunningProgram
  /** Let visitors' pages go on with their conversations. */
  tokens: string[]
  desks: ServiceClient[]
}

/** The program with agents at desks of their own, each with 50 conversations. */
export async function startTeam(
  agents: number,
  onPush: (desk: ServiceClient, entryPoint: string, args: unknown[]) => void,
): Promise<Team> {
  const program = await startProgram('--empty')
  await program.end()
  const names = Array.from({ length: agents }, (_, place) => place + 1)
  const hash = await hashPassword(PASSWORD)
  const service = openAt(join(program.folder, 'service'))
  const { store } = service.office
  const tokens = store.write(() => {
    store.statement('UPDATE agents SET maxreception = 0').run()
    store.statement(STAFF).run(hash, JSON.stringify(names))
    return Array.from(
      { length: agents * CHATS_OF_AGENT },
      (_, place) => beginChat(service, `Visitor ${place + 1}`).token,
    )
  })
  service.close()
  await program.start('--proxy')
  const { accountid } = program.agents[0]!
  const desks = await Promise.all(
    names.map(async (name) => {
      const desk: ServiceClient = new ServiceClient({
        address: new URL('/', program.visitor).href,
        onPush: (entryPoint, args) => onPush(desk, entryPoint, args),
        onConnection: () => undefined,
        onEnded: () => undefined,
      })
      await desk.signIn({ accountid: Number(accountid), name: `agent${name}`, password: PASSWORD })
      await desk.call('hostMain', 'ready', [{}])
      return desk
    }),
  )
  return { program, tokens, desks }
}
