import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished } from 'vitest'
import type { HostName, Hosts } from '@/contract/hosts'
import type { HandlerArguments, HandlerResult } from '@/contract/operation'
import { permissionCodes } from '@/contract/permissions'
import type { Flag } from '@/contract/sharedConfig'
import { connectionBack } from '@/cloud/company/agents/presence'
import { deskOf, signIn } from '@/cloud/company/agents/signIn'
import type { Area } from '../area'
import { areas } from '../areas'
import type { Log } from '../office'
import type { Deliver } from '@/cloud/ground/hub'
import { foundCompany } from '@/cloud/sample/company'
import { openService } from '../service'

const ACCOUNT = 100001

interface AgentPlan {
  rights?: string[]
  /** Places in `groups`. */
  groups?: number[]
  /** The super administrator. */
  isadmin?: Flag
}

export interface Plan {
  /** Agents by name; without rights of their own they have every one. */
  agents?: Record<string, AgentPlan> | string[]
  groups?: string[]
  now?: string
  /** A subject of the test's own, beside all others. */
  area?: Area
  log?: Log
}

/** One agent's window, as the service sees it. */
export interface TestAgent {
  id: number
  sid: string
  /** Calls an operation as the window does; resolves with its result or rejects with a `ServiceError`. */
  call<H extends HostName, O extends keyof Hosts[H] & string>(
    object: H,
    operation: O,
    ...args: HandlerArguments<Hosts[H][O]>
  ): Promise<HandlerResult<Hosts[H][O]>>
  /** Everything pushed to the window so far. */
  pushes: [entryPoint: string, ...args: unknown[]][]
  /** The arguments of the latest push to an entry point. */
  last(entryPoint: string): unknown[] | undefined
  /** The window's line to the service breaks. */
  loseLine(): void
  /** The window has a line again and hears what it missed; false when the service no longer knows all of it. */
  findLine(): boolean
}

/** Starts the real service on a temporary folder, with the named agents signed in. */
export async function startDesk(plan: Plan = {}) {
  const folders = [mkdtempSync(join(tmpdir(), 'desk-'))]
  const clock = {
    time: new Date(plan.now ?? '2026-03-02T10:00:00'),
    passed: 0,
    now: () => new Date(clock.time),
    elapsed: () => clock.passed,
    /** Lets time pass; only setting `time` is a clock that jumps. */
    pass(minutes: number) {
      clock.time = new Date(clock.time.getTime() + minutes * 60_000)
      clock.passed += minutes * 60_000
    },
  }
  const extra = { areas: [...areas, ...(plan.area ? [plan.area] : [])], log: plan.log }
  const openAgain = () =>
    openService({ folder: folders.at(-1)!, address: 'http://127.0.0.1:1/', clock, ...extra })
  let service = openAgain()
  const close = () => {
    if (!folders.length) return
    service.close()
    for (const folder of folders.splice(0)) rmSync(folder, { recursive: true, force: true })
  }
  onTestFinished(close)

  const agents: Record<string, AgentPlan> = Array.isArray(plan.agents)
    ? Object.fromEntries(plan.agents.map((name) => [name, {}]))
    : (plan.agents ?? { mia: {} })
  const staff = Object.entries(agents)
  const signIns = await foundCompany(service.office, {
    accountid: ACCOUNT,
    name: 'test',
    groups: plan.groups ?? ['service'],
    roles: staff.map(([name, { rights = permissionCodes, isadmin = 0 }]) => ({
      rolename: name,
      isadmin,
      permissions: rights.join(','),
    })),
    staff: staff.map(([name, { groups = [0] }], role) => ({ name, role, groups })),
  })

  const open = async (name: string, password = signIns.find((entry) => entry.name === name)!.password) => {
    const { sid, agentid } = await signIn(service.office, { accountid: ACCOUNT, name, password })
    const pushes: TestAgent['pushes'] = []
    let heard = 0
    const deliver: Deliver = (number, entryPoint, args) => {
      heard = number
      pushes.push([entryPoint, ...args])
    }
    service.office.hub.connect(sid, agentid, deliver)
    const agent: TestAgent = {
      id: agentid,
      sid,
      pushes,
      call: (object, operation, ...args) =>
        service.operations.call(deskOf(service.office, sid), object, operation, args) as never,
      last: (entryPoint) => pushes.findLast(([name]) => name === entryPoint)?.slice(1),
      loseLine: () => service.office.hub.disconnect(sid, deliver, clock.elapsed()),
      findLine() {
        const isWhole = service.office.hub.resume(sid, agentid, deliver, heard)
        connectionBack(service.office, agentid)
        if (!isWhole) service.office.refresh(deskOf(service.office, sid)!)
        return isWhole
      },
    }
    return agent
  }

  const signedIn = new Map<string, TestAgent>()
  for (const [name] of staff) signedIn.set(name, await open(name))
  return {
    get office() {
      return service.office
    },
    get operations() {
      return service.operations
    },
    /** The service starts anew: after it was ended, or after it `died` in the midst of its work. Windows have to find it again. */
    async restart({ died = false } = {}) {
      if (died) {
        const former = folders.at(-1)!
        folders.push(mkdtempSync(join(tmpdir(), 'desk-')))
        cpSync(former, folders.at(-1)!, { recursive: true, filter: (path) => !path.endsWith('-shm') })
      }
      await new Promise(setImmediate) // It still sends its news.
      service.close()
      clock.passed = 0
      service = openAgain()
    },
    /** Ends it before the test does. */
    close,
    /** Lets time pass and the service do all that it then has to. */
    async pass(minutes: number) {
      clock.pass(minutes)
      service.rounds.runDue(service.office)
      await Promise.resolve() // Who hears of it may order jobs.
      await service.office.jobs.settle()
    },
    clock,
    passwordOf: (name: string) => signIns.find((entry) => entry.name === name)!.password,
    /** Signs an agent in once more, as on another machine. */
    open,
    as: (name: string) => signedIn.get(name)!,
    agents: [...signedIn.values()],
  }
}
