/*
 * Lets agents list, bind and remove LINE accounts, and opens the address to which LINE pushes
 * events. The secret is stored under `appsecret` on binding, and `pushDoor` looks it up by that
 * same name to check signatures, so the two must change together.
 */
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { accountOf, bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { listAccounts } from '@/cloud/channels/accounts/pages'
import { pushDoor } from '../incoming/pushed'
import { isSigned, takePushed } from './pushed'

const { line: kind } = accessway

/** Accounts on LINE: their customers reach the agents. */
export const line: Area = {
  answers: [
    answers('hostLine', {
      'post getpagelist': ({ store }, { appname, ...page }) =>
        listAccounts(store, kind, { ...page, name: appname, ignoresBlanks: true }),
      'post auth'(desk, { appname, appid, appsecret }) {
        // The appid alone decides: binding it again under another name is refused too, until the
        // account is removed.
        if (accountOf(desk.store, kind, appid)) throw new ServiceError('app_is_exist')
        bindAccount(desk, desk.agent.id, { kind, appid, appname, secrets: { appsecret } })
      },
      'post remove': (desk, { appid }) => unbindAccount(desk, desk.agent.id, kind, appid),
    }),
  ],
  routes: pushDoor('/api/line', { kind, secret: 'appsecret', isSigned, take: takePushed }),
}
