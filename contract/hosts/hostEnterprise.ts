import { codeAndData, uploaded } from '../answers'
import { companyInfoUpdate, savedCard, type CompanyPageData } from '../company'
import { called, sent } from '../operation'
import { flag } from '../schemas'

export const hostEnterprise = {
  enterpriseReady: sent({ callback: 'last', answers: codeAndData<CompanyPageData>(), right: 'k50' }),
  /** Both saves have no answer: the page asks what is stored. */
  enterpriseUpdateEnterpriseInfo: sent({ takes: [companyInfoUpdate], right: 'k50' }),
  saveEnterprisecard: sent({ takes: [savedCard], right: 'k50' }),
  /** Takes `istmp` and `thumb` of other uploads. */
  enterpriseuploadImage: called({ takes: [flag, flag], answers: uploaded(), right: 'k50', byHost: true }),
}
