/*
 * Answers the calls by which agents list, bind, change and unbind WeChat mini programs. Each
 * answer hands the work to the shared account functions with the kind wxopen. An account gets in
 * either by hand with its appid and secret, or through a consent page opened for the agent.
 */
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { accountOf, changeAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { offeredAccounts } from '@/cloud/channels/accounts/pages'
import { askPlatform } from '@/cloud/channels/platformStandIn/accounts'
import { consentPage, newConsent } from '@/cloud/channels/platformStandIn/consents'
import { bindByHand, listOf, toListed } from '../weChatAccounts/binding'

const { wxopen } = accessway

/** Mini programs of WeChat: their users reach the agents. */
export const miniPrograms: Area = {
  answers: [
    answers('hostWeapp', {
      weappGetList: listOf(wxopen),
      weappThirdAuth: ({ store }) => offeredAccounts(store, wxopen),
      weappAuthUrl: (desk) => consentPage(desk, newConsent(desk, desk.agent.id, wxopen)),
      // The username has no place among the common fields and goes into the details. The account
      // is read back after binding, so the answer shows what was stored.
      weappBind(desk, { username, ...typed }) {
        bindByHand(desk, { ...typed, details: { username } })
        return toListed(desk, accountOf(desk.store, wxopen, typed.appid)!)
      },
      updateWeapp(desk, { appid, appsecret }) {
        if (!accountOf(desk.store, wxopen, appid)) throw new ServiceError('appid_error')
        // The platform is asked about the new secret before the old one is replaced; if that
        // throws, the stored secret stays as it was.
        askPlatform(desk.store, wxopen, appid, appsecret)
        changeAccount(desk, wxopen, appid, { secrets: { appsecret } })
      },
      unbindWeapp: (desk, { appid }) => unbindAccount(desk, desk.agent.id, wxopen, appid),
    }),
  ],
}
