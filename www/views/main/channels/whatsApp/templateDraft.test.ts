/*
 * Checks that a stored template comes through the editor's draft unchanged, and that refusals
 * point at the right field. The first table feeds JSON texts through draftOf and rebuilds them
 * with componentsOf, exampleOf and otherOf; the second lays one flaw at a time over an otherwise
 * complete new draft. Between them stands the naming of variables.
 */
import { beforeEach, expect, it } from 'vitest'
import type { TemplateComponent, WhatsAppTemplate } from '@/contract/whatsAppTemplates'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import {
  componentsOf,
  draftOf,
  exampleOf,
  newDraft,
  nextVariable,
  otherOf,
  type ButtonKind,
  type TemplateDraft,
} from './templateDraft'
import { refusalOf } from './templateSaving'

// The tables below are built before this runs, so they hold no language texts; newDraft and
// refusalOf, which may need them, are called inside the tests.
beforeEach(() => WhatsApp_MultiLang.load('en'))

const auth = { appid: '12025550147', appname: 'Home', openappid: 'cams-1' }
const file = 'https://x.test/files/a.png'

// Actions stand before the quick reply because componentsOf writes them in that order; a reply in
// between would come back moved. The body is stored escaped, the footer as typed.
it.each<[string, string, TemplateComponent[], object, object]>([
  [
    'a file of its own for each sending, texts and buttons of all kinds',
    'MARKETING',
    [
      { Type: 'HEADER', Format: 'IMAGE', Url: '$(url)' },
      { Type: 'BODY', Text: '1 &lt; 2 &amp; $(name2)<br>$(name1) too' },
      { Type: 'FOOTER', Text: 'a<b' },
      {
        Type: 'BUTTONS',
        Buttons: [
          { Type: 'URL', Text: 'See', Url: 'https://x.test', UrlType: 'static' },
          { Type: 'COPY_CODE', Text: 'Copy' },
          { Type: 'PHONE_NUMBER', Text: 'Call', PhoneNumber: '+4420' },
          { Type: 'QUICK_REPLY', Text: 'No' },
        ],
      },
    ],
    { name1: 'Omar', name2: 'Lena', url: file },
    { auth, filename: 'Sofa.png' },
  ],
  [
    'the same file for all',
    'UTILITY',
    [
      { Type: 'HEADER', Format: 'DOCUMENT', Url: file },
      { Type: 'BODY', Text: 'Hi' },
    ],
    {},
    { auth, filename: 'a.png' },
  ],
  [
    'codes',
    'AUTHENTICATION',
    [
      { Type: 'BODY', AddSecretRecommendation: false },
      { Type: 'FOOTER', CodeExpirationMinutes: 10 },
      { Type: 'BUTTONS', Buttons: [{ Type: 'COPY_CODE', Text: 'Copy' }] },
    ],
    {},
    { auth },
  ],
])('gives back what it was opened with: %s', (_name, category, components, example, other) => {
  const stored = { id: 3, name: 'sale', category, language: 'en' } as WhatsAppTemplate
  const texts = {
    components: JSON.stringify(components),
    example: JSON.stringify(example),
    other: JSON.stringify(other),
  }
  const draft = draftOf({ ...stored, ...texts })
  expect([componentsOf(draft), exampleOf(draft), otherOf(draft)]).toEqual([components, example, other])
  // The id 3 marks a stored template, so name and sender aren't asked for here.
  expect(refusalOf(draft)).toBeUndefined()
})

it('names a new variable by the lowest number that is free', () => {
  expect(nextVariable('')).toBe('name1')
  expect(nextVariable('$(name1) $(name3)')).toBe('name2')
  // Repeats count towards the limit: nine uses of name1 leave no room, though name2 is still free.
  expect(nextVariable('$(name1)'.repeat(9))).toBeUndefined()
})

const whole = { name: 'sale', sender: auth, body: 'Hi' }
const button = (kind: ButtonKind, text: string, value = '') => ({ kind, text, value })
const link = button('URL', 'See', 'https://x.test')

// A name with a capital, a header of 61 characters and a variable alone on its line pass
// refusalOf's own checks and are caught by templateFault.
it.each<[string, Partial<TemplateDraft>]>([
  ['name', { name: '' }],
  ['name', { name: 'Sale' }],
  ['sender', { sender: undefined }],
  ['header', { format: 'TEXT', header: ' ' }],
  ['header', { format: 'TEXT', header: 'x'.repeat(61) }],
  ['sample-name', { format: 'TEXT', header: '$(name)' }],
  ['file', { format: 'VIDEO' }],
  ['body', { body: ' \n' }],
  ['body', { body: 'Hi\n$(name1)', samples: { name1: 'Omar' } }],
  ['sample-name2', { body: 'Hi $(name1) $(name2)', samples: { name1: 'Omar', name2: ' ' } }],
  ['action-0-value', { actions: [button('URL', 'See')] }],
  ['reply-1', { replies: [button('QUICK_REPLY', 'Yes'), button('QUICK_REPLY', ' ')] }],
  ['buttons', { actions: [link, link, link] }],
  ['action-0', { category: 'AUTHENTICATION', actions: [button('COPY_CODE', '')] }],
])('asks for the %s of %o', (field, typed) => {
  expect(refusalOf({ ...newDraft(), ...whole, ...typed })).toMatchObject({
    field,
    text: expect.stringMatching(/./),
  })
})
