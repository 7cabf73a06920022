import { callLink } from '@/contract/text/callLink'
import type { Entrance, EntranceSettings } from '@/contract/widgetLook'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/** The company's own number, as its card tells it. */
export function companyNumber({ store }: Office): string {
  const { tel, mobile } = readSetting(store, 'enterprisescard')
  return tel || mobile || ''
}

/** The number of an agent. */
export function agentNumber({ store }: Office, id: number): string {
  const agent = store.first(store.query.selectFrom('agents').select(['tel', 'mobile']).where('id', '=', id))
  return agent?.tel || agent?.mobile || ''
}

/** Other ways to reach the company, in the order in which they are shown; one without a value leads nowhere. */
export function entrancesOf(office: Office, settings: EntranceSettings): Entrance[] {
  const { telpriority, customtel = '', msgerpageid, lineinfo, wacode, wanum, emaiinfo, tginfo } = settings
  const tel = Number(telpriority) === 2 ? customtel : companyNumber(office)
  const number = wanum.replace(/\D/g, '')
  const part = encodeURIComponent
  const all: [Entrance['kind'], shown: unknown, value: string, url: string][] = [
    ['tel', settings.showtel, tel, callLink(tel)],
    ['messenger', settings.showmsger, msgerpageid, `https://m.me/${part(msgerpageid)}`],
    ['line', settings.showline, lineinfo, `https://line.me/R/ti/p/${part(`@${lineinfo.replace(/^@/, '')}`)}`],
    ['whatsapp', settings.showwa, number, `https://wa.me/${wacode}${number}`],
    ['email', settings.showemail, emaiinfo, `mailto:${part(emaiinfo).replace('%40', '@')}`],
    ['telegram', settings.showtg, tginfo, `https://t.me/${part(tginfo.replace(/^@/, ''))}`],
  ]
  return all.flatMap(([kind, isShown, value, url]) => (Number(isShown) === 1 && value ? [{ kind, url }] : []))
}
