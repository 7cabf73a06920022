/*
 * Puts together what the area offers: its migrations and the answers for binding accounts, for
 * cards and for links. Binding takes two steps, the first leaving a pending account and the second
 * completing it with the secret.
 */
import { accessway } from '@/contract/enums'
import { answers, type Area } from '../../area'
import { finishBinding, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { offeredAccounts } from '@/cloud/channels/accounts/pages'
import { askPlatform } from '@/cloud/channels/platformStandIn/accounts'
import { newConsent } from '@/cloud/channels/platformStandIn/consents'
import { bindByHand, listOf } from '../weChatAccounts/binding'
import { cardAnswers } from './cards'
import { linkAnswers } from './links'
import { weChatServiceMigrations } from './schema'

const { wxkefu } = accessway

/** Customer service that enterprises offer on WeChat. */
export const weChatService: Area = {
  migrations: weChatServiceMigrations,
  answers: [
    answers('hostWxKeFu', {
      wxKeFuGet: listOf(wxkefu),
      wxKeFuThirdAuth: ({ store }) => offeredAccounts(store, wxkefu),
      wxKeFuAuthUrl: (desk) => ({ authcode: newConsent(desk, desk.agent.id, wxkefu) }),
      // No secret is passed, so the platform isn't asked yet; the answer holds the keys to enter
      // there.
      wxKeFuBind: (desk, firm) => bindByHand(desk, { ...firm, kind: wxkefu }, { isPending: true }),
      wxKeFuBindSecret(desk, { appid, secret }) {
        // Has to come first: a wrong secret throws here, and the account stays pending for another
        // try.
        askPlatform(desk.store, wxkefu, appid, secret)
        finishBinding(desk, desk.agent.id, wxkefu, appid, { appsecret: secret })
      },
      wxKeFuDel: (desk, { appid }) => unbindAccount(desk, desk.agent.id, wxkefu, appid),
    }),
    cardAnswers,
    linkAnswers,
  ],
}
