/*
 * Checks how a widget's titles and links are trimmed, ordered and refused; the Chinese texts load
 * first because refusals quote them.
 */
import { expect, it } from 'vitest'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { checkLinks, checkTitles } from './welcome'

it('keeps titles with the default one last, and links as they were typed, but none without its parts', async () => {
  await Settings_Web_MultiLang.load('cn')
  const titles = checkTitles({ default: ' 开始 ', en: 'Start', ja: '始める' })
  // Compared as text, since toEqual would ignore the order of the keys.
  expect(JSON.stringify(titles)).toBe('{"en":"Start","ja":"始める","default":"开始"}')
  expect(checkTitles({ default: 'Start', en: ' ' })).toEqual({ field: 'title.en', text: '引导语不能为空' })

  const shop = { title: ' Shop ', url: 'https://shop.example.com/?p=1 ' }
  expect(checkLinks([shop])).toEqual([{ title: 'Shop', url: 'https://shop.example.com/?p=1' }])
  // Entries 0 and 2 both fail; checkLinks searches from the end, so 2 is named.
  expect(checkLinks([{ title: '', url: '' }, shop, { title: 'Shop', url: 'shop.example.com' }])).toEqual({
    field: '2.url',
    text: '请输入正确的链接地址',
  })
})
