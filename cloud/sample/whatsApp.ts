/*
 * Fills the sample company's WhatsApp account: its details, its contacts and a set of message
 * templates. The account is changed first, then the contacts are added, and each template goes in
 * through `addTemplate` before a review, where it has one, is recorded. The provider's side is
 * played by `platformStandIn`, so a verdict is written twice, there and in the office's own
 * records. A last template is submitted to the provider alone.
 */
import { accessway } from '@/contract/enums'
import { whatsAppProvider } from '@/contract/whatsApp'
import type { TemplateCategory, TemplateComponent, TemplateExample } from '@/contract/whatsAppTemplates'
import { changeAccount } from '@/cloud/channels/accounts/accounts'
import type { Office } from '../office'
import { exampleTemplate } from '@/cloud/channels/platformStandIn/exampleTemplate'
import { heldNumber, reviewTemplate, submitTemplate } from '@/cloud/channels/platformStandIn/whatsApp'
import { addContacts } from '@/cloud/platforms/whatsApp/contacts'
import { addTemplate, listTemplates, templateReviewed } from '@/cloud/platforms/whatsApp/templates'
import { accountsIn, sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const { appid } = sampleAccounts.whatsapp
const openappid = 'cams-qingchuan'

/** Numbers that no telephone company gives to anybody. */
const contacts: [phone: string, nickname: string, country: string][] = [
  ['12025550117', 'Emily Carter', '美国'],
  ['447700900236', 'Oliver Bennett', '英国'],
  ['447700900381', 'Priya Shah', '英国'],
  ['12025550118', 'Jason Miller', '美国'],
  ['12025550173', 'Sofia Ramirez', '美国'],
  ['12025550196', 'Grace Kim', '美国'],
  ['61491570156', 'Liam Walker', '澳大利亚'],
  ['61491570157', 'Chloe Nguyen', '澳大利亚'],
  ['35319200110', 'Aoife Byrne', '爱尔兰'],
  ['46317401605', 'Elsa Lindqvist', '瑞典'],
  ['447700900502', '', ''],
  ['12025550142', '', ''],
]

/**
 * `components` is a function because a template may need the address of a stored file or the
 * company's site, which are known only when `addWhatsApp` runs. The keys of `example` match the
 * `$(…)` placeholders in the texts: with `name2` as `15%`, the sale reads "Take 15% off every
 * sofa". Without a `review` the template stays as it was submitted.
 */
type Sample = [
  name: string,
  category: TemplateCategory,
  components: (at: Record<string, string>, t: Words) => TemplateComponent[],
  example: TemplateExample,
  review?: { status: string; reason: string },
]

const passed = { status: 'APPROVED', reason: '' }

const templates: Sample[] = [
  [
    'spring_sale',
    'MARKETING',
    ({ sofa }, t) => [
      { Type: 'HEADER', Format: 'IMAGE', Url: sofa! },
      {
        Type: 'BODY',
        Text: 'Hi $(name1), our spring sale is on 🌿<br>Take $(name2) off every sofa until Sunday.',
      },
      { Type: 'FOOTER', Text: 'Reply STOP to hear no more from us' },
      {
        Type: 'BUTTONS',
        Buttons: [
          { Type: 'URL', Text: 'See the sofas', Url: `${t.site}/sofas`, UrlType: 'static' },
          { Type: 'QUICK_REPLY', Text: 'Which fits my room?' },
          { Type: 'QUICK_REPLY', Text: 'Not now' },
        ],
      },
    ],
    { name1: 'Emily', name2: '15%' },
    passed,
  ],
  [
    'delivery_day',
    'UTILITY',
    () => [
      { Type: 'HEADER', Format: 'TEXT', Text: 'Order $(name)' },
      {
        Type: 'BODY',
        Text: 'Your furniture arrives on $(name1) between $(name2).<br>Somebody has to be at home to take it in.',
      },
      { Type: 'BUTTONS', Buttons: [{ Type: 'QUICK_REPLY', Text: 'Choose another day' }] },
    ],
    { name: 'QC-2048', name1: 'March 12', name2: '9 and 12' },
    passed,
  ],
  [
    'sign_in_code',
    'AUTHENTICATION',
    () => [
      { Type: 'BODY', AddSecretRecommendation: true },
      { Type: 'FOOTER', CodeExpirationMinutes: 5 },
      { Type: 'BUTTONS', Buttons: [{ Type: 'COPY_CODE', Text: 'Copy code' }] },
    ],
    {},
  ],
  [
    'free_gift',
    'MARKETING',
    () => [{ Type: 'BODY', Text: 'You have WON a free chair!!! Send us your card number to claim it.' }],
    {},
    { status: 'REJECTED', reason: 'Templates must not ask for payment card numbers.' },
  ],
]

/** The sample company's number with its contacts, and templates in every state of their review. */
export function addWhatsApp(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store } = office
  const { appname } = accountsIn(t).whatsapp
  const auth = { appid, appname, openappid }
  const platform = whatsAppProvider.chatApp
  // Splits the expiry date from what the provider holds on the number; everything else is kept
  // together as `health`.
  const { expireddate, ...health } = heldNumber(office, appid)
  const details = { health, expireddate }
  changeAccount(office, accessway.whatsapp, appid, { apptype: platform, openappid, details })
  addContacts(
    office,
    contacts.map(([phone, nickname, country]) => ({ phone, nickname, country })),
  )

  // File name to address, for the templates to pick from. `files` must contain `sofa`: the `!` in
  // `spring_sale` checks nothing, and the header would get an undefined `Url`.
  const at = Object.fromEntries([...files].map(([name, { url }]) => [name, url]))
  for (const [name, category, components, example, review] of templates) {
    const content = { components: components(at, t), example, other: { auth } }
    addTemplate(office, { platform, name, category, language: 'en', ...content })
    // The code is needed for the review, so the template just added is looked up again by its
    // name. One result is enough as long as names stay unique among these samples.
    const query = { page: 1, size: 1, platform, openappid, language: '', status: '', name }
    const { code } = listTemplates(store, query).list[0]!
    // Leaves `sign_in_code` without a verdict, the only sample that has none.
    if (!review) continue
    // First the provider's verdict, then the office's notice of it. Both get the same `review`, so
    // the two sides agree on status and reason; leaving out either call would make them differ.
    reviewTemplate(store, code, review)
    templateReviewed(office, { code, ...review })
  }
  // Waits at the provider for the next synchronisation.
  submitTemplate(office, exampleTemplate(office, openappid), 'APPROVED')
}
