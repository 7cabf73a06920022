import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/modules/common/requests/api'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { widgets } from '../widgets'
import { useWidgetDraft } from './widgetDraft'

/**
 * Settings travel as JSON text, so the helper takes an object and writes it out.
 */
const widget = (appid: string, settings: object) =>
  ({ appid, appname: appid, apptype: 0, settings: JSON.stringify(settings) }) as const

it('saves what was changed here over what others have saved, for the widget that was open', async () => {
  await Main_MultiLang.load('en')
  const sent: unknown[] = []
  // Holds the open request's resolve, so that the test decides when the host answers.
  let answer: (given: object) => void
  useTransport({
    invoke: (_object, _operation, request) => {
      sent.push(JSON.parse((request as { data: { settings: string } }).data.settings))
      return new Promise((resolve) => (answer = resolve))
    },
    send: () => {},
  })
  widgets.current = widget('a', { themecolor: 'red', sound: 1, later: 'kept' })
  const draft = useWidgetDraft<{ themecolor: string; sound: number }>()
  draft.settings.themecolor = 'blue'
  // The other person has turned sound from 1 to 0, a field that the draft did not touch.
  widgets.current = widget('a', { themecolor: 'red', sound: 0, later: 'kept' })
  const saving = draft.save()
  // Checked without awaiting anything, so save() has to reach the request before it first waits.
  // Blue comes from the draft, sound 0 from the other person, and later is kept though the draft's
  // type does not know it.
  expect(sent).toEqual([{ themecolor: 'blue', sound: 0, later: 'kept' }])

  // The user moves on to another widget while the request is under way; the late answer must not
  // write a's settings into b.
  widgets.current = widget('b', { themecolor: 'green' })
  answer!({ error_code: 0 })
  expect(await saving).toBe(true)
  expect(widgets.current).toEqual(widget('b', { themecolor: 'green' }))
})

it('asks before it replaces what somebody else has saved in the same field', async () => {
  const sent: unknown[] = []
  useTransport({
    invoke: (_object, _operation, request) => {
      sent.push(JSON.parse((request as { data: { settings: string } }).data.settings))
      return Promise.resolve({ error_code: 0 })
    },
    send: () => {},
  })
  widgets.current = widget('a', { bulletin: 'old' })
  const draft = useWidgetDraft<{ bulletin: string }>()
  draft.settings.bulletin = 'mine'
  widgets.current = widget('a', { bulletin: 'theirs' })
  // The refusal comes first and has to leave the draft as it is, since the second round saves the
  // same 'mine'.
  for (const replaces of [false, true]) {
    const saving = draft.save()
    // The question appears only some time after save() has begun, hence the polling.
    await expect.poll(() => prompts.question).toMatchObject({ cautious: true })
    // Another save comes in while the question is open. What is finally sent has to contain its
    // sound as well.
    widgets.current = widget('a', { bulletin: 'theirs', sound: 1 })
    answerQuestion(replaces)
    expect(await saving).toBe(replaces)
    expect(sent).toEqual(replaces ? [{ bulletin: 'mine', sound: 1 }] : [])
  }
})

it('joins what two have changed of a menu, whose text holds it whole', async () => {
  // A menu is JSON text within the settings, so any change to it changes the whole field.
  const menu = (...names: string[]) => JSON.stringify({ default: names.map((name) => ({ name })) })
  useTransport({ invoke: () => Promise.resolve({ error_code: 0 }), send: () => {} })
  widgets.current = widget('a', { smitems: menu('Delivery', 'Returns', 'Shops') })
  const draft = useWidgetDraft<{ smitems: string }>({ most: 3 })
  draft.settings.smitems = menu('Deliveries', 'Returns', 'Shops')
  // One side renamed Delivery; the other removed Returns and renamed Shops. No entry was changed
  // by both, so the two join without a question.
  widgets.current = widget('a', { smitems: menu('Delivery', 'Our shops') })
  expect(await draft.save()).toBe(true)
  expect(JSON.parse(widgets.current.settings)).toEqual({ smitems: menu('Deliveries', 'Our shops') })

  // Together they would be too many.
  await nextTick()
  draft.settings.smitems = menu('Deliveries', 'Our shops', 'Mine')
  // Both start from two entries and add one each: 2 + 1 + 1 = 4, more than the 3 that `most`
  // allows, so save() asks instead of joining.
  widgets.current = widget('a', { smitems: menu('Deliveries', 'Our shops', 'Theirs') })
  const saving = draft.save()
  await expect.poll(() => prompts.question).toMatchObject({ cautious: true })
  answerQuestion(false)
  expect(await saving).toBe(false)
})
