import { operatorStatus } from '@/contract/enums'
import type { Office } from '../../office'
import { placeOf, placeText } from '@/cloud/ground/place'
import { recordFact } from '.'

/** Keeps a sign-in for the login log. The host is a program on a desktop (0). */
export const recordSignIn = (office: Office, agentid: number, ip: string): void =>
  recordFact(office, 'sign_ins', agentid, {
    status: operatorStatus.online,
    ip,
    iplocation: placeText(placeOf(ip)),
    devicetype: 0,
  })
