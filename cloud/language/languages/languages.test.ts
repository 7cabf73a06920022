/*
 * Checks which language a text is taken to be written in, how that settles the language of a live
 * chat, and how keywords are heard without accents. The tables call the functions directly, while
 * the two tests in between start a desk of their own and read `lng` from its live chats. Within
 * those two the order of steps matters, as each message or setting builds on the ones before.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { saysKeyword } from '@/contract/text/accents'
import { saveSetting } from '@/cloud/ground/settings/records'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { isChinese, languageIn } from './detect'

// 原著小说 holds 著, which simplified words use too, so that character must not make it zh-TW. Digits
// and product names settle nothing, and the English words inside a link must not outweigh the
// Chinese around it.
it.each([
  ['请问这款沙发有现货吗', 'zh-CN'],
  ['請問這款沙發有現貨嗎', 'zh-TW'],
  ['椅腳斷了', 'zh-TW'],
  ['原著小说', 'zh-CN'],
  ['在庫はありますか', 'ja'],
  ['Is this sofa in stock?', 'en'],
  ['Bonjour, est-ce que vous livrez ?', 'fr'],
  ['Wann kommt meine Bestellung?', 'de'],
  ['¿Cuándo llega mi pedido? Gracias', 'spa'],
  ['Quando chega o meu pedido?', 'pt'],
  ['Sản phẩm này còn hàng không?', 'vi'],
  ['Siparişim ne zaman gelir?', 'tr'],
  ['Adakah barang ini masih ada?', 'ms'],
  ['Apakah barang ini masih tersedia?', 'id'],
  ['Kailan darating ang order ko?', 'tl'],
  ['good morning', 'en'],
  ['livraison gratuite ?', 'fr'],
  ['Paket beschädigt', 'de'],
  ['necesito ayuda', 'spa'],
  ['bom dia, preciso de ajuda', 'pt'],
  ['con hang khong shop', 'vi'],
  ['12345 67', undefined],
  ['iPhone 15 Pro', undefined],
  ['这款https://shop.example/the/sofa有货吗', 'zh-CN'],
])('%s is written in %s', (text, language) => expect(languageIn(text)).toBe(language))

it('takes a sentence for Chinese whatever page it names', () => {
  const page = 'https://shop.example/a/very/long/link?with=many&words=in#it'
  expect(['好的', '请看', 'Please see'].map((text) => isChinese(`${text} ${page}`))).toEqual([
    true,
    true,
    false,
  ])
})

it('goes by the first real words of a visitor, and without them by the company’s choice', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  // Writes the texts in order, lets the microtasks already queued run, and only then reads the
  // language from the live chat.
  const lngOf = async (visitorid: string, ...texts: string[]) => {
    for (const text of texts) write(desk, visitorid, text)
    await Promise.resolve()
    return desk.office.chat.live.get(visitorid)!.lng
  }
  for (const visitorid of ['omar', 'ana', 'ben']) addVisitor(desk, visitorid, { lng: 'en' })
  for (const [visitorid, lng] of [
    ['line', ''],
    ['mp', 'cn'],
    ['new', ''],
  ] as const)
    addVisitor(desk, visitorid, { accessway: accessway.line, lng })
  // Nothing has been saved under `lngdetect` yet: a language known beforehand stays, and a visitor
  // without one gets "en".
  expect([await lngOf('mp', '你好'), await lngOf('new', '你好')]).toEqual(['cn', 'en'])
  expect(await lngOf('ben', 'Wann kommt meine Bestellung?')).toBe('en')
  // From here on messages are looked at. With "auto", a text that tells nothing falls back to
  // "th", except on the web, where the language stays as it was.
  saveSetting(desk.office.store, 'lngdetect', { enable: 1, deflang: 'auto', otherlang: 'th' })
  // "hi" has 2 characters, fewer than the 5 needed to settle anything, so the French sentence
  // decides, and the German one after it comes too late.
  expect(await lngOf('omar', 'hi', 'Bonjour, est-ce que vous livrez ?', 'Wann kommt meine Bestellung?')).toBe(
    'fr',
  )
  // "12345" is long enough but belongs to no language, so ana keeps hers and the visitor from the
  // other channel gets "th".
  expect([await lngOf('ana', '12345'), await lngOf('line', '12345')]).toEqual(['en', 'th'])
  // The German sentence that ben wrote before the setting was saved still counts as his first
  // telling one, so the French changes nothing.
  expect(await lngOf('ben', 'Bonjour, est-ce que vous livrez ?')).toBe('en')
  // For a device set to Chinese, a product name in Latin letters is no sign of English, but a
  // greeting or a Vietnamese sentence is. Each text serves as its visitor's id too.
  const fromChina = ['iPhone 15 pro max 256gb', 'hello there', 'Ghế của tôi gãy rồi']
  for (const text of fromChina) addVisitor(desk, text, { lng: 'cn' })
  expect(await Promise.all(fromChina.map((text) => lngOf(text, text)))).toEqual(['cn', 'en', 'vi'])
})

it('keeps to the default languages where nobody looks, and to what was settled when the page is opened anew', async () => {
  const desk = await startDesk()
  const { store, chat } = desk.office
  const address = await listen(desk)
  const first = await openChat(address)
  // With detection off, one character is enough to settle the language, so "hi" brings in the
  // default at once.
  saveSetting(store, 'lngdetect', { enable: 0, deflang: 'vi' })
  first.chat.send(written('hi'))
  const lng = () => chat.live.all()[0]!.lng
  // The message travels over a real connection, so the result has to be waited for.
  await expect.poll(lng).toBe('vi')
  await openChat(address, first.welcome.token)
  expect(lng()).toBe('vi')
  // Only this opening, with a language and the flag after it, replaces what was settled; the plain
  // one that follows keeps "th".
  await openChat(address, first.welcome.token, undefined, 'th', true)
  expect(lng()).toBe('th')
  await openChat(address, first.welcome.token)
  expect(lng()).toBe('th')
})

// A word typed without accents can stand for the accented keyword, but one with other accents
// cannot: "doi" is heard as "đôi", "đổi" is not. Decomposed letters count like composed ones,
// "chó" is not found inside "chong", and the mark that tells ガ from カ is no accent to drop.
it.each([
  ['hoàn tiền cho em', 'hoàn tiền', true],
  ['hoàn tiền cho em'.normalize('NFD'), 'hoàn tiền', true],
  ['shop oi, hoan tien!', 'hoàn tiền', true],
  ['em muốn đổi hàng', 'đôi', false],
  ['doi hang duoc khong', 'đôi', true],
  ['nhanh chong giup em', 'chó', false],
  ['chao ban, con hang khong', 'bàn', false],
  ['ban an go soi', 'bàn ăn', true],
  ['カーテン', 'ガ', false],
])('hears keywords without their accents, unless others are written: %s', (text, keyword, isSaid) =>
  expect(saysKeyword(text, keyword)).toBe(isSaid),
)
