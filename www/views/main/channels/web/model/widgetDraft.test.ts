/*
 * Plays two windows that edit the same widget. Each test puts a widget into the shared
 * `widgets.current`, opens a draft on it and changes a field, then replaces `widgets.current` as
 * if somebody else had saved. What save() sends, asks or stores then shows how the two edits were
 * joined. The record is shared by all tests, so each one sets its own widget before it opens a
 * draft.
 */
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/common/requests/api'
import { Outdated } from '@/www/common/requests/joined'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { widgets } from '../widgets'
import { useWidgetDraft } from './widgetDraft'

const widget = (appid: string, settings: object) =>
  ({ appid, appname: appid, apptype: 0, settings: JSON.stringify(settings) }) as const

/** The service has what is in `widgets.current`, whoever puts it there. */
function answerWith(save: (settings: object) => object | Promise<object> = () => ({ error_code: 0 })) {
  // A request with settings is a save and goes to `save`; one without is the read that save()
  // makes first.
  useTransport({
    async invoke(_object, _operation, request) {
      const { settings } = (request as { data: { settings?: string } }).data
      return settings ? save(JSON.parse(settings) as object) : { error_code: 0, data: widgets.current }
    },
    send: () => {},
  })
}

it('saves what was changed here over what others have saved, for the widget that was open', async () => {
  await Main_MultiLang.load('en')
  const sent: unknown[] = []
  let answer: (given: object) => void
  answerWith((settings) => {
    sent.push(settings)
    return new Promise((resolve) => (answer = resolve))
  })
  widgets.current = widget('a', { themecolor: 'red', sound: 1, later: 'kept' })
  const draft = useWidgetDraft<{ themecolor: string; sound: number }>()
  draft.settings.themecolor = 'blue'
  // The draft is already changed, so its watcher doesn't load this. Sound is still 1 in the draft
  // and in what it opened with, so it counts as untouched and their 0 is kept.
  widgets.current = widget('a', { themecolor: 'red', sound: 0, later: 'kept' })
  const saving = draft.save()
  await expect.poll(() => sent).toEqual([{ themecolor: 'blue', sound: 0, later: 'kept' }])

  // Widget b is opened while the save of a is unanswered; the late answer must still count as
  // success, but not put a's settings over b.
  widgets.current = widget('b', { themecolor: 'green' })
  answer!({ error_code: 0 })
  expect(await saving).toBe(true)
  expect(widgets.current).toEqual(widget('b', { themecolor: 'green' }))
})

it('asks before it replaces what somebody else has saved in the same field', async () => {
  const sent: unknown[] = []
  let isOutdated = false
  answerWith((settings) => {
    if (isOutdated) {
      isOutdated = false
      // Fails the first attempt after the consent. The callback runs again and finds the same
      // 'theirs' that was agreed to, so it sends without a second question.
      throw new Outdated()
    }
    sent.push(settings)
    return { error_code: 0 }
  })
  widgets.current = widget('a', { bulletin: 'old' })
  const draft = useWidgetDraft<{ bulletin: string }>()
  draft.settings.bulletin = 'mine'
  widgets.current = widget('a', { bulletin: 'theirs' })
  // The first round declines and sends nothing, but the draft keeps 'mine', so the second round
  // has to ask again.
  for (const replaces of [false, true]) {
    const saving = draft.save()
    await expect.poll(() => prompts.question).toMatchObject({ cautious: true })
    // While the question stands, others save further fields.
    widgets.current = widget('a', { bulletin: 'theirs', sound: 1 })
    isOutdated = replaces
    answerQuestion(replaces)
    expect(await saving).toBe(replaces)
    expect(sent).toEqual(replaces ? [{ bulletin: 'mine', sound: 1 }] : [])
  }
})

it('joins what two have changed of a menu, whose text holds it whole', async () => {
  const menu = (...names: string[]) => JSON.stringify({ default: names.map((name) => ({ name })) })
  answerWith()
  widgets.current = widget('a', { smitems: menu('Delivery', 'Returns', 'Shops') })
  const draft = useWidgetDraft<{ smitems: string }>({ most: 3 })
  draft.settings.smitems = menu('Deliveries', 'Returns', 'Shops')
  widgets.current = widget('a', { smitems: menu('Delivery', 'Our shops') })
  // Nobody answers a question here, so this passes only if the two edits join without a clash.
  expect(await draft.save()).toBe(true)
  expect(JSON.parse(widgets.current.settings)).toEqual({ smitems: menu('Deliveries', 'Our shops') })

  // Together they would be too many.
  await nextTick()
  // Both add a third item to the same two; joined that makes four where `most` is 3, which counts
  // as a clash.
  draft.settings.smitems = menu('Deliveries', 'Our shops', 'Mine')
  widgets.current = widget('a', { smitems: menu('Deliveries', 'Our shops', 'Theirs') })
  const saving = draft.save()
  await expect.poll(() => prompts.question).toMatchObject({ cautious: true })
  answerQuestion(false)
  expect(await saving).toBe(false)
})
