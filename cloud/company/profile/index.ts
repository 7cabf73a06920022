/*
 * Lets agents read and change the company's details and its card. Details lie in the `company`
 * table, the card among the settings; one answer gives both, and saving either tells pages that
 * `company` has changed.
 */
import type { CompanyRecord } from '@/contract/company'
import { answers, type Area } from '../../area'
import type { Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { saveSettingRecords } from '@/cloud/ground/settings/forPages'
import { readableText } from '@/cloud/ground/settings/records'

/**
 * Pages call the name `company`, hence the alias. A row has to exist, as the answer is taken
 * without a check.
 */
const companyRecord = ({ store }: Office): CompanyRecord =>
  store.first(
    store.query
      .selectFrom('company')
      .select(['name as company', 'industry', 'country', 'province', 'city', 'contact', 'mobile']),
  )!

const companyOperations = answers('hostEnterprise', {
  enterpriseReady: (desk) => ({
    accountitem: companyRecord(desk),
    enterprisescard: readableText(desk.store, 'enterprisescard') ?? '{}',
  }),
  enterpriseUpdateEnterpriseInfo(desk, { company: name, ...details }) {
    const { store } = desk
    // Stored before the event is told, so that whoever listens reads the new name.
    store.run(store.query.updateTable('company').set({ name, ...details }))
    tellChanged(desk, 'company')
    desk.events.tell('companyChanged', {})
  },
  // No `companyChanged` here, since the card leaves the company's row and its name untouched.
  saveEnterprisecard(desk, record) {
    saveSettingRecords(desk, [record])
    tellChanged(desk, 'company')
  },
})

/** What the company tells of itself. Its card is shown to visitors by `cloud/visitor/`. */
export const company: Area = { answers: [companyOperations] }
