/*
 * Creates two WhatsApp mass sends: one dated three days back that is sent at once during the
 * founding, and one due in seven days that stays waiting. Both go through addTask with an approved
 * template. The past one is then carried out directly with sendStep, on an office whose clock
 * stands at its sending time, and its job is cancelled.
 */
import { accessway } from '@/contract/enums'
import { whatsAppProvider } from '@/contract/whatsApp'
import type { TemplateExample } from '@/contract/whatsAppTemplates'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { Events } from '../events'
import { massSending, sendStep } from '@/cloud/platforms/massSends/sending'
import { addTask } from '@/cloud/platforms/massSends/tasks'
import type { Office } from '../office'
import { setUnreachable } from '@/cloud/channels/platformStandIn/whatsApp'
import { listTemplates } from '@/cloud/platforms/whatsApp/templates'
import { sampleAccounts } from './accounts'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const DAY = 24 * 3_600_000
const platform = whatsAppProvider.chatApp

interface Sample {
  title: string
  template: string
  recipients: string[]
  param: TemplateExample
  replies: string[]
  /** In how many days it goes out; what lies in the past went out. */
  days: number
}

const tasks = (t: Words): Sample[] => [
  {
    title: t('春季促销', 'Spring sale'),
    template: 'spring_sale',
    recipients: ['61491570156', '61491570157', '35319200110', '46317401605', '12025550142'],
    param: { name1: 'there', name2: '15%' },
    replies: [
      'Your code is SPRING15 🌿',
      'Tell us how long and how wide it is, and we will look.',
      'All right, see you another time.',
    ],
    days: -3,
  },
  {
    title: t('送货日提醒', 'Delivery day reminder'),
    template: 'delivery_day',
    recipients: ['12025550118', '447700900502'],
    param: { name: 'QC-2101', name1: 'Friday', name2: '14 and 17' },
    replies: ['Which day would suit you?'],
    days: 7,
  },
]

/** A mass send that went out to all but one of those who were chosen, and one that waits. */
export function addMassSends(office: Office, t: Words): void {
  const { store, clock, jobs } = office
  const now = clock.now().getTime()
  const { appid, appname, openappid } = accountOf(store, accessway.whatsapp, sampleAccounts.whatsapp.appid)!
  // pluck makes get return the bare id instead of a row.
  const creator = store.statement('SELECT id FROM agents WHERE isadmin = 1').pluck().get() as number
  // Has to come before the sending: this number is among the five recipients of the spring sale,
  // and it is the one that is not reached.
  setUnreachable(store, '12025550142', 'The number is not on WhatsApp.')
  for (const { title, template, recipients, param, replies, days } of tasks(t)) {
    const time = now + days * DAY
    // The clock stands at the sending time, but no later than now. For -3 days it shows three days
    // ago; for 7 days it shows the present, because that task is created today and merely sent
    // later.
    const then = {
      ...office,
      events: new Events(store, office.log),
      clock: { ...clock, now: () => new Date(Math.min(time, now)) },
    }
    // Asks for a single approved template by its name. If none is found, reading the id of the
    // first entry below throws.
    const query = { page: 1, size: 1, platform, openappid, language: '', status: 'pass', name: template }
    const id = addTask(then, creator, {
      title,
      appid,
      appname,
      openappid,
      platform,
      sendertype: 1,
      sendercontent: recipients,
      contenttype: 9,
      content: {
        tempid: listTemplates(store, query).list[0]!.id,
        param,
        quickreply: replies.map((content) => ({ type: 0, content })),
      },
      sendtime: time,
    })
    // A task in the future keeps its job and waits for its time.
    if (days > 0) continue
    sendStep(then, id)
    // The sending was just done by hand, so the job under this task's id must not be left to run
    // as well.
    jobs.cancel(massSending, String(id))
  }
}
