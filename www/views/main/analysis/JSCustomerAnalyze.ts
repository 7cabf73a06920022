import type { CodeAndFields } from '@/contract/answers'
import type {
  AccountPeople,
  CustomerQuery,
  CustomerReport,
  PeopleReceived,
} from '@/contract/reports/customers'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { getAccesswayName } from '@/www/shared/presentation'
import { keepAccounts } from './accounts'
import { endExport, reportFigures } from './report'

const { getLngStr } = Analysis_MultiLang
const whole = answersInTurn<CodeAndFields<CustomerReport>>()

/** The report on customers, as the host calls it by name. */
publish('JSCustomerAnalyze', { getCustomerDataCallback: whole.arrive, endExport })

/** What the screen shows, anew with each opening. */
export function customerReport() {
  const { shown, by } = reportFigures<CustomerQuery, CustomerReport>()
  const load = by((query) =>
    whole.after(() => api.send('hostStatistic', 'getCustomerData', query)).then(keepAccounts),
  )
  return { shown, load }
}

/** The figures in the order that they have everywhere, each with the text that explains it. */
export const peopleFigures = () =>
  (
    [
      ['chatnum', 'string123', 'string124', 'conversations'],
      ['newvisitor', 'string125', 'string126', 'visitors'],
      ['newcustomer', 'string127', 'string128', 'leads'],
      ['oldvisitor', 'string129', 'string130', 'messages'],
      ['oldcustomer', 'string131', 'string132', 'further'],
    ] as const
  ).map(([field, name, tip, measure]) => ({ field, name: getLngStr(name), tip: getLngStr(tip), measure }))

/** A channel with its accounts, or one of these. */
export interface PeopleRow extends PeopleReceived {
  key: string
  appname: string
  children?: PeopleRow[]
}

/** Accounts without a name belong to no channel. */
export const namedAccounts = (accounts: readonly AccountPeople[]) => accounts.filter(({ appname }) => appname)

export const peopleTotal = (accounts: readonly PeopleReceived[]): PeopleReceived =>
  sumOf(accounts, ['chatnum', 'newvisitor', 'newcustomer', 'oldvisitor', 'oldcustomer'])

/** The channels in the order of their first accounts. */
export function channelRows(accounts: readonly AccountPeople[]): PeopleRow[] {
  const channels = new Set(accounts.map(({ accessway }) => accessway))
  return [...channels].map((channel) => {
    const own = accounts.filter(({ accessway }) => accessway === channel)
    return {
      key: String(channel),
      appname: getAccesswayName(channel),
      ...peopleTotal(own),
      children: own.map((account) => ({ ...account, key: `${channel} ${account.appid}` })),
    }
  })
}

export const channelColumns = (): FigureColumn<PeopleRow>[] => [
  {
    field: 'accessway',
    title: getLngStr('string134'),
    width: 220,
    fixed: true,
    isText: true,
    text: ({ appname }) => appname,
  },
  ...peopleFigures().map(({ field, name }) => ({ field, title: name, width: 150 })),
]
