/*
 * Builds the Messenger page's sample templates, and its notifications with their subscribers.
 * `templates` holds the wording as rows, which `addMessenger` turns into three kinds of template
 * and saves one by one. Each notification is saved next, then its fans are added as visitors and
 * subscribers, and its own row gets send time and state last. The order matters, because a
 * subscriber row needs both the notification's id and the visitor's.
 */
import { contentKind } from '@/contract/messenger'
import { pushState } from '@/contract/messengerNotifications'
import {
  mediaKind,
  templateKind,
  type TemplateButton,
  type TemplateForm,
} from '@/contract/messengerTemplates'
import { saveNotification } from '@/cloud/platforms/messenger/notifications'
import { saveTemplate } from '@/cloud/platforms/messenger/templates'
import type { Office } from '../office'
import { addVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { accountsIn, sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const { appid } = sampleAccounts.messenger
const HOUR = 3_600_000
const DAY = 24 * HOUR

const call: TemplateButton = { type: 'phone_number', title: 'Call us', code: '+1', payload: '2025550147' }
/**
 * The payload is JSON text rather than an object. It carries a whole text message, so `title` is
 * just the label and `content` is what gets said.
 */
const ask = (title: string, content: string): TemplateButton => ({
  type: 'postback',
  title,
  payload: JSON.stringify({ contenttype: contentKind.text, content }),
})
const advice = ask('Ask for advice', 'Which one fits my room?')

type Cover = 'sofa' | 'table' | 'parcel'

/**
 * Each row ends in a varying number of buttons, so that the loops in `addMessenger` can take the
 * fixed fields off the front and gather the rest into `buttons`.
 */
function templates({ site }: Words) {
  const shop: TemplateButton = { type: 'web_url', title: 'Shop now', url: site }
  const order: TemplateButton = { type: 'web_url', title: 'Track my order', url: `${site}/orders` }
  const generic: [title: string, subtitle: string, cover: Cover, ...buttons: TemplateButton[]][] = [
    ['Cloud sofa', 'Three seats, washable covers', 'sofa', shop, advice],
    ['Oak table, 1.6 m', 'Oiled three times, hot pots welcome', 'table', shop],
    ['New Year sale', '20% off living and dining', 'sofa', shop, advice, call],
    [
      'Your parcel is here',
      'Take a photo before you unpack',
      'parcel',
      ask('Something broke', 'Something is broken'),
    ],
    ['Care for oiled wood', 'Once a month is enough', 'table', advice],
    ['Visit our showroom', 'Open daily from 10 to 20', 'sofa', call],
  ]

  const questions: [title: string, ...buttons: TemplateButton[]][] = [
    ['How can we help?', order, call],
    ['Where is my order?', order],
    ['Was this helpful?', ask('Yes', 'Yes, thank you'), ask('No', 'No, please call me')],
    ['Need a fitter?', ask('Book one', 'I need a fitter'), call],
    ['Anything else?', shop, order, call],
  ]

  const media: [file: string, ...buttons: TemplateButton[]][] = [
    ['tighten', shop, advice],
    ['sofa', shop],
    ['table', shop, call],
    ['parcel', order],
    ['damage', ask('Report damage', 'My parcel is damaged')],
    ['sofa', advice, call],
  ]
  return { generic, questions, media }
}

/** `sent`: how many days ago; those without wait for their first push. */
const notifications: { title: string; card: string; says: string; fans: string[]; sent?: number }[] = [
  {
    title: 'Payment question',
    card: 'When instalments are available',
    says: 'You can now pay in three instalments. Just choose them at the checkout.',
    fans: ['Grace Lee', 'Tom Baker'],
    sent: 12,
  },
  {
    title: 'Season greetings',
    card: 'Our New Year surprise',
    says: 'Happy New Year! Here is your code for free delivery: OAK2027',
    fans: ['Emma Jones', 'Lucas Martin', 'Nora Klein'],
    sent: 1,
  },
  {
    title: 'New sofa',
    card: 'When the new cloud sofa is in stock',
    says: 'The cloud sofa is back in stock. Write to us and we keep one for you.',
    fans: ['Olivia Brown', 'Noah Wilson', 'Mia Rossi'],
  },
]

/** What the sample company's page on Facebook offers its fans. */
export function addMessenger(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store, clock } = office
  const { generic, questions, media } = templates(t)
  const urlOf = (file: string) => files.get(file)!.url
  // `appid` and `id` stand after the spread, so no template can override them.
  const add = (template: Pick<TemplateForm, 'contenttype' | 'title' | 'content'>) =>
    saveTemplate(office, { ...template, appid, id: 0 } as TemplateForm)

  // `toReversed` works on a copy. Saving from the last row to the first makes the first row the
  // newest of its kind.
  for (const [title, subtitle, cover, ...buttons] of generic.toReversed()) {
    const [url, thumburl] = [urlOf(cover), urlOf(cover)]
    add({
      contenttype: templateKind.generic,
      title,
      content: { url, thumburl, subtitle, action: t.site, buttons },
    })
  }
  for (const [title, ...buttons] of questions.toReversed())
    add({ contenttype: templateKind.button, title, content: { buttons } })
  for (const [file, ...buttons] of media.toReversed()) {
    // `tighten` is the one video among these files. A video can't serve as its own still picture,
    // so it borrows the one of the table.
    const isVideo = file === 'tighten'
    const contenttype = isVideo ? mediaKind.video : mediaKind.picture
    const content = { contenttype, url: urlOf(file), thumburl: urlOf(isVideo ? 'table' : file), buttons }
    add({ contenttype: templateKind.media, title: 'Media', content })
  }

  for (const { title, card, says, fans, sent } of notifications) {
    // A sent notification is dated one hour before it went out: with `sent` 12 it was created 12
    // days and 1 hour ago. Without `sent` the days count as 0, which leaves one hour ago.
    const created = clock.now().getTime() - (sent ?? 0) * DAY - HOUR
    // A copy of the office whose clock stands still at `created`, for code that asks
    // `clock.now()`. The office itself is unchanged, and `addVisitor` below still gets that one.
    const then = { ...office, clock: { ...clock, now: () => new Date(created) } }
    const id = saveNotification(then, {
      appid,
      id: 0,
      title,
      content: card,
      inviteswitch: 1,
      invitetype: contentKind.text,
      invitecontent: 'We will write to you once.',
      remindswitch: 1,
      remindtype: contentKind.text,
      remindcontent: 'Thank you. You will hear from us.',
      attachmenttype: contentKind.text,
      payload: says,
    })
    // Adding the hour back gives exactly `sent` days ago. Zero means not sent yet; the same value
    // goes into the subscriber rows and the notification, so the two agree.
    const sendtime = sent === undefined ? 0 : created + HOUR
    for (const nickname of fans) {
      const { visitorid } = addVisitor(office, { ...accountsIn(t).messenger, nickname })
      store.run(
        store.query
          .insertInto('messenger_subscribers')
          .values({ notificationid: id, visitorid, subscribetime: created, sendtime }),
      )
    }
    const status = sendtime ? pushState.sent : pushState.waiting
    // The form given to `saveNotification` has neither a send time nor a state, so both are
    // written straight into the row, found by the id that it returned.
    store
      .statement('UPDATE messenger_notifications SET sendtime = ?, status = ? WHERE id = ?')
      .run(sendtime, status, id)
  }
}
