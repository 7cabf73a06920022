/*
 * Takes the host's answer about the company, fills the two edit blocks `info` and `card` from it,
 * and then passes it to `answered`, where `askStored` waits for it.
 */
import type { CodeAndData } from '@/contract/answers'
import type { CompanyPageData } from '@/contract/company'
import type { PushedTo } from '@/contract/pushes'
import { Settings_Company_MultiLang } from '@/www/i18n/main/settings/account/company'
import { publish } from '@/www/common/requests/api'
import { showErrorTip } from '@/www/shared/prompts'
import { fillCard, uploadAvatar } from './card'
import { info } from './info'
import { answered, joinedCompany } from './stored'

export const loadCompany = joinedCompany.read

/** The page that tells who the company is, as the host calls it by name. */
export const JSCompany = publish('JSCompany', {
  initCallback(answer: CodeAndData<CompanyPageData>): void {
    if (answer.code === 0) {
      info.load(answer.data.accountitem)
      fillCard(answer.data.enterprisescard)
    }
    // Runs after a refusal too, or whoever waits would get no answer. After a success the blocks
    // are filled first, so the waiting save finds them up to date.
    answered.arrive(answer)
  },
  showErrorTip: (limit: string): void =>
    showErrorTip(Settings_Company_MultiLang.getLngStr('string32', limit)),
  uploadAvatar,
}) satisfies PushedTo<'JSCompany'>
