import { beforeAll, describe, expect, it } from 'vitest'
import * as presentation from '.'
import type { VisitorRecord } from '.'
import { accessway } from '@/contract/enums'
import type { OperatorInfo } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { mergeConfig } from '@/www/shared/config/config'

beforeAll(async () => {
  await Main_MultiLang.load('cn')
  mergeConfig({
    OperatorInfo: { id: 1, operatorname: 'mia', avatar: 'mia.png' } as OperatorInfo,
    OperatorList: [{ id: 2, operatorname: 'omar', avatar: 'omar.png', groupid: 1 }],
  })
})

const { web, bdbcp, applet, wxshop, whatsapp, colleague } = accessway
const baidu = 'https://www.baidu.com/s?wd=a'

describe('channels', () => {
  it('names them', () => {
    const names = presentation.getAccesswayList().map(({ name }) => name)
    expect(names.join()).toBe(
      '网站,微信公众号,微信小程序,微信客服,抖音,微信小店,小红书,快手,WhatsApp,Telegram,LINE',
    )
    expect(['109', 0, 999, undefined].map(presentation.getAccesswayName)).toEqual(['微信客服', '', '', ''])
  })
})

describe('visitors', () => {
  it.each<[VisitorRecord, string]>([
    [{ accessway: whatsapp }, 'whatsapp'],
    [{ accessway: applet, appkind: 7 }, 'applet_wx'],
    [{ accessway: applet, appkind: '4' }, 'applet_zfb'],
    [{ accessway: wxshop }, 'unknown'],
    [{ accessway: web, apptype: '0' }, 'web_plugin'],
    [{ accessway: web, apptype: 1, pagerefer: 'https://x.cn' }, 'web_link'],
    [{ accessway: web, pagerefer: baidu, scene: 2 }, 'browser_baidu_bcp'],
    [{ accessway: web, pagerefer: baidu, scene: 0 }, 'browser_baidu'],
    [{ accessway: web, pagerefer: 'https://www.sogou.com' }, 'browser_sougou'],
    [{ accessway: bdbcp }, 'browser_baidu_bcp'],
  ])('%o is pictured by %s', (visitor, image) => {
    expect(presentation.getVisitorAvatar(visitor)).toBe(`../../assets/images/avatar/${image}.png`)
  })

  it('shows the agent at the other end of a colleague conversation', () => {
    for (const [initiator, receiver] of [
      ['1', 2],
      [2, 1],
    ] as const) {
      const visitor = { accessway: colleague, initiator, receiver, remark: 'x' }
      expect(presentation.getVisitorAvatar(visitor)).toBe('omar.png')
      expect(presentation.getVisitorFullName(visitor)).toBe('omar')
      expect(presentation.getChannelName(visitor)).toBe('omar')
    }
  })

  it.each([
    [{ remark: 'VIP', nickname: 'a', iplocation: '上海' }, '上海 VIP', 'VIP · 上海'],
    [{ nickname: 'a' }, 'a', 'a'],
    [{}, '未知', '未知'],
  ])('%o is called %s, and on screens %s', (visitor, name, title) => {
    expect(presentation.getVisitorFullName(visitor)).toBe(name)
    expect(presentation.getVisitorTitle(visitor)).toBe(title)
  })
})

it.each([
  ['<img src="https://x/web/images/faces/1.gif">hi', '[表情]hi'],
  ['<p>a <IMG src="b"></p>\n1 < 2', 'a [图片]1 &lt; 2'],
  ['[CARD][card][constructor]', '[模板][card][constructor]'],
  [undefined, ''],
])('shows the last message %s as %s', (message, digest) => {
  expect(presentation.formatLastMsg(message)).toBe(digest)
})

describe('where visitors come from', () => {
  it('names the engine and the words', () => {
    expect(presentation.parsePagerefer('https://www.sogou.com/web?query=abc')).toEqual({
      refer: 'sougou',
      engine_name: '搜狗',
      word: 'abc',
      engine_word: '搜狗 - abc',
    })
    expect(presentation.parsePagerefer('https://x.cn').refer).toBe('link')
  })

  it.each<[VisitorRecord, string]>([
    [{ accessway: web, pagerefer: 'https://www.so.com', searchkey: 'abc' }, '360-abc'],
    [{ accessway: web, pagerefer: 'https://www.microsoft.com/', searchkey: 'abc' }, '友情链接'],
    [{ accessway: bdbcp }, '直接访问'],
    [{ accessway: whatsapp, appname: 'Shop' }, 'Shop'],
    [{ accessway: whatsapp }, ''],
  ])('%o came from %s', (visitor, name) => {
    expect(presentation.getChannelName(visitor)).toBe(name)
  })
})
