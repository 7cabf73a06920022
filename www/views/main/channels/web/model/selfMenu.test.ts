/*
 * Tests the editor of a widget's own menu through its draft: what is saved for each language, and
 * which item is shown when saving is refused. Each test puts a widget into the shared
 * `widgets.current`, opens the menu on it, and reads the result back from that same state.
 * Requests go to a mock transport that reports success.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { useTransport } from '@/www/common/requests/api'
import { widgets } from '../widgets'
import { newItem, useSelfMenu } from './selfMenu'

const item = (name: string, kind: number, data: object) => ({ kind, icon: '', name, data, style: 0 })
const call = item('Call', 3, { content: '+86 571 1234' })
/**
 * The widget is read when the request is made, so the answer carries the state of that moment.
 */
const invoke = vi.fn(async () => ({ error_code: 0, data: widgets.current }))

// The English texts must be loaded because refusals are compared with their wording. The mock is
// shared, so its calls are cleared; otherwise those of an earlier test would break the check that
// nothing was sent.
beforeEach(async () => {
  await Promise.all([Main_MultiLang.load('en'), Settings_Web_MultiLang.load('en')])
  invoke.mockClear()
  useTransport({ invoke, send: () => {} })
})

/**
 * The menus are JSON text inside the JSON text of the settings, hence the two conversions here and
 * in `saved`. The widget must be in place before `useSelfMenu` is called.
 */
function openMenu(menus: object, settings: object = { smvisible: 1 }) {
  const text = JSON.stringify({ ...settings, smitems: JSON.stringify(menus) })
  widgets.current = { appid: 'a', appname: 'a', apptype: 0, settings: text }
  return useSelfMenu()
}

const saved = () => {
  const { smvisible, smitems } = JSON.parse(widgets.current!.settings) as {
    smvisible: 0 | 1
    smitems: string
  }
  return { smvisible, menus: JSON.parse(smitems) as object }
}

it('saves every language, and what it does not know only where it was not opened', async () => {
  // No kind has the number 7, so this item stands for one that the editor doesn't know.
  const strange = { ...call, kind: 7 }
  const menu = openMenu({ en: [strange, call], fr: [call], default: [strange, call] }, {})
  // Opening alone mustn't count as a change, although the default menu holds an unknown item and
  // `smvisible` isn't stored.
  expect(menu.draft.isChanged()).toBe(false)
  menu.show('th')
  menu.items.value = [newItem(2)]
  Object.assign(menu.items.value[0]!, { name: ' New ', data: { content: ' https://a.test/new?b=1 ' } })
  const [first] = menu.items.value
  expect(await menu.draft.save()).toBe(true)
  const th = [item('New', 2, { content: 'https://a.test/new?b=1' })]
  // English was never opened and keeps its unknown item, while the default menu was open at first
  // and loses it. The missing `smvisible` is saved as 1.
  expect(saved()).toEqual({ smvisible: 1, menus: { en: [strange, call], fr: [call], default: [call], th } })
  // `toBe` compares identity: saving must keep the same item object in the list, not put an equal
  // copy in its place.
  expect(menu.items.value[0]).toBe(first)
  expect(menu.draft.isChanged()).toBe(false)

  menu.remove('th')
  // Removing the language on view leads back to the default one, and the removal itself counts as
  // an unsaved change.
  expect([menu.language.value, menu.items.value]).toEqual(['default', [call]])
  expect(menu.draft.isChanged()).toBe(true)
})

/**
 * A message of type 4 is a link, whose parts are themselves JSON text in `content`. The defaults
 * are complete, so each case spoils just the part it names.
 */
const link = (changes: object) =>
  item('New', 1, {
    type: 4,
    content: JSON.stringify({
      title: 'A',
      imgurl: 'a',
      linkurl: 'http://a.test',
      description: '',
      ...changes,
    }),
  })

// Each row gives an unusable item, the field to be named and a piece of the English text expected.
it.each([
  [item(' ', 3, { content: '123456' }), 'name', 'needs a name'],
  [item('A', 1, { content: ' ' }), 'content', 'needs a reply'],
  [item('A', 1, { type: 2, content: '{' }), 'content', 'needs a picture'],
  [item('A', 1, { type: 3, content: '{}' }), 'content', 'needs an audio'],
  [link({ title: '' }), 'content', 'needs a title'],
  [link({ linkurl: 'a.test' }), 'content', 'the link of entry 2'],
  [link({ imgurl: '' }), 'content', 'the link of entry 2 needs a picture'],
  [item('A', 2, { content: '' }), 'content', 'needs an address'],
  [item('A', 2, { content: 'a.test' }), 'content', 'the address of entry 2'],
  [item('A', 3, { content: '' }), 'content', 'needs a phone'],
  [item('A', 3, { content: '12345' }), 'content', 'the phone number'],
  [item('A', 3, { content: '+86 571 12a4' }), 'content', 'the phone number'],
])('shows the item that visitors could not use: %j', async (wrong, field, text) => {
  // The wrong item is second in English, so the refusal must name `en.1`. The valid default menu
  // is passed over, and the same item in "cn" must not be the one reported.
  const menu = openMenu({ default: [call], en: [call, wrong], cn: [wrong] })
  const refusal = await menu.draft.save()
  expect(refusal).toMatchObject({ field: `en.1.${field}` })
  expect((refusal as { text: string }).text).toMatch(new RegExp(`^English: .*${text}|^English: ${text}`))
  // The refusal also switches the editor from the default language to English and marks the item
  // there, so that the agent sees what to mend.
  expect([menu.language.value, menu.refused.value]).toEqual(['en', menu.items.value[1]])
  expect(invoke).not.toHaveBeenCalled()
})
