/*
 * Turns the messages of one socket into sign-ins and operations, and carries answers and pushes
 * back. `readRequest` checks the outer form, `answer` branches on the request's second element,
 * and `tell` returns the result or refusal under the request's number. The handlers share
 * `signedIn`: while it is empty, operations get no desk and a closing socket has nothing to
 * disconnect.
 */
import type { RawData, WebSocket } from 'ws'
import { z } from 'zod'
import { ServiceError } from '@/contract/serviceError'
import {
  signInRequest,
  type Answer,
  type FromService,
  type SignedIn,
  type ToService,
} from '@/contract/serviceLink'
import { connectionBack } from '@/cloud/company/agents/presence'
import { agentName } from '@/cloud/conversations/chat/visitors/names'
import { deskOf, heldSignIn, signIn, signOut, type OpenSignIn } from '@/cloud/company/agents/signIn'
import { timeZone } from '@/cloud/ground/clock'
import { refusalOf } from '@/cloud/ground/disk'
import { sendable } from './frame'
import { readJson } from '@/cloud/ground/gate/json'
import type { Deliver } from '@/cloud/ground/hub'
import type { Office } from './office'
import type { Operations } from './operations'

const resumption = z.tuple([z.string(), z.int()])
const operationName = z.string()

/** Serves the socket of one host window: its sign-in first, then its operations and pushes. */
export function serveAgent(
  socket: WebSocket,
  ip: string,
  office: Office,
  operations: Operations,
  greeted: () => void,
): void {
  let signedIn: OpenSignIn | undefined
  const deliver: Deliver = (number, entryPoint, args) => send(['push', number, entryPoint, ...args])

  // Answers can be ready after the socket has closed; such a frame is dropped without an error.
  const send = (frame: FromService) => {
    if (socket.readyState === socket.OPEN) socket.send(...sendable(frame))
  }

  const state = ({ secret, sid, agentid }: OpenSignIn, stale: boolean): SignedIn => {
    const { accountid } = office.store.first(office.store.query.selectFrom('company').select('accountid'))!
    const name = agentName(office, agentid)
    const now = office.clock.now().getTime()
    const heard = office.hub.heardOn(sid)
    return { secret, sid, accountid, operatorid: agentid, name, now, zone: timeZone(), stale, heard }
  }

  // Does nothing before a sign-in. That is why `signIn` calls it too: if the socket closed during
  // the password check, the close event came while `signedIn` was still empty.
  const lost = () => {
    if (!signedIn) return
    office.hub.disconnect(signedIn.sid, deliver, office.clock.elapsed())
  }

  const answer = async (request: ToService): Promise<unknown> => {
    const [, first, ...rest] = request
    if (first === 'signIn') {
      signedIn = await signIn(office, checked(signInRequest, rest[0]), ip)
      office.hub.connect(signedIn.sid, signedIn.agentid, deliver)
      // The host may be gone since it asked.
      if (socket.readyState !== socket.OPEN) lost()
      return state(signedIn, false)
    }
    if (first === 'resume') {
      const [secret, lastPush] = checked(resumption, rest)
      // A secret that leads to no sign-in empties `signedIn`, so later operations on this socket
      // run without a desk.
      signedIn = heldSignIn(office, secret)
      if (!signedIn) throw new ServiceError('client_sid_error')
      const { sid, agentid } = signedIn
      const isWhole = office.hub.resume(sid, agentid, deliver, lastPush)
      connectionBack(office, agentid)
      // When the hub can't make the line whole, the window gets its configuration and a refresh
      // first and hears last that news was missed. The answer then says `stale`.
      if (!isWhole) {
        const desk = deskOf(office, sid)!
        office.hub.toSid(sid, 'JSMain.updateJSConfig', office.configuration(desk))
        office.refresh(desk)
        office.hub.toSid(sid, 'JSMain.newsMissed')
      }
      return state(signedIn, !isWhole)
    }
    // Looked up for each request rather than kept, so that an ended sign-in or changed rights
    // count from the next request on.
    const desk = signedIn && deskOf(office, signedIn.sid)
    if (first === 'signOut') {
      if (desk) signOut(office, desk.agent.id)
      return null
    }
    const [operation, ...args] = rest
    return operations.call(desk, first, checked(operationName, operation), args)
  }

  socket.on('message', (data: RawData) => {
    const request = readRequest(data)
    if (!request) return socket.close(1003)
    const [number, kind] = request
    // Only host requests of a signed-in window are numbered with the hub. One that `hears` turns
    // down is neither run nor answered here. The sid is fixed on arrival, so the answer belongs to
    // the sign-in that asked, even if `signedIn` changes meanwhile.
    const sid = kind.startsWith('host') ? signedIn?.sid : undefined
    if (sid && !office.hub.hears(sid, number)) return
    const tell = (code: number, result: unknown) => {
      const told: Answer = [number, code, result]
      if (!sid || !office.hub.answer(sid, told)) send(['answer', ...told])
    }
    answer(request).then(
      (result) => {
        // Runs after every successful request while signed in, not just the first, so `greeted`
        // has to bear repeated calls.
        if (signedIn) greeted()
        tell(0, result)
      },
      (error: unknown) => {
        const known = refusalOf(error)
        // An error that `refusalOf` hands back unchanged is a refusal meant for the caller; one
        // that it had to translate is logged.
        if (known !== error) office.log.error(nameOf(request), error)
        tell(known.code, known.details)
      },
    )
  })

  // The ping's payload is the number of a push as text: "41" confirms 41.
  socket.on('ping', (lastPush) => {
    if (signedIn) office.hub.confirm(signedIn.sid, Number(String(lastPush)))
  })

  socket.on('close', lost)
}

function checked<Form extends z.ZodType>(form: Form, given: unknown): z.output<Form> {
  const { data, success } = form.safeParse(given)
  if (!success) throw new ServiceError('param_error')
  return data
}

/** Names only: arguments may hold passwords, sign-ins or what customers wrote. */
const nameOf = ([, first, second]: ToService): string =>
  first.startsWith('host') ? `${first}.${String(second)}` : first

/**
 * Vouches for the first two elements only. Whoever uses the rest must check it, as `checked` does
 * for sign-in, resumption and operation name. Broken JSON gives undefined, which closes the
 * socket.
 */
function readRequest(data: RawData): ToService | undefined {
  try {
    const request: unknown = readJson(String(data))
    const wellFormed =
      Array.isArray(request) && typeof request[0] === 'number' && typeof request[1] === 'string'
    return wellFormed ? (request as ToService) : undefined
  } catch {
    return undefined
  }
}
