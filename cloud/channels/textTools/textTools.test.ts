/*
 * Tests rewriting and translation at two levels. The first three tests start a desk, where an
 * agent connects a played model or installs a tool, and the engines on offer follow from what is
 * stored at that moment. The others call the parts directly: the request that each tool builds and
 * the answer it reads, then changeWords and changeWhole with plain functions in place of a model,
 * so that no request leaves.
 */
import { expect, it } from 'vitest'
import { engine, toolsOf } from '@/cloud/ground/engines'
import { saveSetting } from '@/cloud/ground/settings/records'
import { playModel } from '@/cloud/testing/playModel'
import { startDesk } from '@/cloud/testing/startDesk'
import { changeWhole, changeWords } from './changeWords'
import { translationTools } from './translationTools'

it('works on texts with the model that the company connects, from that moment in every window', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  // Taken before the account is saved, so the comparison below shows just what the model adds.
  const own = toolsOf(desk.office.engines)
  const { url, heard } = await playModel(({ messages }) => `[1] New: ${messages.at(-1)!.content}`)
  const account = { id: 0, platform: 7, apikey: 'key', url, models: '[{"Value":"small","Name":"Small"}]' }
  await mia.call('hostRobotFlow', 'post custom/save', account)
  const [{ Tools }] = mia.last('JSMain.updateJSConfig') as [{ Tools: string[] }]
  expect(Tools.toSorted()).toEqual([...own, 'rewrite', 'summarise', 'translate'].toSorted())

  const asked = { content: '你好<br>在吗', from: 'auto', to: 'spa' }
  expect(await mia.call('hostChat', 'translate', asked)).toMatchObject({ content: 'New: 你好<br>在吗' })
  await mia.call('hostChat', 'adjustTone', { target: 'soothe', content: 'Wait.' })
  // Arrays match here only at equal length, so this also proves one request for each call: the
  // model gets the markup whole, not a request for the words on each side of the tag.
  expect(heard).toMatchObject([{ model: 'small', key: 'key' }, { model: 'small' }])
  expect(heard.map(({ messages }) => messages[0]!.content)).toEqual([
    expect.stringContaining('into Spanish'),
    expect.stringContaining('calm'),
  ])
})

it('sends no customer what a model says instead of a translation', async () => {
  const mia = (await startDesk()).as('mia')
  let told = ''
  const { url } = await playModel(() => told)
  await mia.call('hostRobotFlow', 'post custom/save', {
    id: 0,
    platform: 7,
    apikey: 'key',
    url,
    models: '[]',
  })
  const translate = (content: string) =>
    mia.call('hostChat', 'translate', { content, from: 'auto', to: 'en' }) as Promise<unknown>
  // The loop assigns the outer variable, which the played model reads at each request, so every
  // turn changes its next answer.
  for (told of ['I’m sorry, but I can’t help with that request.', 'Não posso ajudar com isso.', '[0] Sorry.'])
    await expect(translate('七天内可以退货。')).rejects.toThrow()
  for (told of [
    '[1] Sorry: version 2',
    '好的，以下是翻译：\n\n**[1]** Sorry: version 2',
    // Some models never write the mark.
    'Sorry: version 2',
  ])
    expect(await translate('抱歉：版本2')).toMatchObject({ content: 'Sorry: version 2' })
  // The text has numbers in brackets of its own. Just the leading mark goes; the [1] and [2] that
  // belong to the words must stay.
  told = '[1] Choose: [1] orders [2] returns'
  expect(await translate('请选择：[1] 订单 [2] 退货')).toMatchObject({
    content: 'Choose: [1] orders [2] returns',
  })
})

it('translates by the installed tool that was chosen, and by none once that is gone', async () => {
  const { office, as } = await startDesk()
  const install = as('mia').call as (...request: unknown[]) => Promise<{ model: { appid: string } }>
  const account = { apptype: 2, state: 2, appname: 'DeepL', settings: '{"apikey":"k:fx"}' }
  const { appid } = (await install('hostAppStore', 'post auth', account)).model
  saveSetting(office.store, 'tsprovider', { channel: 1, mode: 2, appid })
  expect(engine(office, 'translate')).toBeTypeOf('function')
  // The setting still names the tool, but its account is gone, so connectedEngines leaves
  // translate out. It wouldn't fall back on a model either, since a chosen tool displaces the
  // model's translate first.
  office.store.statement('DELETE FROM installed_apps').run()
  expect(() => engine(office, 'translate')).toThrow('businessconfig_error')
})

it('asks each tool in its own form and language names', () => {
  // The order is that of the setting's mode: 0, 1, 2.
  const [baidu, google, deepL] = translationTools
  const words = ['hello', 'bye']
  const asked = baidu!({ appid: 'a', secret: 's' }, words, 'auto', 'kr')
  expect(Object.fromEntries(new URLSearchParams(asked.body))).toMatchObject({
    q: 'hello\nbye',
    from: 'auto',
    to: 'kor',
  })
  // Looks for the field's name, as the value s occurs in salt and sign anyway. The secret enters
  // the request only through the hash.
  expect(asked.body).not.toContain('secret')
  expect(asked.read('{"trans_result":[{"src":"hello","dst":"1"},{"src":"bye","dst":"2"}]}')).toEqual([
    '1',
    '2',
  ])
  // An error answer has no trans_result, so reading it throws instead of passing for an empty
  // translation.
  expect(() => asked.read('{"error_code":"54001"}')).toThrow()

  const byGoogle = google!({ apikey: 'k' }, words, 'en', 'big5')
  expect(JSON.parse(byGoogle.body)).toEqual({ q: words, source: 'en', target: 'zh-TW', format: 'text' })
  expect(byGoogle.address).not.toContain('k=')
  expect(byGoogle.read('{"data":{"translations":[{"translatedText":"1"}]}}')).toEqual(['1'])

  // The key's ending picks the free address. The source loses its region, from EN-US to EN, while
  // the target keeps its ZH-HANS.
  const byDeepL = deepL!({ apikey: 'k:fx' }, words, 'en', 'cn')
  expect(byDeepL.address).toBe('https://api-free.deepl.com/v2/translate')
  expect(JSON.parse(byDeepL.body)).toEqual({ text: words, source_lang: 'EN', target_lang: 'ZH-HANS' })
})

// Blanks and line ends around words survive, and markup without words comes back unasked. In the
// last case the entities are decoded before the change; afterwards a bracket that would open a tag
// is escaped again, while one before a blank may stay.
it.each([
  ['<p>Tom &amp; Ann </p><img src="a.png">', '<p>TOM & ANN </p><img src="a.png">'],
  ['one\n\n two < three', 'ONE\n\n TWO < THREE'],
  ['<img src="a.png">', '<img src="a.png">'],
  ['is 1 &lt;b&gt; bold?', 'IS 1 &lt;B> BOLD?'],
])('changes the words of %s alone', async (text, changed) => {
  expect(await changeWords(text, async (words) => words.map((word) => word.toUpperCase()))).toBe(changed)
})

// In the last case the model's link and line break are matched by tag name and replaced by the
// original tags, so its changed address is lost. Rules matches no tag of the text and becomes
// words.
it.each([
  [
    '请看《退换货说明》和<满500包邮>。',
    'See <Return Policy> & <b>it</b>.',
    'See &lt;Return Policy> & &lt;b>it&lt;/b>.',
  ],
  ['是 &lt;b&gt; 吗?\n好', 'Is it <b>?\nYes', 'Is it &lt;b>?\nYes'],
  [
    '<a href="https://a.test/">《说明》</a><br>再见',
    "<a href='https://b.test/'><Rules></a><br/>Bye",
    '<a href="https://a.test/">&lt;Rules></a><br>Bye',
  ],
])('keeps of %j only its own tags when a model says it as a whole', async (text, said, changed) => {
  expect(await changeWhole(text, async () => said)).toBe(changed)
})
